import { DeviceStore } from '@/platform/storage';

/** What the device keeps as JSON under a key; an unreadable text counts as none. */
export async function readSaved<T>(key: string): Promise<T | undefined> {
  try {
    return (JSON.parse((await DeviceStore.getItem(key)) ?? 'null') as T | null) ?? undefined;
  } catch {
    return undefined;
  }
}
