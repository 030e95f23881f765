type Fields = Readonly<Record<string, unknown>>;

/** What a link opens: "PDP" for a product, and so on. Links come from outside, so unknown kinds have to be expected. */
export type LinkContentType = string;

/** What a link of the content system, of an advertisement or of a screen leads to. */
export interface LinkTarget {
  /** A link without one carries it in `path`. */
  contentType?: LinkContentType;
  /** A code, a number or an address, as the kind of target asks for. */
  value?: string;
  label?: string;
  startDate?: string;
  endDate?: string;
  lang?: string;
  title?: string;
  routeFrom?: string;
  comeFrom?: string;
  mode?: string;
  /** A web view asks whether it may load the address itself. */
  inWebView?: boolean;
  /** The web page is shown without the cart button. */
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
/** A link of a picture, a text or a message, as editors and advertisers write it. */
export interface ModuleLinkParams {
  params?: LinkTarget;
  /** The kind of page once more; some links have it only here. */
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
  /** Of the advertising platform. */
  accessToken?: string;
  comeFrom?: string;
}

/** What a push message carries besides its text. */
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
   * Follows an app link, an address of the web shop, or the way back from a payment app. `comeFrom` tells the target
   * where the shopper was. False when there is no link.
   */
  handleDeeplinkJump(url?: string | null, type?: unknown, comeFrom?: string): false | undefined;
  /** Follows the link of an advertisement. False when there is none. */
  handleFullScreenAdLink(url: unknown): false | undefined;
  /**
   * Follows a link record; a missing or empty one leads nowhere. With `inWebView` it answers whether the web view loads
   * the address itself; when it does not, a screen of the app has opened instead.
   */
  handleModuleLink(link?: ModuleLinkParams | null): boolean | undefined;
  /** Opens an address that was tapped in a text. */
  urlTransform(link: ModuleLinkParams): void;
  /** Follows a tapped push message, or holds its link until the home page is ready. */
  pushNotificationDeepLinkHandle(payload?: PushPayload | null): void;
}

let router: Partial<LinkRouter> = {};
/** The screens that links open are above most of those who open them, so the router registers here. */
export const setLinkRouter = (registered: Partial<LinkRouter>) => void (router = registered);

export const handleDeeplinkJump: LinkRouter['handleDeeplinkJump'] = (...link) => router.handleDeeplinkJump?.(...link);
export const handleFullScreenAdLink: LinkRouter['handleFullScreenAdLink'] = (url) =>
  router.handleFullScreenAdLink?.(url);
export const handleModuleLink: LinkRouter['handleModuleLink'] = (link) => router.handleModuleLink?.(link);
export const urlTransform: LinkRouter['urlTransform'] = (link) => router.urlTransform?.(link);
export const pushNotificationDeepLinkHandle: LinkRouter['pushNotificationDeepLinkHandle'] = (payload) =>
  router.pushNotificationDeepLinkHandle?.(payload);
