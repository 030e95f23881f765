/*
 * Starts the sandbox with settings from the environment, on port 8080 by default, and prints the
 * address and login help only if `WEB` is set.
 */
import { howToLogIn } from './account/howToLogIn';
import { serveSandbox } from './serve';

const { PORT = '8080', COMMERCE_PORT, HOST, WEB } = process.env;

void serveSandbox({
  port: Number(PORT),
  commercePort: COMMERCE_PORT ? Number(COMMERCE_PORT) : undefined,
  hostname: HOST,
  web: WEB,
}).then(({ url }) => {
  if (WEB) console.log(`\n  Larchmart is open: ${url} (also needs port ${Number(PORT) + 1})\n${howToLogIn}`);
});
