import type { PhysicalOrder } from '@/services/orders/records';

export type ReceiptItem = NonNullable<PhysicalOrder['orders']>[number];

/** A row of the list. A long receipt as a single row would block scrolling while it renders. */
export type ReceiptRow = { key: string; receipt: PhysicalOrder; isLast: boolean } & (
  | { kind: 'receipt'; isOpen: boolean }
  | { kind: 'tools' }
  | { kind: 'item'; item: ReceiptItem }
);

/** The receipts of a month as rows, with the lines of those that are expanded. */
export const receiptRows = (
  receipts: readonly PhysicalOrder[],
  expandedReceipts: readonly string[],
  hasTools: boolean,
) =>
  receipts.flatMap((receipt): ReceiptRow[] => {
    const { order = '', orders = [] } = receipt;
    const isOpen = expandedReceipts.includes(order);
    const head = { key: order, receipt, kind: 'receipt', isOpen, isLast: !isOpen } as const;
    if (!isOpen) return [head];
    return [
      head,
      ...(hasTools ? [{ key: `${order} tools`, receipt, kind: 'tools', isLast: false } as const] : []),
      ...orders.map((item, index) => ({
        key: `${order} ${index}`,
        receipt,
        kind: 'item' as const,
        item,
        isLast: index === orders.length - 1,
      })),
    ];
  });
