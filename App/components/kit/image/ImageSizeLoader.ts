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
/** How long after each failure a picture that somebody still waits for is measured again, in ms. */
const PAUSES = [2000, 8000];

const sizes = new Map<string, MeasuredSize>();
const waiters = new Map<string, Set<OnSize>>();
const queue = new Set<string>();
const running = new Set<string>();

async function measure(uri: string, pauses: readonly number[]) {
  running.add(uri);
  try {
    const { width, height } = await imageSize(uri, mediaHeaders(settings.userAgent));
    const size = { uri, w: width, h: height };
    sizes.set(uri, size);
  } catch {}
  running.delete(uri);
}
