const library = async () => (await import('react-native-blob-util')).default;

export const readFile = async (address: string): Promise<string> =>
  (await library()).fs.readFile(decodeURIComponent(address.replace('file://', '')), 'base64');

/** Takes away a copy that was made for the app. What lies elsewhere is the shopper's own. */
export async function removeCopy(address: string) {
  const { fs } = await library();
  const path = decodeURIComponent(address.replace('file://', ''));
  if (path.startsWith(fs.dirs.CacheDir)) await fs.unlink(path).catch(() => undefined);
}
