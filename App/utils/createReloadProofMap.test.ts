import { expect, it, vi } from 'vitest';
import { reloadProofStorage } from '@/platform/reload';
import { createReloadProofMap } from './createReloadProofMap';

it('opens the app after a reload even if the data that it kept is damaged', () => {
  vi.spyOn(reloadProofStorage, 'recall').mockReturnValueOnce('[["7","8"]]').mockReturnValueOnce('["7"]');
  expect([createReloadProofMap('cards').get('7'), createReloadProofMap('cards').get('7')]).toEqual(['8', undefined]);
});
