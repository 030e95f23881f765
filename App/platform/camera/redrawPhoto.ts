import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import { deleteTemporaryFile } from './files';

/** Scales a photo down to `maxSide` pixels on its longer side, and returns it as a Base64 JPEG, or as its data URL. */
export async function redrawPhoto(address: string, maxSide: number, quality: number) {
  const context = ImageManipulator.manipulate(address);
  let drawn = await context.renderAsync();
  const { width, height } = drawn;
  if (Math.max(width, height) > maxSide)
    drawn = await context.resize(width > height ? { width: maxSide } : { height: maxSide }).renderAsync();
  const { uri, base64 = '' } = await drawn.saveAsync({ base64: true, compress: quality, format: SaveFormat.JPEG });
  await deleteTemporaryFile(uri);
  return base64;
}
