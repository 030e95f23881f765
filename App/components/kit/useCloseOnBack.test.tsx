import { act, fireEvent, render } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { NavigationService } from '@/navigation/NavigationService';
import { Screens } from '../../../tests/Screens';
import { useCloseOnBack } from './useCloseOnBack';

it('handles the back key only while its screen is focused', () => {
  const close = vi.fn();
  const Covered = () => {
    useCloseOnBack(close);
    return null;
  };
  const Above = () => null;
  render(<Screens of={{ Search: Covered, ProductDetail: Above }} />);
  const press = () => fireEvent.keyDown(document.body, { key: 'Escape' });
  act(() => NavigationService.push('ProductDetail', { itemCode: '1' }));
  press();
  expect(close).not.toHaveBeenCalled();
  act(() => NavigationService.goBack());
  press();
  expect(close).toHaveBeenCalledOnce();
});
