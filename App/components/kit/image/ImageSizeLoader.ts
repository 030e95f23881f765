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

const MAX_CONCURRENT = 5;
/** Delays (ms) before an image is measured again after a failure, if a caller is still waiting. */
const RETRY_DELAYS = [2000, 8000];

const sizes = new Map<string, MeasuredSize>();
const listenersByUri = new Map<string, Set<OnSize>>();
const failures = new Map<string, number>();
const queue = new Set<string>();
const loadingUris = new Set<string>();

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
  const listeners = listenersByUri.get(uri) ?? new Set();
  listenersByUri.set(uri, listeners.add(onSize));
  enqueue(uri);
  return () => void listeners.delete(onSize);
}

function enqueue(uri: string) {
  if (!loadingUris.has(uri)) queue.add(uri);
  start();
}

function start() {
  for (const uri of queue) {
    if (loadingUris.size >= MAX_CONCURRENT) return;
    queue.delete(uri);
    if (listenersByUri.get(uri)?.size) void measure(uri);
  }
}

async function measure(uri: string) {
  loadingUris.add(uri);
  const measuredSize = await imageSize(uri, mediaHeaders(settings.userAgent)).catch(() => undefined);
  loadingUris.delete(uri);
  start();
  if (!measuredSize) {
    const count = failures.get(uri) ?? 0;
    failures.set(uri, count + 1);
    const pause = RETRY_DELAYS[count];
    if (pause) setTimeout(enqueue, pause, uri);
    return;
  }
  const size = { uri, w: measuredSize.width, h: measuredSize.height };
  sizes.set(uri, size);
  listenersByUri.get(uri)?.forEach((onSize) => onSize(size));
  listenersByUri.delete(uri);
}
