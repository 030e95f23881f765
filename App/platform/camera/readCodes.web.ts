import { BarcodeDetector, prepareZXingModule } from 'barcode-detector/ponyfill';
import reader from 'zxing-wasm/reader/zxing_reader.wasm';
import { codeTypeOf, codeTypes, type Code } from './types';

const formats = Object.values(codeTypes).map(([, name]) => name);

let preparing: Promise<BarcodeDetector> | undefined;
/** Loads the code reader, which takes about as long as the camera takes to start. */
export const prepareReader = () => (preparing ??= prepare());

/** The package would fetch its WebAssembly from a public server. Ours may be out of reach for a moment. */
async function prepare() {
  try {
    await prepareZXingModule({ overrides: { locateFile: () => reader }, fireImmediately: true });
    return new BarcodeDetector({ formats });
  } catch (error) {
    preparing = undefined;
    throw error;
  }
}

/** The codes in a picture, the clearest first. */
export async function readCodes(picture: HTMLVideoElement): Promise<Code[]> {
  const detector = await prepareReader();
  return (await detector.detect(picture)).map(({ rawValue, format }) => ({
    value: rawValue,
    type: codeTypeOf(format),
  }));
}
