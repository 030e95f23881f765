import { getDocumentAsync } from 'expo-document-picker';
import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import { launchImageLibraryAsync } from 'expo-image-picker';
import { readFile, removeCopy } from './files';

const QUALITY = 0.7;

/**
 * Makes a photo as small as its reader allows, and gives it as a JPEG in Base64. Nothing of it stays on the device.
 * `longest` is its longer side in pixels.
 */
export async function shrinkPhoto(address: string, longest: number, quality = QUALITY) {
  const context = ImageManipulator.manipulate(address);
  try {
    let drawn = await context.renderAsync();
    const { width, height } = drawn;
    if (Math.max(width, height) > longest)
      drawn = await context.resize(width > height ? { width: longest } : { height: longest }).renderAsync();
    const { uri, base64 = '' } = await drawn.saveAsync({ base64: true, compress: quality, format: SaveFormat.JPEG });
    await removeCopy(uri);
    if (!base64) throw new Error('The photo is empty');
    return base64.replace(/^data:.*?,/, '');
  } finally {
    await removeCopy(address);
  }
}

/** A photo that the shopper chooses, made small; nothing when none was chosen. */
export async function choosePhoto(longest: number) {
  const { assets } = await launchImageLibraryAsync({ mediaTypes: ['images'] });
  return assets?.[0] && shrinkPhoto(assets[0].uri, longest);
}

export interface Document {
  type: string;
  base64: string;
}

/** A document that the shopper chooses. Pictures are scaled down; other files must be small enough. */
export async function chooseDocument(longest: number, mostBytes: number): Promise<Document | 'tooLarge' | undefined> {
  const { assets } = await getDocumentAsync({ base64: false });
  const document = assets?.[0];
  if (!document) return undefined;
  const { uri, mimeType = 'application/octet-stream', size = 0 } = document;
  if (mimeType.startsWith('image/')) return { type: 'image/jpeg', base64: await shrinkPhoto(uri, longest) };
  try {
    return size > mostBytes ? 'tooLarge' : { type: mimeType, base64: await readFile(uri) };
  } finally {
    await removeCopy(uri);
  }
}
