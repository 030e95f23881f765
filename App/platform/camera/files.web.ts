export async function readFileAsBase64(address: string) {
  const bytes = new Uint8Array(await (await fetch(address)).arrayBuffer());
  // A single `fromCharCode` call would get too many arguments.
  return btoa(Array.from(bytes, (byte) => String.fromCharCode(byte)).join(''));
}

export const fileSizeOf = async (address: string) => (await (await fetch(address)).blob()).size;

export const deleteTemporaryFile = async (address: string) => URL.revokeObjectURL(address);
