interface Answer {
  cartModifications?: readonly { statusCode?: string; quantityAdded?: number }[];
}

/** Whether the server accepted a change that then had no effect. */
async function isInVain({ method, url }: Request, answer: Response) {
  if (method === 'GET' || !url.includes('/entries') || !answer.ok) return false;
  const { cartModifications = [] } = (await answer.clone().json()) as Answer;
  return cartModifications.some(({ statusCode, quantityAdded }) => statusCode === 'success' && !quantityAdded);
}

const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

/**
 * The connection to the shop on a train: slow at times, lost before or after a request arrives, refused with an error,
 * or answered by the train's own Wi-Fi page. `chance` decides, so the same numbers give the same sequence again.
 */
export function createFlakyConnection(reach: (request: Request) => Promise<Response>, chance: () => number) {
  const tunnel = {
    isCalm: true,
    /** Requests that the shop is processing. */
    busy: 0,
    journal: [] as string[],
    inVain: [] as string[],
    fetch: async (input: string | URL | Request, init?: RequestInit) => {
      const request = new Request(input, init);
      const name = `${request.method} ${new URL(request.url).pathname.split('/').slice(4).join('/')}`;
      const outcome = tunnel.isCalm ? 0.5 : chance();
      const time = tunnel.isCalm ? 40 : (chance() < 0.1 ? 9000 : 300) * chance();
      await wait(time / 2);
      if (outcome < 0.04) {
        tunnel.journal.push(`${name}: lost`);
        throw new TypeError('fetch failed');
      }
      if (outcome < 0.07) request.headers.set('X-Sandbox-Failure', 'status=500');
      tunnel.busy += 1;
      const answer = await reach(request);
      if (await isInVain(request, answer)) tunnel.inVain.push(name);
      tunnel.busy -= 1;
      await wait(time / 2);
      const loss = outcome > 0.97 ? 'lost' : outcome > 0.96 ? 'replaced' : undefined;
      tunnel.journal.push(`${name}: ${answer.status}${loss ? `, answer ${loss}` : ''}`);
      if (loss === 'lost') throw new TypeError('fetch failed');
      return loss ? new Response('<!doctype html><title>Free Wi-Fi</title>') : answer;
    },
  };
  return tunnel;
}
