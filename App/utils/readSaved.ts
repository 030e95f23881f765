import { DeviceStore } from '@/platform/storage';
import { CryptoUtils, type Encrypted } from './CryptoUtils';

/** Reads JSON from the device's storage; invalid JSON counts as missing. */
export async function readSaved<T>(key: string): Promise<T | undefined> {
  try {
    return (JSON.parse((await DeviceStore.getItem(key)) ?? 'null') as T | null) ?? undefined;
  } catch {
    return undefined;
  }
}

/** Like `readSaved`, for credentials, which are only stored encrypted. */
export async function readSecret<T>(key: string): Promise<T | undefined> {
  const saved = await readSaved<Encrypted>(key);
  try {
    return saved && CryptoUtils.decrypt<T>(saved.encrypted, saved.iv);
  } catch {
    return undefined;
  }
}

export const saveSecret = (key: string, secret: unknown) =>
  DeviceStore.setItem(key, JSON.stringify(CryptoUtils.encrypt(JSON.stringify(secret))));
