import { DeviceStore } from '@/platform/storage';
import { CryptoUtils, type Encrypted } from './CryptoUtils';

/** What the device keeps as JSON under a key; an unreadable text counts as none. */
export async function readSaved<T>(key: string): Promise<T | undefined> {
  try {
    return (JSON.parse((await DeviceStore.getItem(key)) ?? 'null') as T | null) ?? undefined;
  } catch {
    return undefined;
  }
}

/** The same for a credential, which the device keeps only encrypted. */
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
