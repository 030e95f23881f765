import { readFileSync } from 'node:fs';
import { html, raw } from 'hono/html';
import type { Language } from '../language';

const style = raw(readFileSync('sandbox/web-view/page.css', 'utf8'));

/** In a browser the app can't see the clicks in an iframe, so the page posts its links to the app. */
export const linkScript = raw(`<script>
  if (parent !== window)
    addEventListener('click', (event) => {
      const link = event.target.closest('a');
      if (!link || event.defaultPrevented) return;
      event.preventDefault();
      // A double click opens the link once.
      if (event.detail < 2) parent.postMessage(JSON.stringify({ action: 'link_clicked', link: link.href }), '*');
    });
</script>`);

/** The layout of the web shop's pages inside the app, which have no header. */
export const page = (language: Language, title: string, body: ReturnType<typeof html>) =>
  html`<!doctype html>
    <html lang="${language === 'EN' ? 'en' : 'zh-HK'}">
      <head>
        <meta charset="utf-8" />
        <meta name="viewport" content="width=device-width, initial-scale=1" />
        <title>${title}</title>
        <style>${style}</style>
      </head>
      <body>
        ${body}
      </body>
    </html>`;
