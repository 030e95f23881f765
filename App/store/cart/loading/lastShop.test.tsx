import { render } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { reloadProofStorage } from '@/platform/reload';
import { Screens } from '../../../../tests/Screens';
import { initialCartUsage } from './lastShop';

it.each([
  ['Cart', 'STANDARD'],
  ['Checkout', 'EXPRESS'],
])('after a visit to the express shop, reloading the page %s loads the cart %s', (page, usage) => {
  vi.spyOn(reloadProofStorage, 'recall').mockReturnValue('EXPRESS');
  render(<Screens of={{ [page]: null }} />);
  expect(initialCartUsage()).toBe(usage);
});
