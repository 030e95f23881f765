const DAY = 86_400_000;
/** Hours at which the vans come, with the places that are left in each. */
const HOURS = [
  ['09:00', '11:00', 0],
  ['13:00', '15:00', 8],
  ['18:00', '21:00', 3],
] as const;

/** The times of the next three days. */
export const timeslots = () =>
  [1, 2, 3].map((inDays) => {
    const day = new Date(Date.now() + inDays * DAY).toISOString().slice(0, 10);
    const slots = HOURS.map(([from, to, quota]) => ({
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
  });
