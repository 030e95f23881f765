/*
 * Checks that a tap hands over the very entry that was tapped, along with 0 even though it is in
 * the second row.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { App } from '../../../tests/app';
import { BrandCategoryBottomSheet } from './BrandCategoryBottomSheet';

it('passes on the chosen category', () => {
  const choose = vi.fn();
  const data = [{ name: 'Tea' }, { name: 'Coffee', code: 'C2' }];
  render(<BrandCategoryBottomSheet data={data} onClickBrandCategory={choose} />, { wrapper: App });
  fireEvent.click(screen.getByText('Coffee'));
  expect(choose.mock.calls).toEqual([[data[1], 0]]);
});
