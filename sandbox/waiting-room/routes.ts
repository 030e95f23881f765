import { html } from 'hono/html';
import type { Hosts } from '../app';
import { inLanguage, languageOf } from '../language';

const SECONDS = 6;
const TOKEN = 'waitingRoomAccessToken';

const words = {
  title: { EN: 'You are in the queue', ZT: '你正在排隊' },
  text: {
    EN: 'Many people are shopping right now. We will let you in as soon as it is your turn; please keep this page open.',
    ZT: '現時購物人數眾多，輪到你時會自動進入，請勿關閉此頁面。',
  },
  through: { EN: 'It is your turn. Come in!', ZT: '輪到你了，歡迎進入！' },
};

/** Where the shop sends people while it is full. After some seconds it sends them on, with the token that lets them in. */
export function waitingRoom({ app }: Hosts) {
  app.get('/waiting-room', (c) => {
    const { title, text, through } = inLanguage(words, languageOf(c)) as Record<keyof typeof words, string>;
    const isThrough = c.req.query(TOKEN) !== undefined;
    const next = new URL(c.req.query('redirectUrl') || c.req.path, c.req.url);
    next.searchParams.set(TOKEN, crypto.randomUUID());
    return c.html(
      html`<!doctype html>
        <meta charset="utf-8" />
        <meta name="viewport" content="width=device-width" />
        ${isThrough ? '' : html`<meta http-equiv="refresh" content="${SECONDS}; url=${next.href}" />`}
        <title>${title}</title>
        <style>
          body {
            display: grid;
            place-content: center;
            min-height: 100vh;
            margin: 0;
            padding: 24px;
            box-sizing: border-box;
            background: #fff;
            color: #3e3e3e;
            font:
              16px/1.5 Roboto,
              system-ui,
              sans-serif;
            text-align: center;
          }
          h1 {
            margin: 0 0 8px;
            font-size: 24px;
            font-weight: 500;
          }
          p {
            max-width: 30em;
            margin: 0 auto 32px;
          }
          div {
            height: 8px;
            width: min(280px, 100%);
            margin: auto;
            border-radius: 4px;
            background: #e6e6e6;
            overflow: hidden;
          }
          div::after {
            content: '';
            display: block;
            height: 100%;
            border-radius: 4px;
            background: #3f5ab5;
            animation: wait ${SECONDS}s linear both;
          }
          @keyframes wait {
            from {
              width: 4%;
            }
          }
        </style>
        ${
          isThrough
            ? html`<h1>${through}</h1>`
            : html`<h1>${title}</h1>
                <p>${text}</p>
                <div></div>`
        }`,
    );
  });
}
