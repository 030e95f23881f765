/*
 * Checks that getMaterialFullAdToken gives up before it sends anything if a credential is missing.
 */
import { expect, it, vi } from 'vitest';
import type settings from '../../../settings.json';
import '@/store';
import { openSandbox } from '../../../tests/sandbox';
import { getMaterialFullAdToken } from './materialToken';

// Replaces one setting and keeps the rest. Vitest hoists this above the imports, which matters
// because materialRequest reads the settings once, while loading.
vi.mock('../../../settings.json', async (original) => {
  const known = (await original<{ default: typeof settings }>()).default;
  return { default: { ...known, advertisingClient: { ...known.advertisingClient, signingKey: '' } } };
});

it('sends no request to the advertising platform without credentials', async () => {
  const { requests } = openSandbox();
  expect([await getMaterialFullAdToken(), requests.length]).toEqual([undefined, 0]);
});
