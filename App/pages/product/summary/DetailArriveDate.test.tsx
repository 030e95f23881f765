/*
 * Checks which combinations of props make DetailArriveDate show a text, and which text that is.
 * Each case changes a shared set of props, renders it inside the test App and looks the line up by
 * its test ID.
 */
import { render, screen } from '@testing-library/react';
import type { ComponentProps } from 'react';
import { expect, it } from 'vitest';
import { TestIds } from '@/utils/testIds';
import { App } from '../../../../tests/app';
import { DetailArriveDate } from './DetailArriveDate';

type Props = ComponentProps<typeof DetailArriveDate>;
const home: Props = { countryDeliveryModeMap: [['HomeDelivery-zuvar']], estimatedDeliveryTimeSlot: 'Today, 16:00' };
/**
 * 16:00 UTC on 3 May is midnight on 4 May at UTC+8, so the expected text also checks that the date
 * is formatted in local shop time.
 */
const preOrder: Props = { ...home, showDeliverySlot: true, preOrderDeliveryDate: '2024-05-03T16:00:00Z' };

it.each<[string, Props, string | undefined]>([
  ['a home delivery', home, 'Today, 16:00'],
  ['a product for pick-up', { ...home, countryDeliveryModeMap: [['PickupDelivery-zuvar']] }, undefined],
  ['a product that a supplier delivers', { ...home, isSDD: true }, undefined],
  ['a voucher', { ...home, isVirtualProduct: true }, undefined],
  ['a sold-out product', { ...home, stockLevelStatus: 'outOfStock' }, undefined],
  ['a flash sale of a pre-order product', { ...preOrder, flashSaleDetail: { totalQuota: 9 } }, 'Arrives on 4 May 2024'],
  ['a pre-order product without a sale', preOrder, undefined],
])('shows when a product arrives: %s', (_, props, text) => {
  render(<DetailArriveDate {...props} />, { wrapper: App });
  // A missing element gives undefined, so those cases require that no line is rendered at all, not
  // even an empty one.
  expect(screen.queryByTestId(TestIds.textPdpAvailableTimeslot)?.textContent).toBe(text);
});
