import type { Context } from 'hono';
import { APP_SCHEMA } from '../../App/config/schemas';
import type { Member, Members } from '../account/members';
import type { Hosts } from '../app';
import offers from '../checkout/offers/data.json';
import { DAY, localTime, now, midnightAfterStart } from '../clock';
import { readEncrypted } from '../encrypted';
import { inLanguage, languageOf, type Language } from '../language';
import type { OrderBook, Order } from '../orders/orderBook';
import { reachedSteps } from '../orders/steps';
import { moneyRecord } from '../product/record';
import data from './data.json';

/** Messages about an order disappear after this many days. */
const DAYS = 30;
/** Points that expire within this many days get a message. */
const SOON = 14;

type Texts = typeof data.points;
const textsAbout: Readonly<Record<string, Texts | undefined>> = {
  ...data.orders,
  Collected: data.orders.Completed,
  Delivered: data.orders.Completed,
  'No Show': data.orders.Cancelled,
  Failed: data.orders.Cancelled,
};
/** The texts in one language, with placeholders such as "{number}" filled in. */
const written = (texts: Texts, language: Language, facts: Readonly<Record<string, unknown>>) =>
  JSON.parse(
    JSON.stringify(inLanguage(texts, language)).replace(/\{(\w+)\}/g, (_, name: string) => String(facts[name])),
  ) as Record<keyof Texts, string>;

/** The message centre, and the older inbox with the same messages: those for everyone, and those for one member. */
export function newsRoutes({ app }: Hosts, members: Members, book: OrderBook) {
  const backEnd = app.basePath(APP_SCHEMA);
  /** The back end identifies members by their number, which the app sends with each request. */
  const memberOf = (c: Context) => members.findByNumber(c.req.header('X-Session-Identical') ?? '');
  const opened = now();
  /** What each member has read or removed; all guests share one record. */
  const handled = new Map<Member | undefined, Map<string, string>>();

  const about = ({ steps, number, cart }: Order, language: Language) =>
    reachedSteps({ steps }).flatMap(({ status, time }) => {
      const texts = textsAbout[status];
      if (!texts || time < now() - DAYS * DAY) return [];
      return {
        msgType: 'ORDER',
        id: `${number}-${status}`,
        time,
        status: time < opened - DAY ? 'read' : 'unread',
        ...written(texts, language, { number, store: cart.store?.displayName[language] }),
        landingType: 'ORDERDTL',
        langingRefVal: number,
      };
    });
  const aboutPoints = ({ expiring = [] }: Member, language: Language) =>
    expiring
      .filter(({ inDays, points }) => points > 0 && inDays <= SOON)
      .map(({ inDays, points }) => ({
        msgType: 'ACCOUNTS',
        id: `points-${inDays}`,
        time: opened - DAY,
        status: 'unread',
        ...written(data.points, language, {
          date: localTime(midnightAfterStart(inDays)).slice(0, 10).replaceAll('-', '/'),
          points: points.toLocaleString('en'),
          worth: moneyRecord(points / offers.pointsPerDollar).formattedValue,
        }),
      }));

  /** Newest first. */
  function messagesOf(c: Context) {
    const member = memberOf(c);
    const language = languageOf(c);
    const known = handled.get(member);
    const forAll = data.messages
      .map((message, at) => ({ ...message, id: at + 1, time: opened - message.daysAgo * DAY }))
      .filter(({ uid }) => !uid || uid === member?.profile.uid);
    const own = member
      ? [...book.ofMember(member).flatMap((order) => about(order, language)), ...aboutPoints(member, language)]
      : [];
    return [...(inLanguage(forAll, language) as typeof own), ...own]
      .filter(({ id }) => known?.get(String(id)) !== 'DELETE')
      .map(({ time, ...message }) => ({
        ...message,
        status: known?.has(String(message.id)) ? 'read' : message.status,
        postDate: localTime(time),
      }))
      .toSorted((a, b) => b.postDate.localeCompare(a.postDate));
  }

  const count = (c: Context) =>
    c.json({ data: [{ status: 'unread', count: messagesOf(c).filter(({ status }) => status === 'unread').length }] });
  backEnd.post('/news/count', count);
  backEnd.post('/inbox/count', count);

  const pageOf = async (c: Context) => {
    const { page, size } = await readEncrypted<{ page: number; size: number }>(c);
    return messagesOf(c).slice(page * size, (page + 1) * size);
  };
  backEnd.post('/news/list', async (c) => c.json({ data: await pageOf(c) }));
  backEnd.post('/inbox/list', async (c) =>
    c.json({
      data: (await pageOf(c)).map((message) => ({ ...message, targetType: 'PERSONAL' })),
      totalCount: messagesOf(c).length,
    }),
  );

  const update = async (c: Context) => {
    const { status, msgIds } = await readEncrypted<{ status: string; msgIds: (number | string)[] }>(c);
    const known = handled.get(memberOf(c)) ?? new Map<string, string>();
    for (const id of msgIds.map(String)) if (known.get(id) !== 'DELETE') known.set(id, status);
    handled.set(memberOf(c), known);
    return c.json([]);
  };
  backEnd.post('/news/update', update);
  backEnd.post('/inbox/update', update);
}
