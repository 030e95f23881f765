import { beforeEach, expect, it, vi } from 'vitest';
import { FeatureFlags } from '@/config/FeatureFlags';
import type { ReturnRequest } from '@/services/orders/records';
import { getReturnAddress, refundDetailsOf, returnTimeOf } from './refunds';

const line = { orderEntry: { entryNumber: 0 }, actualQuantity: 1, expectedQuantity: 2, writeOffQuantity: 3 };
const totalRefund = { value: 20, formattedValue: 'HK$20.00' };
const returned = { status: 'RECEIVED', totalRefund, returnRefund: { entries: [line] } };
const writtenOff = { status: 'APPROVED', totalRefund, writeOffRefund: { entries: [line], totalPrice: { value: 7.5 } } };
const both = { ...writtenOff, ...returned };

beforeEach(() => void vi.restoreAllMocks());

type Case = [
  ReturnRequest,
  type: string,
  isRevamped: boolean,
  kind: string,
  state: string,
  amount: string,
  pieces: unknown[],
];
it.each<Case>([
  [returned, '', false, 'Return Request', 'In Progress', '$20.00', [1]],
  [both, '', false, 'Refund', 'In Progress', '$7.50', [3]],
  [both, 'return', true, 'Return Request', 'In Progress', '$20.00', [1]],
  [both, 'refund', true, 'Refund', 'In Progress', '$20.00', [3]],
  // Nothing was returned.
  [writtenOff, '', false, 'Refund', 'Completed', '$7.50', [3]],
  [writtenOff, 'return', true, 'Refund', 'Completed', '$20.00', [3]],
  [{ status: 'RECEIVED', compensationRefund: { value: 30 } }, '', false, 'Compensation', 'Processing', '$30', []],
  [{ ...returned, compensationRefund: { value: 0 } }, '', false, 'Return Request', 'In Progress', '$20.00', [1]],
  [
    { status: 'REVIEWED', compensationRefund: { value: 30 }, returnEntries: [line], replacementOrderCode: '9' },
    '',
    false,
    'Product Replacement',
    'Scheduled',
    '0',
    [2],
  ],
  [{}, '', false, 'Return Request', 'Processing', '0', []],
])('shows the details of a request (%#)', (request, type, isRevamped, kind, state, amount, pieces) => {
  vi.spyOn(FeatureFlags, 'enableRevampReturnAndRefund').mockReturnValue(isRevamped);
  const view = refundDetailsOf(request, type);
  expect(view).toMatchObject({ kind, state, amount });
  expect(view.goods.map((one) => one.pieces)).toEqual(pieces);
});

it('shows the day and hours of a collection, as far as they are known', () => {
  const at = (startDate?: string, endDate?: string) => returnTimeOf({ pickUpTimeSlot: { startDate, endDate } });
  const [start, end, later] = ['2026-03-05T14:00:00', '2026-03-05T16:30:00', '2026-03-06T16:30:00'];
  expect([at(start, end), at(start), at(start, later), at()]).toEqual([
    '2026/03/05 (Thu) 14:00-16:30',
    '2026/03/05 (Thu) 14:00',
    '2026/03/05 (Thu) 14:00',
    '-',
  ]);
  expect([getReturnAddress({ displayAddress1: 'HK', displayAddress3: '5 Quay' }), getReturnAddress({})]).toEqual([
    '5 Quay, HK',
    '—',
  ]);
});
