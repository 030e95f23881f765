import { Hono } from 'hono';
import { expect, it } from 'vitest';
import { K7_SCHEMA } from '../../App/config/schemas';
import { createSandbox } from '../app';
import { visitorsClock } from '../clock';
import { stores } from '../delivery/stores';
import { timeslots } from './timeslots';

interface Answer {
  code: string;
  errors?: { msgCode: string }[];
  dateSlots?: { value: { slots: { id: string }[] } }[];
}

it.each([
  ['00:10', 0, '10:00 - 21:00'],
  ['09:50', 0, '10:00 - 21:00'],
  ['15:20', 0, '16:00 - 21:00'],
  ['19:59', 0, '20:00 - 21:00'],
  ['20:00', 1, '10:00 - 21:00'],
  ['23:50', 1, '10:00 - 21:00'],
])('at %s, the first pick-up time is in %i days, %s', async (time, days, hours) => {
  const today = '2027-01-03';
  const clock = visitorsClock();
  const host = new Hono().use(clock.runs);
  host.get('/', (c) => c.json(timeslots({ mode: { type: 'PICKUP_EXPRESS' }, store: stores[0] })));
  const answer = await host.request('/', { headers: { Cookie: `sandbox-time=${today}T${time}` } });
  const [slot] = ((await answer.json()) as ReturnType<typeof timeslots>).flatMap((day) => day?.value.slots ?? []);
  expect([slot?.id, slot?.name]).toEqual([`2027-01-0${3 + days}-10`, hours]);
});

it.each([
  { time: '08:30', refusal: 'E119015', days: 2 },
  { time: '09:30', refusal: undefined, days: 2 },
  { time: '10:05', refusal: undefined, days: 2 },
  { time: '21:55', refusal: undefined, days: 2 },
  { time: '22:05', refusal: 'E119015', days: 1 },
  { time: '12:00', quota: 'today', refusal: 'E119006', days: 1 },
  { time: '12:00', quota: 'tomorrow', refusal: 'E119016', days: 0 },
])('offers the right express timeslots at $time, fully booked: $quota', async ({ time, quota = '', refusal, days }) => {
  const { members, commerce } = createSandbox();
  const send = async (method: string, path: string, body?: object) => {
    const headers = {
      Authorization: `bearer ${members.issue(members.members[0]).access_token}`,
      'Content-Type': 'application/json',
      Cookie: `sandbox-time=${time}; sandbox-quota=${quota}`,
    };
    const answer = await commerce.request(K7_SCHEMA + path, { method, headers, body: body && JSON.stringify(body) });
    return (await answer.json()) as Answer;
  };
  const cart = `/users/current/carts/${(await send('POST', '/users/current/carts', { cartUsage: 'EXPRESS' })).code}`;
  await send('PUT', `${cart}/deliverymode`, { deliveryModeId: 'HomeExpressDelivery-zuvar' });

  const { errors } = await send('GET', `${cart}/validate?validation=CART_PAGE`);
  const { dateSlots = [] } = await send('GET', `${cart}/timeslots`);
  expect([errors?.[0]?.msgCode, dateSlots.length]).toEqual([refusal, days]);
  // With the next available time, the order is accepted.
  const slot = dateSlots[0]?.value.slots[0]?.id;
  if (slot) expect(await send('GET', `${cart}/validate?deliverySlotId=${slot}`)).toEqual({});
});
