import type { Socket } from 'node:net';
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response';
import type { MiddlewareHandler } from 'hono';
import { getCookie } from 'hono/cookie';
import type { ContentfulStatusCode } from 'hono/utils/http-status';
import { languageOf } from './language';
import { spoil } from './spoil';

const FAILURE_HEADER = 'X-Sandbox-Failure';
const FAILURE_COOKIE = 'sandbox-failure';
const STEP = 10;
/** Browsers send a request again when nothing at all has come back, and the work would be done several times. */
const HALF_A_HEAD = 'HTTP/1.1 200 OK\r\nContent-Length: 1\r\n';

/**
 * Makes a request fail as it asks to, in the form of a query: `status=503`, `delay=4000` (ms), `lost=1` (the
 * connection breaks; with `lost=after` once the work is done), `code=E110001` (an error code in the host's own form), `queue=310` or `queue=268` (the waiting
 * room holds it back), `broken=page` (a web page in place of the answer; also `half` of it or `nothing`), `gaps=7` (the
 * answer lacks fields, others for each number), together if wanted. `path=/maintenance` spares all other addresses, `except=/maintenance` that one, and after `times=2` an
 * address works again. A test sends it as the header; a person types `document.cookie =
 * 'sandbox-failure=status=503'`, which spares pages, so that the app itself still opens.
 */
export const failures = (errorBody: (code: string) => object): MiddlewareHandler => {
  const failed = new Map<string, number>();
  return async (c, next) => {
    const isPage = c.req.header('Accept')?.includes('text/html');
    const asked = new URLSearchParams(c.req.header(FAILURE_HEADER) ?? (isPage ? '' : getCookie(c, FAILURE_COOKIE)));
    const spared = asked.get('except');
    if (!c.req.path.includes(asked.get('path') ?? '') || (spared && c.req.path.includes(spared))) return next();
    if (asked.has('times')) {
      const occasion = `${c.req.path} ${asked}`;
      const before = failed.get(occasion) ?? 0;
      if (before >= Number(asked.get('times'))) return next();
      failed.set(occasion, before + 1);
    }
    // Requests that a page sent before it was closed still arrive.
    if (asked.has('delay')) await c.req.arrayBuffer();
    // In steps, so that in a test others are answered first also when the machine has stood still meanwhile.
    for (let left = Number(asked.get('delay')); left > 0; left -= STEP)
      await new Promise((resolve) => setTimeout(resolve, Math.min(left, STEP)));
    const lost = asked.get('lost');
    if (lost === 'after') {
      await next();
      c.res = breakConnection(c, HALF_A_HEAD);
      return undefined;
    }
    if (lost) return breakConnection(c);
    if (asked.get('queue') && !c.req.header('Waiting-Room-Access-Token'))
      return c.json({}, Number(asked.get('queue')) as ContentfulStatusCode, {
        'queue-location': `/waiting-room?redirectUrl=null&lang=${languageOf(c)}`,
      });
    const code = asked.get('code');
    const status = Number(asked.get('status') ?? (code ? 400 : 0));
    if (status) return c.json(code ? errorBody(code) : {}, status as ContentfulStatusCode);
    await next();
    c.res = await spoil(c.res, asked.get('broken'), asked.get('gaps'));
    return undefined;
  };
};

interface Outgoing {
  destroy(): void;
  socket: Pick<Socket, 'end'> | null;
}
function breakConnection({ env }: { env?: { outgoing?: Outgoing } }, lastWords = '') {
  // Without a network, in tests, a lost connection looks to the caller as it does to one of `fetch`.
  if (!env?.outgoing) throw new TypeError('fetch failed');
  const { outgoing } = env;
  if (lastWords) outgoing.socket?.end(lastWords, () => outgoing.destroy());
  else outgoing.destroy();
  return RESPONSE_ALREADY_SENT;
}
