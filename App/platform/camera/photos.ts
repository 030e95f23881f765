import { getDocumentAsync } from 'expo-document-picker';
import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import { launchImageLibraryAsync } from 'expo-image-picker';
import { readFileAsBase64, deleteTemporaryFile } from './files';

const QUALITY = 0.7;

/**
 * Scales a photo down to `maxSide` pixels on its longer side, and returns it as a Base64 JPEG. No copy stays on the
 * device.
 */
export async function shrinkPhoto(address: string, maxSide: number, quality = QUALITY) {
  const context = ImageManipulator.manipulate(address);
  try {
    let drawn = await context.renderAsync();
    const { width, height } = drawn;
    if (Math.max(width, height) > maxSide)
      drawn = await context.resize(width > height ? { width: maxSide } : { height: maxSide }).renderAsync();
    const { uri, base64 = '' } = await drawn.saveAsync({ base64: true, compress: quality, format: SaveFormat.JPEG });
    await deleteTemporaryFile(uri);
    if (!base64) throw new Error('The photo is empty');
    return base64.replace(/^data:.*?,/, '');
  } finally {
    await deleteTemporaryFile(address);
  }
}

/** Lets the shopper choose a photo, and scales it down. Returns undefined if none was chosen. */
export async function choosePhoto(longest: number) {
  const { assets } = await launchImageLibraryAsync({ mediaTypes: ['images'] });
  return assets?.[0] && shrinkPhoto(assets[0].uri, longest);
}

export interface Document {
  type: string;
  base64: string;
}

/** Lets the shopper choose a document. Images are scaled down; other files must not be larger than `maxBytes`. */
export async function chooseDocument(maxSide: number, maxBytes: number): Promise<Document | 'tooLarge' | undefined> {
  const { assets } = await getDocumentAsync({ base64: false });
  const document = assets?.[0];
  if (!document) return undefined;
  const { uri, mimeType = 'application/octet-stream', size = 0 } = document;
  if (mimeType.startsWith('image/')) return { type: 'image/jpeg', base64: await shrinkPhoto(uri, maxSide) };
  try {
    return size > maxBytes ? 'tooLarge' : { type: mimeType, base64: await readFileAsBase64(uri) };
  } finally {
    await deleteTemporaryFile(uri);
  }
}
