import { getCookie } from 'hono/cookie';
import type { Hosts } from '../app';
import data from './data.json';

/**
 * Pretends to have an update for the app if the cookie `sandbox-update` is "mandatory", "optional", or "forged" for
 * code that the shop has not signed. The signing key was thrown away, so nothing else can be signed with it.
 */
export function updateRoutes({ app }: Hosts) {
  const { label, code, signature } = data;
  app.get('/updates', (c) => {
    const updateKind = getCookie(c, 'sandbox-update');
    if (!updateKind || c.req.query('label') === label) return c.body(null, 204);
    const address = `/updates/${updateKind === 'forged' ? 'forged' : 'code'}.js`;
    return c.json({ label, isMandatory: updateKind === 'mandatory', address, signature });
  });
  app.get('/updates/code.js', (c) => c.text(code));
  app.get('/updates/forged.js', (c) => c.text(`${code}steal();\n`));
}
