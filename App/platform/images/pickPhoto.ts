import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import { launchImageLibraryAsync } from 'expo-image-picker';

/** JPEG keeps what a complaint shows also at this quality. */
const QUALITY = 0.2;

/**
 * Lets somebody choose a photo, in the system's own window, which needs no permission. Gives it as a JPEG in a data
 * address, "tooLarge" when it has more bytes than allowed, and nothing when none was chosen.
 */
export async function pickPhoto(mostBytes: number) {
  const { assets } = await launchImageLibraryAsync({ mediaTypes: ['images'], quality: 0.3 });
  const photo = assets?.[0];
  if (!photo) return undefined;
  if ((photo.fileSize ?? photo.file?.size ?? 0) > mostBytes) return 'tooLarge';
  const drawn = await ImageManipulator.manipulate(photo.uri).renderAsync();
  const { base64 } = await drawn.saveAsync({ base64: true, compress: QUALITY, format: SaveFormat.JPEG });
  if (!base64) throw new Error('The photo is empty');
  return `data:image/jpeg;base64,${base64.replace(/^data:.*?,/, '')}`;
}
