import { act, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { store } from '@/store';
import BaseActions from '@/store/base/slice';
import { renderUnderOverlays } from '../../../tests/overlays';
import { AddressGuide } from './AddressGuide';

it("shows the shop's texts once they have loaded, and no message codes before", () => {
  const guide = (isOpen: boolean) => <AddressGuide isOpen={isOpen} onClose={() => {}} />;
  const { redraw } = renderUnderOverlays(guide(false));
  redraw(guide(true));
  expect(screen.getByRole('button', { name: 'Close' })).toBeVisible();
  expect(screen.queryByText(/ADDRESS_SYSTEM/)).toBeNull();
  const messageCode = 'ADDRESS_SYSTEM_BOTTOM_GUIDE_NEXT_BUTTON';
  act(() => void store.dispatch(BaseActions.setAppMessage([{ messageCode, message: 'Next' }])));
  expect(screen.getByRole('button', { name: 'Next' })).toBeVisible();
});
