/*
 * Measures how smoothly a checkout with many cart lines scrolls. `checkout` logs in through the
 * page, and `logIn` picks the shop's address and authorization out of the app's own cart request.
 * `fillCart` then uses both to fill the cart from Node, before the checkout page opens.
 */
import { whenRendered, flingThrough, openPhone } from './phone.mjs';

const LINE_COUNT = 60;

/** Logs in a member with an address and a card. Resolves with the URL and header for requests about their cart. */
export async function logIn(page, url) {
  await page.goto(`${url}/cart`);
  await page.getByRole('textbox').first().fill('chan.siu.man@larchmart.example');
  await page.getByLabel('Password', { exact: true }).fill('Larch2026');
  // Starts listening before the click, as the request could otherwise be gone before anyone waits
  // for it.
  const searchRequest = page.waitForRequest(
    (request) => /\/users\/current\/carts/.test(request.url()) && request.headers().authorization,
  );
  await page.getByRole('button', { name: 'Log in' }).click();
  const request = await searchRequest;
  return { shop: request.url().split('/users/')[0], Authorization: request.headers().authorization };
}

async function fillCart({ shop, Authorization }) {
  const headers = { Authorization, 'Content-Type': 'application/json' };
  // Without a `body`, this sends a GET.
  const post = async (path, body) => {
    const answer = await fetch(`${shop}${path}`, {
      headers,
      ...(body && { method: 'POST', body: JSON.stringify(body) }),
    });
    return answer.json();
  };
  const { products } = await post(`/products/search?query=&pageSize=${2 * LINE_COUNT}`);
  // Creates a cart only if the member has none.
  const [cart = await post('/users/current/carts', {})] = (await post('/users/current/carts')).carts ?? [];
  const orderEntries = products.map(({ code }) => ({ quantity: 1, product: { code } }));
  // Earlier runs may have left lines: with 45 in the cart, the first batch holds 15, and with 60
  // nothing is sent.
  for (let from = 0, lines = cart.entries?.length ?? 0; lines < LINE_COUNT; from += LINE_COUNT - lines) {
    const path = `/users/current/carts/${cart.code}`;
    await post(`${path}/entries/batch`, { orderEntries: orderEntries.slice(from, from + LINE_COUNT - lines) });
    lines = (await post(path)).entries.length;
  }
}

/** Scrolls through the checkout of a large order. */
export async function checkout(browser, url, slowdown) {
  const phone = await openPhone(browser, slowdown);
  const { page, slowDown } = phone;
  await fillCart(await logIn(page, url));
  await page.goto(`${url}/checkout`);
  await page.evaluate(whenRendered, { selector: '[data-testid=txtPaymentTitle]' });
  await page.waitForTimeout(4000);
  // Throttles only now, so that login and loading run at full speed.
  await slowDown();
  const { longest } = await flingThrough(phone, { way: 1500, speed: 1500 });
  await page.close();
  return { 'longest pause (checkout, 60 lines)': longest };
}
