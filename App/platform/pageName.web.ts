import type { HostInstance } from 'react-native';

const shop = document.title;

// The closed shadow root keeps this copy of the heading out of the page's own texts.
const host = document.body.appendChild(document.createElement('div'));
// Without `top`, it would lie below the app, and make the whole page scroll by a pixel.
host.style.cssText = 'position: absolute; top: 0; width: 1px; height: 1px; overflow: hidden';
const region = host.attachShadow({ mode: 'closed' }).appendChild(document.createElement('p'));
region.setAttribute('aria-live', 'polite');

/** The heading of the page in front. */
function findHeading() {
  const headings = [...document.getElementsByTagName('h1')];
  const heading = headings.find((one) => one.closest('main') && one.checkVisibility());
  return (heading?.getAttribute('aria-label') ?? heading?.innerText)?.replaceAll(/\s+/g, ' ');
}

/** How long (ms) a page may take to load its heading. */
const HEADING_TIMEOUT = 30_000;

/** Runs `attempt` now and after each change of the page, until it returns true or time is up. */
function repeatUntilTrue(attempt: () => boolean) {
  const observer = new MutationObserver(() => {
    if (attempt()) stop();
  });
  const timer = setTimeout(() => stop(), HEADING_TIMEOUT);
  function stop() {
    observer.disconnect();
    clearTimeout(timer);
  }
  observer.observe(document.body, { childList: true, subtree: true });
  if (attempt()) stop();
  return stop;
}

let stopLooking = () => {};

/**
 * Shows the name of a new page in the document's title, and has screen readers announce it. Browsers do neither, because
 * the document stays the same. Without a name, the page's heading is used as soon as it has loaded.
 */
export function setPageTitle(title?: string) {
  stopLooking();
  stopLooking = repeatUntilTrue(() => {
    const name = title ?? findHeading() ?? '';
    if (region.textContent !== name) {
      region.textContent = name;
      document.title = name ? `${name} – ${shop}` : shop;
    }
    return name !== '';
  });
}

/** Labels a dialog with its heading, as soon as that has loaded. Returns a function that stops waiting for it. */
export function labelDialog(view: HostInstance, id: string) {
  const dialog = view as unknown as HTMLElement;
  return repeatUntilTrue(() => {
    const heading = dialog.querySelector('h1');
    if (!heading) return false;
    heading.id ||= id;
    dialog.setAttribute('aria-labelledby', heading.id);
    return true;
  });
}
