/** What the introduction to express shopping is made of. */
export const ExpressIntroComponentType = {
  ExpressBanner: 'EXPRESS_BANNER',
  ExpressSteps: 'EXPRESS_STEPS',
  ExpressFaq: 'EXPRESS_FAQ',
  ExpressTnc: 'EXPRESS_TNC',
} as const;

export interface ExpressIntroComponent {
  /** One of the types above; the app passes over others. */
  type?: string;
  image?: string;
  title?: string;
  subTitle?: string;
  /** Questions with their answers, or the conditions. */
  subComponent?: readonly {
    title?: string;
    subTitle?: string;
    subComponentChildVOList?: readonly { title?: string }[];
  }[];
}

export interface ExpressIntroPage {
  pageComponentVOList?: readonly ExpressIntroComponent[];
}
