/*
 * Reads the service's settings from the shop configuration in the store, afresh on each call, so
 * that requests and tracking follow a configuration that loads late or changes.
 */
import { EnvConfig } from '@/config/EnvConfig';
import type { BuConfig } from '@/services/base/records';
import AppStore from '@/store/AppStore';

/** The shop's site ID in the recommendation service. */
export const SITE_ID = 'zuvar';

const buConfig = () => AppStore.getState().base.buConfig;
export const recommendationSettings = () => buConfig();
/**
 * Only an explicit false switches tracking off. A missing configuration leaves it on.
 */
export const isTrackingOff = () => buConfig()?.NEXO?.VELTRA_EVENT_ENABLE === false;
export function recommendationSetting(group: string, key: string) {
  const value = buConfig()?.[group]?.[key];
  return typeof value === 'string' ? value : '';
}

/** The shop's API key for the service. */
export function getApiKeyByEnv(config?: BuConfig) {
  // An empty string is kept as the key, and only a missing or non-string value falls back to the
  // built-in one.
  const key = config?.NEXO?.VELTRA_API_KEY;
  return typeof key === 'string' ? key : EnvConfig.VELTRA_API_KEY;
}
export const serviceHeaders = () => ({ apikey: getApiKeyByEnv(buConfig()), 'Content-Type': 'application/json' });
