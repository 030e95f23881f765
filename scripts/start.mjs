// npm start: serves the built app and its sandbox together. npm run dev: the same, reloading as the sources change.
import { spawn } from 'node:child_process';
import { existsSync } from 'node:fs';
import { createServer, isIP } from 'node:net';
import { networkInterfaces } from 'node:os';
import { setTimeout as pause } from 'node:timers/promises';
import { build, env, prepare, stop } from './prepare.mjs';

// Without npm, this can be started in the background by a shell that closes.
const { endIfStopped } = process.env.npm_lifecycle_event ? await import('./endWithParent.mjs') : {};

const dev = process.argv.includes('--dev');
const port = Number(process.env.PORT || 8080);
// The next port is needed too, and by `npm run dev` also the one after it.
if (!Number.isInteger(port) || port < 1 || port > 65533)
  stop(`PORT has to be a number from 1 to 65533, and is "${process.env.PORT}".`);

const isFree = (candidate) =>
  new Promise((resolve) => {
    const probe = createServer().once('error', () => resolve(false));
    probe.listen(candidate, 'localhost', () => probe.close(() => resolve(true)));
  });
for (const candidate of dev ? [port, port + 1, port + 2] : [port, port + 1])
  if (!(await isFree(candidate)))
    stop(
      `Port ${candidate} is in use. Choose another, for example: PORT=${port + 10} npm ${dev ? 'run dev' : 'start'}`,
    );

const children = [];
function run(args, extra) {
  // The timer that checks this is blocked during installation and build. A server started now would keep its port.
  endIfStopped?.();
  const command = ['--import', './scripts/endWithParent.mjs', ...args];
  const child = spawn(process.execPath, command, { stdio: 'inherit', env: { ...env, ...extra } });
  children.push(child);
  child.on('exit', (code) => {
    // Without the bundler, the sandbox would keep its ports.
    for (const other of children) other.kill();
    process.exit(code ?? 0);
  });
  for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => child.kill(signal));
}

prepare();
if (dev) {
  // The bundler serves the app and proxies back-end requests to the sandbox, two ports higher.
  run(['--watch', '--import', 'tsx', 'sandbox/main.ts'], { PORT: port + 2, COMMERCE_PORT: port + 1, HOST: '0.0.0.0' });
  run(['node_modules/expo/bin/cli', 'start', '--port', port], { SANDBOX_PORT: port + 2 });

  const isOpen = () => fetch(`http://localhost:${port}/status`).then(Boolean, () => false);
  while (!(await isOpen())) await pause(200);
  const [address] = Object.values(networkInterfaces())
    .flat()
    .filter((one) => one?.family === 'IPv4' && !one.internal);
  const { require: load } = await import('tsx/cjs/api');
  const { howToLogIn } = load('../sandbox/account/howToLogIn.ts', import.meta.url);
  console.log(`\n  Larchmart is open: http://localhost:${port} (also needs port ${port + 1})`);
  if (address) console.log(`  On a phone in the same network: http://${address.address}:${port}`);
  console.log(howToLogIn);
} else {
  build();
  // A container's published ports don't lead to its localhost.
  const defaultHost = existsSync('/.dockerenv') ? '0.0.0.0' : 'localhost';
  // Some shells set HOST to the machine's name or type.
  const HOST = isIP(env.HOST) ? env.HOST : defaultHost;
  run(['--import', 'tsx', 'sandbox/main.ts'], { PORT: port, HOST, WEB: 'dist' });
}
