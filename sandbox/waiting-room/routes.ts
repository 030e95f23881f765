import { html } from 'hono/html';
import type { Hosts } from '../app';
import { inLanguage, languageOf } from '../language';
import data from './data.json';

const SECONDS = 4;
const TOKEN = 'waitingRoomAccessToken';

/**
 * The waiting room for shoppers while the shop is full. After a few seconds, it redirects them to the shop with an
 * access token. In a browser the app can't read the iframe's URL, so the last page posts it to the app.
 */
export function waitingRoomRoutes({ commerce }: Hosts) {
  commerce.get('/waiting-room', (c) => {
    const { title, text, yourTurn } = inLanguage(data, languageOf(c)) as Record<keyof typeof data, string>;
    const isWaiting = c.req.query(TOKEN) === undefined;
    const next = new URL(c.req.query('redirectUrl') || c.req.path, c.req.url);
    next.searchParams.set(TOKEN, crypto.randomUUID());
    return c.html(
      html`<!doctype html>
        <meta charset="utf-8" />
        <meta name="viewport" content="width=device-width" />
        ${isWaiting && html`<meta http-equiv="refresh" content="${SECONDS}; url=${next.href}" />`}
        <title>${title}</title>
        <body
          style="margin: 20vh auto; max-width: 32em; padding: 24px; font: 16px/1.5 Roboto, system-ui; color: #3e3e3e"
        >
          <center style="text-wrap: balance">
            <h1 style="font-weight: 500">${isWaiting ? title : yourTurn}</h1>
            ${
              isWaiting &&
              html`<p>${text}</p>
                <progress style="width: 280px; accent-color: #3f5ab5"></progress>`
            }
          </center>
          ${
            isWaiting ||
            html`<script>
              parent.postMessage(location.href, '*');
            </script>`
          }
        </body>`,
    );
  });
}
