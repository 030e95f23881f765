import { readFileSync } from 'node:fs';
import { createServer, type Server } from 'node:http';
import { getRequestListener } from '@hono/node-server';
import { serveStatic } from '@hono/node-server/serve-static';
import { Hono, type Context, type MiddlewareHandler } from 'hono';
import { compress } from 'hono/compress';
import { getCookie } from 'hono/cookie';
import { createSandbox } from './app';
import { portOf, shopOriginFor } from './origins';

interface Options {
  /** With 0, any two free consecutive ports. */
  port: number;
  /** The port of the commerce platform. Defaults to the next one. */
  commercePort?: number;
  hostname?: string;
  /** The folder of the built browser app, if this server should serve it too. */
  web?: string;
}

const listen = (server: Server, port: number, hostname: string) =>
  new Promise<number>((resolve, reject) => {
    server.once('error', reject);
    server.listen(port, hostname, () => {
      const address = server.address();
      resolve(typeof address === 'object' && address ? address.port : port);
    });
  });

/** Files with a hash in their name never change. */
const setCacheControl = (path: string, c: Context) =>
  c.header('Cache-Control', /[.-][\da-f]{32}\./.test(path) ? 'public, max-age=31536000, immutable' : 'no-cache');

/** Warns developers of requests that the sandbox has no route for. Pages are left out, because the app serves them. */
const warnNotFound: MiddlewareHandler = (c) => {
  const { method, url, path } = c.req;
  if (!c.req.header('Accept')?.includes('text/html'))
    console.warn(`The sandbox has no answer to ${method} ${new URL(url).origin}${path}`);
  return Promise.resolve(c.notFound());
};

/** Whether a browser asks for a page to show by itself, not in an iframe. */
const isPage = ({ req }: Context) =>
  req.header('Accept')?.includes('text/html') === true && req.header('Sec-Fetch-Dest') !== 'iframe';

/** Links to the web shop open the app, as on a phone. Shared lists, carts and products have such links. */
const openInApp: MiddlewareHandler = (c, next) => {
  if (!isPage(c)) return next();
  const address = new URL(c.req.url);
  address.port = String(portOf(c.req.url) - 1);
  return Promise.resolve(c.redirect(address.href));
};

/** Serves one sandbox shop, and optionally the app itself, until `close` is called. */
export async function serveSandbox({ port, commercePort, hostname = 'localhost', web }: Options) {
  const { app, commerce, clock } = createSandbox();
  const site = new Hono();
  site.use(compress());
  const indexPage = serveStatic({ root: web, path: 'index.html', onFound: setCacheControl, precompressed: true });
  const page: MiddlewareHandler = (c, next) => {
    c.header(
      'Content-Security-Policy',
      `script-src 'self' 'unsafe-inline' 'wasm-unsafe-eval' ${shopOriginFor(c)}; frame-ancestors 'self'`,
    );
    if (!getCookie(c, 'sandbox-time')) return indexPage(c, next);
    return Promise.resolve(c.html(clock.inPage(readFileSync(`${web}/index.html`, 'utf8'), c)));
  };
  if (web) site.get('/', page);
  // The app's own files come first, so that simulated failures don't affect them.
  if (web) site.use(serveStatic({ root: web, onFound: setCacheControl, precompressed: true }));
  site.route('/', app);
  // Any other page URL is a screen of the app, except in an iframe: the app never embeds itself.
  if (web) site.get('*', (c, next) => (isPage(c) ? page(c, next) : next()));
  site.all('*', warnNotFound);

  const platform = new Hono().use(compress()).route('/', commerce).get('*', openInApp).all('*', warnNotFound);

  for (;;) {
    const first = createServer(getRequestListener(site.fetch));
    const platformServer = createServer(getRequestListener(platform.fetch));
    const usedPort = await listen(first, port, hostname);
    try {
      await listen(platformServer, commercePort ?? usedPort + 1, hostname);
      const closeServers = () =>
        [first, platformServer].forEach((server) => (server.closeAllConnections(), server.close()));
      return { url: `http://localhost:${usedPort}`, close: closeServers };
    } catch (error) {
      first.close();
      if (port) throw error;
    }
  }
}
