import { DeviceStore } from '@/platform/storage';
import { CryptoUtils, type Encrypted } from './CryptoUtils';

/** Reads JSON from the device's storage; invalid JSON counts as missing. */
export async function readStoredJson<T>(key: string): Promise<T | undefined> {
  try {
    return (JSON.parse((await DeviceStore.getItem(key)) ?? 'null') as T | null) ?? undefined;
  } catch {
    return undefined;
  }
}

/** Like `readStoredJson`, for credentials, which are only stored encrypted. */
export async function readSecret<T>(key: string): Promise<T | undefined> {
  const saved = await readStoredJson<Encrypted>(key);
  try {
    return saved && CryptoUtils.decrypt<T>(saved.encrypted, saved.iv);
  } catch {
    return undefined;
  }
}

export const saveSecret = (key: string, secret: unknown) =>
  DeviceStore.setItem(key, JSON.stringify(CryptoUtils.encrypt(JSON.stringify(secret))));
