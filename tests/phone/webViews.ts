import { Browser, type BrowserPage, type HTMLElement, type HTMLFormElement } from 'happy-dom';

/** The web view's props, as far as they matter here. */
export interface View {
  newSource: { uri?: string; method?: string; body?: string; html?: string };
  injectedJavaScript?: string;
}
/** `place` is the URL after all redirects. */
interface Answer {
  response: Response;
  place: string;
}
interface Phone {
  os: 'android' | 'ios';
  fetch: (request: Request) => Promise<Answer>;
  /** Sends a page's event to the app. */
  tell: (id: number, event: string, details: object) => void;
  /** Asks the app whether a page may navigate to a URL. */
  mayGo: (id: number, details: object) => boolean;
  /** The web views on the screen, the newest last. */
  shown: () => readonly number[];
  wait: (task: Promise<void>) => Promise<void>;
}

/**
 * A phone's web views. Pages and their scripts run, and the app gets the events that each system sends: Android
 * includes only the origin of a page that sends a message, and does not ask about the first URL.
 */
export function createWebViews({ os, fetch, tell, mayGo, shown, wait }: Phone) {
  const isAndroid = os === 'android';
  const browser = new Browser({
    settings: {
      enableJavaScriptEvaluation: true,
      suppressInsecureJavaScriptEnvironmentWarning: true,
      disableCSSFileLoading: true,
      disableJavaScriptFileLoading: true,
      handleDisabledFileLoadingAsSuccess: true,
    },
  });
  const views = new Map<number, BrowserPage>();

  async function load(id: number, view: View, url: string, answer: Answer | Promise<Answer>, navigationType: string) {
    const state = { canGoBack: views.has(id), title: '', loading: true };
    if (!isAndroid) tell(id, 'LoadingStart', { ...state, navigationType, url });
    const found = await Promise.resolve(answer).catch(() => undefined);
    await views.get(id)?.close();
    if (!found) {
      views.delete(id);
      // Android sends this event even if the page could not be loaded.
      if (isAndroid) tell(id, 'LoadingFinish', { ...state, url });
      return tell(id, 'LoadingError', { ...state, url, code: -2, description: 'The page was lost' });
    }
    const { response, place: address } = found;
    const page = browser.newPage();
    views.set(id, page);
    if (isAndroid) tell(id, 'LoadingStart', { ...state, url: address });
    page.mainFrame.url = address;

    /** Navigation that a page starts while it is loading waits until it has loaded. */
    let isThere = false;
    let next: (() => Promise<void>) | undefined;
    async function visit(to: string, fields?: URLSearchParams, method = 'get') {
      if (!isThere) return void (next = () => visit(to, fields, method));
      const isPost = method === 'post';
      const target = new URL(to, address);
      if (fields && !isPost) target.search = String(fields);
      const { href } = target;
      const type = fields ? 'formsubmit' : 'click';
      // Android does not ask about POST requests.
      const isAsked = !(isAndroid && isPost);
      if (isAsked && !mayGo(id, { ...state, url: href, navigationType: type, isTopFrame: true })) return undefined;
      return load(id, view, href, fetch(new Request(href, isPost ? { method, body: fields } : {})), type);
    }
    const send = (form: HTMLFormElement, button: HTMLElement | null = null) => {
      const fields = [...form.querySelectorAll('input[name]'), ...(button?.getAttribute('name') ? [button] : [])].map(
        (field) => [field.getAttribute('name') ?? '', field.getAttribute('value') ?? ''],
      );
      void wait(visit(button?.getAttribute('formaction') ?? form.action, new URLSearchParams(fields), form.method));
    };
    const { window } = page.mainFrame;
    const goto = (to: string) => wait(visit(to)).then(() => null);
    Object.assign(page.mainFrame, { goto });
    window.HTMLFormElement.prototype.submit = function submit(this: HTMLFormElement) {
      send(this);
    };
    Object.assign(window, {
      open: (to: string) => void goto(to),
      fetch: async (to: string, options?: RequestInit) =>
        (await fetch(new Request(new URL(to, address), options))).response,
      ReactNativeWebView: {
        postMessage: (data: string) =>
          tell(id, 'Message', { url: isAndroid ? new URL(address).origin : address, data }),
      },
    });
    // Happy DOM would run the scripts inside functions, and the page would lose the globals that they define.
    page.content = (await response.text()).replaceAll('<script', '<script type="text/plain"');
    for (const script of window.document.querySelectorAll('script')) {
      script.remove();
      window.eval(script.textContent);
    }
    await page.waitUntilComplete();
    if (view.injectedJavaScript) window.eval(view.injectedJavaScript);
    // After the page's own listeners, which must not find the event cancelled.
    window.addEventListener('submit', (event) => {
      event.preventDefault();
      const form = event.target as unknown as HTMLFormElement;
      send(form, (event as unknown as { submitter: HTMLElement | null }).submitter);
    });
    tell(id, 'LoadingFinish', { ...state, loading: false, url: address });
    isThere = true;
    return next?.();
  }

  const frontView = () => views.get(shown().at(-1) ?? 0);
  return {
    async show(id: number, view: View) {
      const { html, uri = html ? 'about:blank' : '', method, body } = view.newSource;
      if (!html && !uri.startsWith('http')) return;
      if (!isAndroid && !mayGo(id, { url: uri, navigationType: 'other', isTopFrame: true })) return;
      const headers = { 'Content-Type': 'application/x-www-form-urlencoded' };
      const answer = html
        ? { response: new Response(html), place: uri }
        : fetch(method === 'POST' ? new Request(uri, { method, body, headers }) : new Request(uri));
      await load(id, view, uri, answer, 'other');
    },
    async run(id: number, script: string) {
      const page = views.get(id);
      page?.mainFrame.window.eval(script);
      await page?.waitUntilComplete();
    },
    /** Presses a link or button of the newest page. */
    async press(name: string) {
      const page = frontView();
      const found = Array.from(page?.mainFrame.document.querySelectorAll('a, button') ?? []).find(
        ({ textContent }) => textContent.trim() === name,
      );
      if (!found) throw new Error(`The page has no "${name}" to press`);
      (found as HTMLElement).click();
      await page?.waitUntilComplete();
    },
    read: () => frontView()?.mainFrame.document.body.textContent.replaceAll(/\s+/g, ' ') ?? '',
  };
}
