import { BarcodeDetector, prepareZXingModule } from 'barcode-detector/ponyfill';
import reader from 'zxing-wasm/reader/zxing_reader.wasm';
import { barcodeTypeOf, barcodeTypes, type Code } from './types';

const formats = Object.values(barcodeTypes).map(([, name]) => name);

let detectorPromise: Promise<BarcodeDetector> | undefined;
/** Loads the barcode reader. This takes about as long as starting the camera, so do both at once. */
export const loadBarcodeReader = () => (detectorPromise ??= createDetector());

/**
 * By default, the package fetches its WebAssembly from a public server. If ours can't be reached, the next call tries
 * again.
 */
async function createDetector() {
  try {
    await prepareZXingModule({ overrides: { locateFile: () => reader }, fireImmediately: true });
    return new BarcodeDetector({ formats });
  } catch (error) {
    detectorPromise = undefined;
    throw error;
  }
}

/** The barcodes in a video frame. */
export async function readBarcodes(picture: HTMLVideoElement): Promise<Code[]> {
  const detector = await loadBarcodeReader();
  return (await detector.detect(picture)).map(({ rawValue, format }) => ({
    value: rawValue,
    type: barcodeTypeOf(format),
  }));
}
