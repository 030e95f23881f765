import type { ModuleLinkParams } from '@/services/home/records';

/** Opens what links lead to. A link may be missing or empty: it then opens nothing. */
export interface LinkRouter {
  /** Links of home modules, messages and web pages. A web page loads the address itself when the answer is true. */
  handleModuleLink(link?: ModuleLinkParams): unknown;
  /** An address of the app or of the web shop. The answer is false when there is nothing to open. */
  handleDeeplinkJump(url?: string | null, type?: string, comeFrom?: string): unknown;
  /** The same for addresses in advertisements. */
  handleFullScreenAdLink(url?: string | null): unknown;
  /** A web address in a text that the shop has written. */
  urlTransform(link: ModuleLinkParams): unknown;
}

let router: LinkRouter | undefined;
/** The router knows every screen, so it stands above all who need it, and registers here. */
export const setLinkRouter = (registered: LinkRouter | undefined) => void (router = registered);

export const handleModuleLink: LinkRouter['handleModuleLink'] = (link) => link && router?.handleModuleLink(link);
export const handleDeeplinkJump: LinkRouter['handleDeeplinkJump'] = (url, type, comeFrom) =>
  url ? router?.handleDeeplinkJump(url, type, comeFrom) : false;
export const handleFullScreenAdLink: LinkRouter['handleFullScreenAdLink'] = (url) =>
  url ? router?.handleFullScreenAdLink(url) : false;
export const urlTransform: LinkRouter['urlTransform'] = (link) => router?.urlTransform(link);
