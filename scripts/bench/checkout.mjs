import { whenRendered, flingThrough, openPhone } from './phone.mjs';

const LINES = 60;

/** Logs in a member with an address and a card. Resolves with the URL and header for requests about their cart. */
export async function logIn(page, url) {
  await page.goto(`${url}/cart`);
  await page.getByRole('textbox').first().fill('chan.siu.man@larchmart.example');
  await page.getByLabel('Password', { exact: true }).fill('Larch2026');
  const asked = page.waitForRequest(
    (request) => /\/users\/current\/carts/.test(request.url()) && request.headers().authorization,
  );
  await page.getByRole('button', { name: 'Log in' }).click();
  const request = await asked;
  return { shop: request.url().split('/users/')[0], Authorization: request.headers().authorization };
}

async function fillCart({ shop, Authorization }) {
  const headers = { Authorization, 'Content-Type': 'application/json' };
  const ask = async (path, body) => {
    const answer = await fetch(`${shop}${path}`, {
      headers,
      ...(body && { method: 'POST', body: JSON.stringify(body) }),
    });
    return answer.json();
  };
  const { products } = await ask(`/products/search?query=&pageSize=${2 * LINES}`);
  const [cart = await ask('/users/current/carts', {})] = (await ask('/users/current/carts')).carts ?? [];
  const orderEntries = products.map(({ code }) => ({ quantity: 1, product: { code } }));
  for (let from = 0, lines = cart.entries?.length ?? 0; lines < LINES; from += LINES - lines) {
    const path = `/users/current/carts/${cart.code}`;
    await ask(`${path}/entries/batch`, { orderEntries: orderEntries.slice(from, from + LINES - lines) });
    lines = (await ask(path)).entries.length;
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
  await slowDown();
  const { longest } = await flingThrough(phone, { way: 1500, speed: 1500 });
  await page.close();
  return { 'longest pause (checkout, 60 lines)': longest };
}
