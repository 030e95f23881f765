import { DeviceStore } from '@/platform/storage';
import { readStoredJson } from '@/utils/readStoredJson';
import type { MaintenanceConfig } from './records';

export const MAINTAIN_PAGE_CONFIG_KEY = '__MAINTAIN_PAGE_CONFIG_KEY__';

/** Saved on the device, so that the maintenance page can be shown without a request. */
export const saveMaintenanceConfig = (record: MaintenanceConfig) =>
  DeviceStore.setItem(MAINTAIN_PAGE_CONFIG_KEY, JSON.stringify(record)).catch(() => undefined);

export const getMaintainPageConfig = () => readStoredJson<MaintenanceConfig>(MAINTAIN_PAGE_CONFIG_KEY);
