/** Replaces text nodes, as a browser does when it translates a page. */
export function translate(page: Element) {
  const texts = document.createTreeWalker(page, NodeFilter.SHOW_TEXT);
  const found: Node[] = [];
  while (texts.nextNode()) found.push(texts.currentNode);
  for (const text of found) {
    const translated = document.createElement('font');
    translated.textContent = text.nodeValue;
    text.parentNode?.replaceChild(translated, text);
  }
}
