import { DeviceStore } from '@/platform/storage';
import type { MaintenanceConfig } from './records';

export const MAINTAIN_PAGE_CONFIG_KEY = '__MAINTAIN_PAGE_CONFIG_KEY__';

/** Kept on the device, so that the page can explain itself without asking anybody. */
export const storeMaintenance = (record: MaintenanceConfig) =>
  DeviceStore.setItem(MAINTAIN_PAGE_CONFIG_KEY, JSON.stringify(record)).catch(() => undefined);

export async function readMaintenance(): Promise<MaintenanceConfig | undefined> {
  try {
    return JSON.parse((await DeviceStore.getItem(MAINTAIN_PAGE_CONFIG_KEY)) ?? '') as MaintenanceConfig;
  } catch {
    return undefined;
  }
}
