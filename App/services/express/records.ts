/** Component types of the introduction to express shopping. */
export const ExpressIntroComponentType = {
  ExpressBanner: 'EXPRESS_BANNER',
  ExpressSteps: 'EXPRESS_STEPS',
  ExpressFaq: 'EXPRESS_FAQ',
  ExpressTnc: 'EXPRESS_TNC',
} as const;

export interface ExpressIntroComponent {
  /** One of the types above; others are ignored. */
  type?: string;
  image?: string;
  title?: string;
  subTitle?: string;
  /** Questions and answers, or the terms. */
  subComponent?: readonly {
    title?: string;
    subTitle?: string;
    subComponentChildVOList?: readonly { title?: string }[];
  }[];
}

export interface ExpressIntroPage {
  pageComponentVOList?: readonly ExpressIntroComponent[];
}
