import { launchImageLibraryAsync } from 'expo-image-picker';
import { Platform } from 'react-native';
import { deleteTemporaryFile, fileSizeOf } from '../camera/files';
import { shrinkPhoto } from '../camera/photos';

/** At this quality, a JPEG still shows the details of a complaint. */
const QUALITY = 0.2;

/**
 * Lets the shopper choose a photo in the system's picker, which needs no permission. Returns a JPEG as a data URL,
 * "tooLarge" if the photo exceeds `maxBytes`, or undefined if none was chosen.
 */
export async function choosePhotoAttachment(maxBytes: number) {
  const { assets } = await launchImageLibraryAsync({ mediaTypes: ['images'], quality: 0.3 });
  const photo = assets?.[0];
  if (!photo) return undefined;
  // Measures the compressed copy itself, because Android reports the size of the original photo.
  if (Platform.OS !== 'web' && (await fileSizeOf(photo.uri)) > maxBytes) {
    await deleteTemporaryFile(photo.uri);
    return 'tooLarge';
  }
  const base64 = await shrinkPhoto(photo.uri, Infinity, QUALITY);
  // In browsers the picker doesn't compress the photo, and many phones take photos above the limit. So there, the limit
  // applies to the attachment.
  return (base64.length * 3) / 4 > maxBytes ? 'tooLarge' : `data:image/jpeg;base64,${base64}`;
}
