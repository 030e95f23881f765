export async function readFile(address: string) {
  const file = await (await fetch(address)).blob();
  const reader = new FileReader();
  await new Promise((resolve, reject) => {
    reader.onload = resolve;
    reader.onerror = reject;
    reader.readAsDataURL(file);
  });
  return String(reader.result).replace(/^.*?,/, '');
}

export const removeCopy = async (address: string) => URL.revokeObjectURL(address);
