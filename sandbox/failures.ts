import type { Socket } from 'node:net';
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response';
import type { Context, MiddlewareHandler } from 'hono';
import { getCookie } from 'hono/cookie';
import type { ContentfulStatusCode } from 'hono/utils/http-status';
import { damageResponse } from './damageResponse';
import { languageOf } from './language';

const FAILURE_HEADER = 'X-Sandbox-Failure';
const FAILURE_COOKIE = 'sandbox-failure';
const STEP = 10;
/** Sent before the connection breaks: without any response, browsers would retry the request and repeat its work. */
const HALF_A_HEAD = 'HTTP/1.1 200 OK\r\nContent-Length: 1\r\n';

/**
 * Makes a request fail as described by a query string. Its parameters can be combined:
 *
 * - `status=503`
 * - `delay=4000` (ms)
 * - `lost=1`: the connection breaks; with `lost=after`, once the work is done
 * - `code=E110001`: an error code, in the host's own format
 * - `queue=310` or `queue=268`: the waiting room holds the request back
 * - `broken=page`: a web page instead of the answer; also `half` of the answer, or `nothing`
 * - `gaps=7`: the answer lacks fields, different ones for each number
 * - `path=/maintenance`: only paths that contain this fail; `except=/maintenance`: all others do
 * - `times=2`: the path works again after two failures
 *
 * A test sends it as the header. In the browser's console, type `document.cookie = 'sandbox-failure=status=503'`, which
 * doesn't affect pages, so that the app itself still opens.
 */
export const failures = (
  errorBody: (code: string) => object,
  shopOrigin: (c: Context) => string,
): MiddlewareHandler => {
  const failed = new Map<string, number>();
  return async (c, next) => {
    const isPage = c.req.header('Accept')?.includes('text/html');
    const params = new URLSearchParams(c.req.header(FAILURE_HEADER) ?? (isPage ? '' : getCookie(c, FAILURE_COOKIE)));
    const spared = params.get('except');
    const matchesPath = c.req.path.includes(params.get('path') ?? '');
    const isSpared = spared && c.req.path.includes(spared);
    if (!matchesPath || isSpared) return next();
    if (params.has('times')) {
      const occasion = `${c.req.path} ${params}`;
      const before = failed.get(occasion) ?? 0;
      if (before >= Number(params.get('times'))) return next();
      failed.set(occasion, before + 1);
    }
    // Reads the body first, so that the request still completes if its page is closed meanwhile.
    if (params.has('delay')) await c.req.arrayBuffer();
    // In short steps, so that requests without a delay are answered first, even if the machine has frozen meanwhile.
    for (let left = Number(params.get('delay')); left > 0; left -= STEP)
      await new Promise((resolve) => setTimeout(resolve, Math.min(left, STEP)));
    const lostResponse = params.get('lost');
    if (lostResponse === 'after') {
      await next();
      c.res = breakConnection(c, HALF_A_HEAD);
      return undefined;
    }
    if (lostResponse) return breakConnection(c);
    if (params.get('queue') && !c.req.header('Waiting-Room-Access-Token'))
      return c.json({}, Number(params.get('queue')) as ContentfulStatusCode, {
        'queue-location': `${shopOrigin(c)}/waiting-room?redirectUrl=null&lang=${languageOf(c)}`,
      });
    const code = params.get('code');
    const status = Number(params.get('status') ?? (code ? 400 : 0));
    if (status) return c.json(code ? errorBody(code) : {}, status as ContentfulStatusCode);
    await next();
    c.res = await damageResponse(c.res, params.get('broken'), params.get('gaps'));
    return undefined;
  };
};

interface Outgoing {
  destroy(): void;
  socket: Pick<Socket, 'end'> | null;
}
function breakConnection({ env }: { env?: { outgoing?: Outgoing } }, lastWords = '') {
  // In tests without a network, a lost connection throws the same error as `fetch`.
  if (!env?.outgoing) throw new TypeError('fetch failed');
  const { outgoing } = env;
  if (lastWords) outgoing.socket?.end(lastWords, () => outgoing.destroy());
  else outgoing.destroy();
  return RESPONSE_ALREADY_SENT;
}
