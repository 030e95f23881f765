const shop = document.title;

// The closed shadow root keeps this copy of the heading out of the page's own texts.
const host = document.body.appendChild(document.createElement('div'));
host.style.cssText = 'position: absolute; width: 1px; height: 1px; overflow: hidden';
const region = host.attachShadow({ mode: 'closed' }).appendChild(document.createElement('p'));
region.setAttribute('aria-live', 'polite');

/** The heading of the page in front. */
function findHeading() {
  const headings = [...document.getElementsByTagName('h1')];
  const heading = headings.find((one) => one.closest('main') && one.checkVisibility());
  return (heading?.getAttribute('aria-label') ?? heading?.innerText)?.replaceAll(/\s+/g, ' ');
}

let changes: MutationObserver | undefined;

/**
 * Shows the name of a new page in the document's title, and has screen readers announce it. Browsers do neither, because
 * the document stays the same. Without a name, the page's heading is used as soon as it has loaded.
 */
export function namePage(given?: string) {
  changes?.disconnect();
  const show = () => {
    const name = given ?? findHeading() ?? '';
    if (name) changes?.disconnect();
    if (region.textContent === name) return;
    region.textContent = name;
    document.title = name ? `${name} – ${shop}` : shop;
  };
  changes = new MutationObserver(show);
  changes.observe(document.body, { childList: true, subtree: true });
  show();
}
