import { imageSize } from '@/platform/images/imageSize';
import { mediaHeaders } from '@/platform/images/mediaHeaders';
import { settings } from '@/services/http/settings';

export interface MeasuredSize {
  uri: string;
  /** In pixels */
  w: number;
  h: number;
}
type OnSize = (size: MeasuredSize) => void;

const AT_ONCE = 5;
/** Delays (ms) before an image is measured again after a failure, if a caller is still waiting. */
const PAUSES = [2000, 8000];

const sizes = new Map<string, MeasuredSize>();
const waiters = new Map<string, Set<OnSize>>();
const failures = new Map<string, number>();
const queue = new Set<string>();
const running = new Set<string>();

/**
 * Calls `onSize` with the size of a remote image, immediately if it is known. Each image is measured once while the app
 * runs. The returned function cancels the request, so that images that were scrolled past don't delay others.
 */
export function ImageSizeLoader(uri: string, onSize: OnSize): () => void {
  const size = sizes.get(uri);
  if (size) {
    onSize(size);
    return () => undefined;
  }
  const waiting = waiters.get(uri) ?? new Set();
  waiters.set(uri, waiting.add(onSize));
  enqueue(uri);
  return () => void waiting.delete(onSize);
}

function enqueue(uri: string) {
  if (!running.has(uri)) queue.add(uri);
  start();
}

function start() {
  for (const uri of queue) {
    if (running.size >= AT_ONCE) return;
    queue.delete(uri);
    if (waiters.get(uri)?.size) void measure(uri);
  }
}

async function measure(uri: string) {
  running.add(uri);
  const found = await imageSize(uri, mediaHeaders(settings.userAgent)).catch(() => undefined);
  running.delete(uri);
  start();
  if (!found) {
    const count = failures.get(uri) ?? 0;
    failures.set(uri, count + 1);
    const pause = PAUSES[count];
    if (pause) setTimeout(enqueue, pause, uri);
    return;
  }
  const size = { uri, w: found.width, h: found.height };
  sizes.set(uri, size);
  waiters.get(uri)?.forEach((onSize) => onSize(size));
  waiters.delete(uri);
}
