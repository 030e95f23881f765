import { getDocumentAsync } from 'expo-document-picker';
import { launchImageLibraryAsync } from 'expo-image-picker';
import { readFileAsBase64, deleteTemporaryFile } from './files';
import { redrawPhoto } from './redrawPhoto';

const QUALITY = 0.7;

/**
 * Scales a photo down to `maxSide` pixels on its longer side, and returns it as a Base64 JPEG. No copy stays on the
 * device.
 */
export async function shrinkPhoto(address: string, maxSide: number, quality = QUALITY) {
  try {
    const base64 = (await redrawPhoto(address, maxSide, quality)).replace(/^data:.*?,/, '');
    if (!base64) throw new Error('The photo is empty');
    return base64;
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
