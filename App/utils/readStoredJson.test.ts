import { expect, it, vi } from 'vitest';
import { reloadProofStorage } from '@/platform/reload';
import { recallList } from './readStoredJson';

it('opens the app after a reload even if the list that it kept is damaged', () => {
  vi.spyOn(reloadProofStorage, 'recall').mockReturnValueOnce('["7","8"]').mockReturnValueOnce('["7",');
  expect([recallList('cards'), recallList('cards')]).toEqual([['7', '8'], []]);
});
