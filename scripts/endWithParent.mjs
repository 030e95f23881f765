// Ends this process soon after the one that started it, whatever ended that. Signals to `npm start` don't arrive here,
// because there is a shell in between, which doesn't pass them on, and outlives npm if that is killed.
import { readFileSync } from 'node:fs';

const parent = process.ppid;
/** The parent's own parent. Only Linux names it without another process. */
function grandparent() {
  try {
    const stat = readFileSync(`/proc/${parent}/stat`, 'utf8');
    // Where `sh` is bash, the parent is npm itself, and the shell that started npm can close before this ends.
    return stat.includes('(npm') ? undefined : stat.split(') ').at(-1).split(' ')[1];
  } catch {
    return undefined;
  }
}

// Without npm, the grandparent can be a shell that closes while this runs in the background.
const launcherId = process.env.npm_lifecycle_event && grandparent();
export function endIfStopped() {
  const isAlone = process.ppid !== parent;
  if (!isAlone && (!launcherId || grandparent() === launcherId)) return;
  // Node's own watcher of `npm run dev` would start the sandbox again.
  if (!isAlone) process.kill(parent);
  process.exit();
}
setInterval(endIfStopped, 500).unref();
