import type { Cart } from './carts';

const HOUR = 3_600_000;
const DAY = 24 * HOUR;
/** Hours at which the vans come, with the places that are left in each. */
const HOURS = [
  ['09:00', '11:00', 0],
  ['13:00', '15:00', 8],
  ['18:00', '21:00', 3],
] as const;
/** All day long, as long as the store is open. */
const OPEN = [['10:00', '21:00', 20]] as const;

const inHongKong = (time: number) => new Date(time + 8 * HOUR).toISOString();

function dayOf(inDays: number, hours: readonly (readonly [string, string, number])[]) {
  const day = inHongKong(Date.now() + inDays * DAY).slice(0, 10);
  const slots = hours.map(([from, to, quota]) => ({
    id: `${day}-${from.slice(0, 2)}`,
    startDate: `${day}T${from}:00+08:00`,
    endDate: `${day}T${to}:00+08:00`,
    quotaDate: `${day}T00:00:00+08:00`,
    formattedQuotaDate: `${day} ${from} - ${to}`,
    name: `${from} - ${to}`,
    quota,
    status: quota ? 'AVAILABLE' : 'FULL',
  }));
  return { key: day, value: { slots } };
}

/**
 * When a cart can come: on one of the next three days; or the first day on which a store has it ready from its own stock,
 * and the first on which it has come from the warehouse.
 */
export function timeslots({ mode, store }: { mode: { type: string }; store?: Cart['store'] }) {
  if (!['PICKUP_EXPRESS', 'PICKUP_MIXED'].includes(mode.type)) return [1, 2, 3].map((inDays) => dayOf(inDays, HOURS));
  const closesSoon = Number(inHongKong(Date.now()).slice(11, 13)) >= 18;
  return [
    store?.pickupExpressEligible ? dayOf(closesSoon ? 1 : 0, OPEN) : null,
    store?.zuduPayCollect ? dayOf(3, OPEN) : null,
  ];
}

export const slotsFor = (cart: Parameters<typeof timeslots>[0]) =>
  timeslots(cart).flatMap((day) => day?.value.slots ?? []);
