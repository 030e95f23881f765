import { getCookie } from 'hono/cookie';
import type { Hosts } from '../app';
import data from './data.json';

/**
 * Pretends to have new code for the app when somebody types `document.cookie = 'sandbox-update=mandatory'`, or
 * "optional", or "forged" for code that the shop has not signed. The key of the signature was thrown away, so that
 * nobody can sign anything else.
 */
export function updates({ app }: Hosts) {
  const { label, code, signature } = data;
  app.get('/updates', (c) => {
    const kind = getCookie(c, 'sandbox-update');
    if (!kind || c.req.query('label') === label) return c.body(null, 204);
    const address = `/updates/${kind === 'forged' ? 'forged' : 'code'}.js`;
    return c.json({ label, isMandatory: kind === 'mandatory', address, signature });
  });
  app.get('/updates/code.js', (c) => c.text(code));
  app.get('/updates/forged.js', (c) => c.text(`${code}steal();\n`));
}
