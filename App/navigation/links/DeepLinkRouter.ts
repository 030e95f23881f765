type Fields = Readonly<Record<string, unknown>>;

/**
 * The kind of page that a link opens, such as "PDP" for a product. Links come from outside, so unknown kinds have to be
 * expected.
 */
export type LinkContentType = string;

/** The target of a link from the content system, an advertisement or a screen. */
export interface LinkTarget {
  /** If it is missing, the link has it in `path`. */
  contentType?: LinkContentType;
  /** A code, number or URL, depending on the content type. */
  value?: string;
  label?: string;
  startDate?: string;
  endDate?: string;
  lang?: string;
  title?: string;
  routeFrom?: string;
  comeFrom?: string;
  mode?: string;
  /** Set by a web view, to ask whether it may load the URL itself. */
  inWebView?: boolean;
  /** Shows the web page without the cart button. */
  isHideCart?: boolean;
  isPdf?: boolean;
  params?: Fields;
  isExpressDelivery?: boolean;
  generalItemListDataForSearch?: Fields;
  itemListData?: object;
  productRanking?: unknown;
  item_list_id?: string;
  item_list_name?: string;
  previous_page?: string;
  isFromHomePage?: boolean;
  categoryCode?: string;
  promotionType?: string;
  promotionName?: string;
}
/** A link in an image, text or message, as written by editors and advertisers. */
export interface ModuleLinkParams {
  params?: LinkTarget;
  /** The content type again; some links have it only here. */
  path?: string;
  url?: string;
  brandCode?: string;
  title?: string | { en?: string; zt?: string; zh?: string };
  ranking?: unknown;
  id?: string;
  name?: string;
  label?: string;
  previewName?: string;
  landingRefValue?: string;
  /** Issued by the advertising platform. */
  accessToken?: string;
  comeFrom?: string;
}

/** The data of a push message. */
export interface PushPayload {
  ACTIONTYPE?: string;
  actionType?: string;
  actiontype?: string;
  ACTION?: string;
  action?: string;
  routeFrom?: string;
  /** The promotion behind the message. */
  eventName?: string;
  [field: string]: unknown;
}

export interface LinkRouter {
  /**
   * Follows an app link, a URL of the web shop, or the link with which a payment app returns. `comeFrom` is where the
   * shopper was before. Returns false if there is no link.
   */
  handleDeeplinkJump(url?: string | null, type?: unknown, comeFrom?: string): false | undefined;
  /** Follows the link of an advertisement. Returns false if there is none. */
  handleFullScreenAdLink(url: unknown): false | undefined;
  /**
   * Follows a link record; a missing or empty one does nothing. With `inWebView`, returns whether the web view should
   * load the URL itself; if not, a screen of the app has opened instead.
   */
  handleModuleLink(link?: ModuleLinkParams | null): boolean | undefined;
  /** Opens a URL that was tapped in a text. */
  urlTransform(link: ModuleLinkParams): void;
  /** Opens the link of a tapped push message, or keeps it until the home page is ready. */
  pushNotificationDeepLinkHandle(payload?: PushPayload | null): void;
}

/** A link that was tapped while there were no screens, as during the welcome. Phones report it only once. */
export const earlyLink: { url?: string } = {};

let router: Partial<LinkRouter> = {};
/** The router imports the screens, and many of these open links, so it registers here instead of being imported. */
export const setLinkRouter = (registered: Partial<LinkRouter>) => {
  router = registered;
};

export const handleDeeplinkJump: LinkRouter['handleDeeplinkJump'] = (...link) => router.handleDeeplinkJump?.(...link);
export const handleFullScreenAdLink: LinkRouter['handleFullScreenAdLink'] = (url) =>
  router.handleFullScreenAdLink?.(url);
export const handleModuleLink: LinkRouter['handleModuleLink'] = (link) => router.handleModuleLink?.(link);
export const urlTransform: LinkRouter['urlTransform'] = (link) => router.urlTransform?.(link);
export const pushNotificationDeepLinkHandle: LinkRouter['pushNotificationDeepLinkHandle'] = (payload) =>
  router.pushNotificationDeepLinkHandle?.(payload);
