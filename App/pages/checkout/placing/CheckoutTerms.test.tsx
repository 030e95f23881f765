import { fireEvent, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { renderUnderOverlays } from '../../../../tests/overlays';
import CheckoutTerms from './CheckoutTerms';

it.each([
  [false, ['terms']],
  [true, ['terms', '18']],
])('lets nobody order before they agree, for adults only: %s', (ageRestriction, needed) => {
  const onOk = vi.fn();
  const sheet = (show: boolean) => (
    <CheckoutTerms show={show} content="<p>Prices are in dollars.</p>" ageRestriction={ageRestriction} onOk={onOk} />
  );
  const { redraw } = renderUnderOverlays(sheet(false));
  redraw(sheet(true));
  expect(screen.getByText('Prices are in dollars.')).toBeVisible();
  const ok = screen.getByRole('button', { name: 'Confirm' });
  for (const about of needed) {
    expect(ok).toBeDisabled();
    fireEvent.click(screen.getByRole('checkbox', { name: new RegExp(about) }));
  }
  fireEvent.click(ok);
  expect(onOk).toHaveBeenCalledOnce();
  fireEvent.click(screen.getByRole('checkbox', { name: /terms/ }));
  expect(ok).toBeDisabled();
});
