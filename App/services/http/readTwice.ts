import { currentUserKey } from './headers';
import { isRefusal, isShopClosed } from './HybrisErrorCodes';
import type { ApiError } from './options';

/** A failure that took longer (ms) is final: the shopper should not wait for two timeouts. */
const PATIENCE = 20_000;

/** Whether a gateway gave up on a slow server, which must not get more requests. */
const isGatewayTimeout = ({ code }: ApiError) => Number(code) === 504;

/**
 * Repeats a request once if it got no answer or the server had a problem. Only for requests that change nothing. Their
 * timeout must be longer than `PATIENCE`, or a slow server would get them twice.
 */
export function readTwice<Answer>(read: () => Promise<Answer>): Promise<Answer> {
  const startedAt = Date.now();
  const shopper = currentUserKey();
  return read().catch((error: ApiError) => {
    const isFinal =
      isRefusal(error) || isShopClosed(error) || isGatewayTimeout(error) || Date.now() - startedAt > PATIENCE;
    if (isFinal || shopper !== currentUserKey()) throw error;
    return read();
  });
}
