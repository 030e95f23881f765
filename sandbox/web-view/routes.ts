/*
 * Serves the web shop's pages from the commerce host, and the chat's unread count from the app
 * host. A handler takes the language from the URL, builds markup with `page` and sends it through
 * `sendMarkup`, which turns missing markup into a 404. The scripts inside the pages report to the
 * surrounding app with `postMessage`, because the app can't look into an iframe. The cart route
 * only reads the carts, and the chat route and the unread count share one variable.
 */
import type { Context } from 'hono';
import { getCookie } from 'hono/cookie';
import { html, raw } from 'hono/html';
import { K7_SCHEMA } from '../../App/config/schemas';
import type { Members } from '../account/members';
import type { Hosts } from '../app';
import { freeItemsOf } from '../cart/carts';
import type { Carts } from '../cart/routes';
import { inLanguage, type Language } from '../language';
import { findProduct, stripBpPrefix, type Text } from '../product/catalogue';
import { sellingPrice } from '../product/facets';
import { productPath } from '../product/media';
import data from './data.json';
import { linkScript, page } from './page';
import { receipt } from './receipt';

type Markup = ReturnType<typeof html>;

/**
 * `LANG` lets only "en" and "zh-hk" through, so anything other than "en" means Chinese here.
 */
const languageOf = (c: Context): Language => (c.req.param('lang') === 'en' ? 'EN' : 'ZT');
const wordsIn = (language: Language) => inLanguage(data.words, language) as Record<keyof typeof data.words, string>;

/**
 * Adds products to the cart as the web shop does, with a request to its own server for each new total. In a browser the
 * app can't see the requests of an iframe, so the page posts their URLs to the app.
 */
const addToCartScript = raw(`<script>
  for (const button of document.querySelectorAll('[data-codes]'))
    button.addEventListener('click', async ({ detail }) => {
      // A double click adds them once.
      if (detail > 1) return;
      const quantities = await (await fetch('/web-cart')).json();
      for (const code of button.dataset.codes.split(' ')) {
        const url = '/web-cart/entries?code=' + code + '&qty=' + ((quantities[code] ?? 0) + 1);
        parent.postMessage(url, '*');
        await fetch(url, { method: 'POST' });
      }
      button.textContent = button.dataset.added;
    });
</script>`);

function recipePage(language: Language, name: string) {
  // Searches the entries instead of indexing with the name, so that a name such as "constructor"
  // finds no inherited property. An unknown name gives undefined, which `sendMarkup` answers with
  // a 404.
  const recipe = Object.entries(data.recipes).find(([key]) => key === name)?.[1];
  // The first recipe with a different name, for the link at the end of the page.
  const otherRecipe = Object.keys(data.recipes).find((key) => key !== name);
  if (!recipe) return undefined;
  const words = wordsIn(language);
  const folder = language === 'EN' ? 'en' : 'zh-hk';
  // Codes without a product in the catalogue drop out of the list instead of failing the page.
  const products = recipe.products.flatMap((code) => findProduct(code) ?? []);
  return page(
    language,
    recipe.title[language],
    html`<h1>${recipe.title[language]}</h1>
      <p>${recipe.text[language]}</p>
      <h2>${words.ingredients}</h2>
      <ul>
        ${products.map(
          (product) =>
            html`<li>
              <a href="/${folder}/p/${product.code}">
                <img src="${productPath(product.code, 0)}" alt="" />
                <span>${product.name[language]}, ${product.size[language]}</span>
                $${sellingPrice(product).toFixed(2)}
              </a>
            </li>`,
        )}
      </ul>
      <button data-codes="${recipe.products.join(' ')}" data-added="${words.added}">${words.addAll}</button>
      <a href="/${folder}/recipes/${otherRecipe}?appwebview=true" target="_blank">${words.more}</a>
      ${addToCartScript}${linkScript}`,
  );
}

/** Posts messages to the app, which only accepts them from some pages. */
const postMessageScript = raw(`<script>
  const tell = (message) => (window.ReactNativeWebView ?? parent).postMessage(message, '*');
</script>`);

interface Paragraph extends Text {
  heading?: Text;
}

/** The chat answers with the texts of these pages. */
const { faq, delivery }: Record<'faq' | 'delivery', { text: Paragraph[] }> = data.pages;

/** Answers with the text that has the most words, or pairs of Chinese characters, in common with the question. */
const answering = raw(`<script>
  const wordsIn = (text) =>
    [...text.toLowerCase().matchAll(/[a-z]{4,}|(?=([\u4e00-\u9fff]{2}))/g)].map(([word, pair]) => pair ?? word);
  ask.addEventListener('submit', (event) => {
    event.preventDefault();
    const asked = wordsIn(question.value);
    const fits = ({ heading = '', text }) => wordsIn(heading + text).filter((word) => asked.includes(word)).length;
    const best = JSON.parse(answers.textContent).sort((one, other) => fits(other) - fits(one))[0];
    for (const text of [question.value, fits(best) ? best.text : ask.dataset.unknown])
      ask.before(Object.assign(document.createElement('p'), { textContent: text }));
    question.value = '';
  });
</script>`);

function chatPage(language: Language) {
  const words = wordsIn(language);
  // This path must match the route that `webPageRoutes` registers for "faq". The button puts the
  // page's origin before it, because the app gets a full link.
  const questions = `/${language === 'EN' ? 'en' : 'zh-hk'}/pages/faq`;
  // Reduces the texts to one language. A missing heading becomes undefined, which JSON leaves out,
  // and the script then falls back to an empty heading.
  const answers = [...faq.text, ...delivery.text].map(({ heading, ...text }) => ({
    heading: heading?.[language],
    text: text[language],
  }));
  // The scripts use elements by their ids as global variables, so renaming an id breaks them.
  // `answering` must follow the form, because it adds its listener to `ask` as soon as it runs.
  // The answers are inserted raw, because escaped quotes inside a script element would not parse
  // as JSON. The `member` line is checked every 300 ms, so it follows a login or logout while the
  // chat is open.
  return page(
    language,
    words.chatTitle,
    html`<h1>${words.chatTitle}</h1>
      <p>${words.greeting}</p>
      <p id="member" hidden>${words.member}</p>
      <form id="ask" data-unknown="${words.unknown}">
        <input id="question" aria-label="${words.question}" placeholder="${words.question}" required />
        <button>${words.send}</button>
      </form>
      <script id="answers" type="application/json">
        ${raw(JSON.stringify(answers))}
      </script>
      ${answering}
      <button onclick="tell(JSON.stringify({ action: 'link_clicked', link: location.origin + '${questions}' }))">
        ${words.openFaq}
      </button>
      <button onclick="tell(JSON.stringify({ action: 'close-live-chat' }))">${words.close}</button>
      ${postMessageScript}
      ${raw(`<script>
        const look = () => (member.hidden = !localStorage.getItem('app-access-token'));
        setInterval(look, 300);
        look();
      </script>`)}`,
  );
}

/** An untrusted page, which tries to add products to the cart. */
function untrustedPage(language: Language) {
  const { prize, takePrize } = wordsIn(language);
  return page(
    language,
    prize,
    html`<h1>${prize}</h1>
      <button onclick="tell(location.origin + '/entries?code=502400&qty=9')">${takePrize}</button>
      ${postMessageScript}`,
  );
}

const pages = Object.entries<{ title: Text; text: Paragraph[] }>(data.pages);

/** Pages of the web shop, a chat, an untrusted page, and receipts that require a login. */
export function webPageRoutes({ app, commerce }: Hosts, members: Members, { all }: Carts) {
  // Limits the first path segment to the two known languages, so other paths never reach these
  // handlers.
  const LANG = '/:lang{en|zh-hk}';
  const sendMarkup = (c: Context, found?: Markup) => (found ? c.html(found) : c.notFound());

  commerce.get(`${LANG}/recipes/:name`, (c) => sendMarkup(c, recipePage(languageOf(c), c.req.param('name'))));
  /** The greeting is unread until the chat is opened. */
  let unread = 1;
  // The count lives as long as this sandbox and is the same for all its visitors. Nothing sets it
  // back to 1 after a chat page was requested.
  app.get('/restapi/v1/sso/case/unread', (c) => c.json({ count: unread }));
  commerce.get(`${LANG}/chat`, (c) => {
    unread = 0;
    return sendMarkup(c, chatPage(languageOf(c)));
  });
  // Registers one route per entry of the data file: "faq" becomes `/en/pages/faq`, while the
  // beginners' guide sits directly below the language and ends with a slash.
  for (const [name, { title, text }] of pages)
    commerce.get(name === 'beginners-guide' ? `${LANG}/${name}/` : `${LANG}/pages/${name}`, (c) => {
      // Chosen per request, because one route serves both languages.
      const language = languageOf(c);
      const lines = text.map(
        ({ heading, ...line }) =>
          html`${heading && html`<h2>${heading[language]}</h2>`}
            <p>${line[language]}</p>`,
      );
      return sendMarkup(
        c,
        page(
          language,
          title[language],
          html`<h1>${title[language]}</h1>
            ${lines}`,
        ),
      );
    });
  commerce.get('/web-cart', (c) => {
    // Without a cart there are no lines, so the answer is an empty object and the script on the
    // recipe page counts from 0.
    const { lines = [] } = all.byGuid(getCookie(c, 'cart')) ?? {};
    // The keys have no prefix, so that the script finds them by the codes of its button. The
    // totals include free and donated items: 2 bought and 1 free make 3, and the script then asks
    // for 4.
    const totals = lines.map((line) => [
      stripBpPrefix(line.product.code),
      line.quantity + freeItemsOf(line) + line.donation,
    ]);
    return c.json(Object.fromEntries(totals));
  });
  // Changes no cart. The page has already posted the same URL to the app, which learns of the
  // addition that way.
  commerce.post('/web-cart/entries', (c) => c.body(null, 204));

  commerce.get(`${LANG}/prize`, (c) => sendMarkup(c, untrustedPage(languageOf(c))));
  // The receipt is made from the code in the URL and the name in the caller's profile, so
  // `members.only` has to supply the member first.
  commerce.get(
    `${K7_SCHEMA}/users/current/orders/:code/receipt.pdf`,
    members.only((c, { profile }) =>
      c.body(receipt(c.req.param('code') ?? '', profile.name), 200, { 'Content-Type': 'application/pdf' }),
    ),
  );
}
