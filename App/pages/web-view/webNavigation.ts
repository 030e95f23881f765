import type { WebPageHandle } from '@/components/web-view/WebPage';
import { handleModuleLink } from '@/navigation/links/DeepLinkRouter';
import { lastTimestamp } from '@/utils/lastTouch';
import { toUrl } from '@/utils/links/url';
import { linkOfPage } from './senders';

interface Visit {
  url: string;
  canGoBack: boolean;
  navigationType?: string;
}

const ENROLLED = '/vop/enrollment/connect?appwebview=true&uiel=Mobile';

const isSame = (one: string, other: string) => (toUrl(one)?.href ?? one) === (toUrl(other)?.href ?? other);

type View = Pick<WebPageHandle, 'goBack' | 'stopLoading'>;

/** Tracks the navigation of a web view from the URL `start`. Pages that the app has a screen for open there instead. */
export function createWebNavigation(start: string, close: () => void) {
  let view: View | null = null;
  let currentUrl = start;
  let canGoBack = false;
  let hasLoaded = false;
  const openedAt = lastTimestamp();
  /** A screen of the app opens in place of the first page. */
  let isEmpty = false;
  /** Phones report a URL more than once, but its screen must open only once. */
  const answers = new Map<string, boolean>();

  const isWebOnly = (url: string) => isSame(url, start) || url.includes('appwebview=true') || url.includes('/promo');
  function loadsItself(url: string) {
    const value = linkOfPage(currentUrl, url);
    const answer = handleModuleLink({ params: { contentType: 'URL', value, inWebView: true } }) !== false;
    answers.set(url, answer);
    return answer;
  }

  return {
    setView: (next: View | null) => {
      view = next;
    },
    /** Whether the web view should load a URL. */
    mayLoad: (url: string) => {
      if (url.includes('BACK_BUTTON')) {
        close();
        return false;
      }
      if (!url) return false;
      if (isWebOnly(url) || loadsItself(url)) return true;
      // Phones also ask about redirects, such as those of short links. After a touch, it is a link in a page whose images
      // are still loading.
      if (!hasLoaded && lastTimestamp() === openedAt) isEmpty = true;
      view?.stopLoading();
      view?.goBack();
      return false;
    },
    handleLoad: () => {
      hasLoaded = true;
    },
    /**
     * Going back from the screen that has opened must not lead to an empty page. Until then, the page stays: some screens
     * need an answer first, and no longer open once the shopper has left the page.
     */
    handleBlur: () => {
      if (isEmpty) close();
    },
    handleNavigation: ({ url, canGoBack: isDeeper, navigationType }: Visit) => {
      if (navigationType === 'backforward' && url.includes(ENROLLED)) {
        if (isDeeper) view?.goBack();
        else close();
      }
      // Pages that change their URL without loading never call `mayLoad`, and the same link can be tapped again.
      if (!isSame(url, currentUrl)) answers.delete(currentUrl);
      currentUrl = url;
      canGoBack = isDeeper;
      if (!isWebOnly(url) && !(answers.get(url) ?? loadsItself(url))) view?.goBack();
    },
    /**
     * Goes back one page. Returns false if the screen should close instead, as when the phone has ended the page's process.
     */
    goBack: () => {
      if (!view || !canGoBack || currentUrl.includes('/maintenance') || isSame(currentUrl, start)) return false;
      view.goBack();
      return true;
    },
  };
}
