import { expect, it } from 'vitest';
import { K7_SCHEMA } from '../../App/config/schemas';
import { createSandbox } from '../app';

interface Answer {
  code: string;
  errors?: { msgCode: string }[];
  dateSlots?: { value: { slots: { id: string }[] } }[];
}

it.each([
  { time: '08:30', refusal: 'E119015', days: 2 },
  { time: '09:30', refusal: undefined, days: 2 },
  { time: '10:05', refusal: undefined, days: 2 },
  { time: '21:55', refusal: undefined, days: 2 },
  { time: '22:05', refusal: 'E119015', days: 1 },
  { time: '12:00', quota: 'today', refusal: 'E119006', days: 1 },
  { time: '12:00', quota: 'tomorrow', refusal: 'E119016', days: 0 },
])('the riders at $time, full: $quota', async ({ time, quota = '', refusal, days }) => {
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
  // With the next time that is left, the order can go on.
  const slot = dateSlots[0]?.value.slots[0]?.id;
  if (slot) expect(await send('GET', `${cart}/validate?deliverySlotId=${slot}`)).toEqual({});
});
