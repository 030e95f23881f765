import { readFileSync } from 'node:fs';
import { html, raw } from 'hono/html';
import type { Language } from '../language';

const style = raw(readFileSync('sandbox/web-view/page.css', 'utf8'));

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
