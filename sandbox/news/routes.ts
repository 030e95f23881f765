/*
 * Answers the requests for messages, unread counts and status changes. `messagesOf` builds the
 * list afresh for each request from the general messages, the member's order steps and the points
 * that are about to expire, then applies what `statesByMember` holds for that member. Lists and
 * counts both go through it, so they agree with each other. `update` is the only writer of those
 * states, which live in memory and are lost on a restart.
 */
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
const MESSAGE_DAYS = 30;
/** Points that expire within this many days get a message. */
const EXPIRES_SOON_DAYS = 14;

type Texts = typeof data.points;
/**
 * Several statuses share the texts of another one. A status without an entry produces no message.
 */
const textsAbout: Readonly<Record<string, Texts | undefined>> = {
  ...data.orders,
  Collected: data.orders.Completed,
  Delivered: data.orders.Completed,
  'No Show': data.orders.Cancelled,
  Failed: data.orders.Cancelled,
};
/** The texts in one language, with placeholders such as "{number}" filled in. */
const fillTexts = (texts: Texts, language: Language, facts: Readonly<Record<string, unknown>>) =>
  JSON.parse(
    JSON.stringify(inLanguage(texts, language)).replace(/\{(\w+)\}/g, (_, name: string) => String(facts[name])),
  ) as Record<keyof Texts, string>;

/** The message centre, and the older inbox with the same messages: those for everyone, and those for one member. */
export function newsRoutes({ app }: Hosts, members: Members, orderBook: OrderBook) {
  const backEnd = app.basePath(APP_SCHEMA);
  /** The back end identifies members by their number, which the app sends with each request. */
  const memberOf = (c: Context) => members.findByNumber(c.req.header('X-Session-Identical') ?? '');
  // Taken once, when the routes are registered, so the times of general and points messages stay
  // the same from request to request.
  const openedAt = now();
  /** What each member has read or removed; all guests share one record. */
  const statesByMember = new Map<Member | undefined, Map<string, string>>();

  const orderMessages = ({ steps, number, cart }: Order, language: Language) =>
    reachedSteps({ steps }).flatMap(({ status, time }) => {
      const texts = textsAbout[status];
      // The age limit uses the current time, so messages drop out while the server runs.
      if (!texts || time < now() - MESSAGE_DAYS * DAY) return [];
      return {
        msgType: 'ORDER',
        id: `${number}-${status}`,
        time,
        status: time < openedAt - DAY ? 'read' : 'unread',
        ...fillTexts(texts, language, { number, store: cart.store?.displayName[language] }),
        landingType: 'ORDERDTL',
        langingRefVal: number,
      };
    });
  // Day 14 itself is still included, and entries with no points left are skipped. The id comes
  // from the number of days, so it stays the same between requests and a stored state can find it.
  const pointsMessages = ({ expiring = [] }: Member, language: Language) =>
    expiring
      .filter(({ inDays, points }) => points > 0 && inDays <= EXPIRES_SOON_DAYS)
      .map(({ inDays, points }) => ({
        msgType: 'ACCOUNTS',
        id: `points-${inDays}`,
        time: openedAt - DAY,
        status: 'unread',
        ...fillTexts(data.points, language, {
          date: localTime(midnightAfterStart(inDays)).slice(0, 10).replaceAll('-', '/'),
          points: points.toLocaleString('en'),
          worth: moneyRecord(points / offers.pointsPerDollar).formattedValue,
        }),
      }));

  /** Newest first. */
  function messagesOf(c: Context) {
    const member = memberOf(c);
    const language = languageOf(c);
    const states = statesByMember.get(member);
    // Ids are given before the filter, so a message meant for one member does not shift the
    // numbers that others see.
    const forAll = data.messages
      .map((message, at) => ({ ...message, id: at + 1, time: openedAt - message.daysAgo * DAY }))
      .filter(({ uid }) => !uid || uid === member?.profile.uid);
    const memberMessages = member
      ? [
          ...orderBook.ofMember(member).flatMap((order) => orderMessages(order, language)),
          ...pointsMessages(member, language),
        ]
      : [];
    // States are stored under text ids, hence `String(id)` for the numbered messages. Removed ones
    // are dropped first; any other stored state shows the message as read, whatever its value.
    // Sorting compares `postDate` as text, and messages with equal dates keep their order, with
    // the general ones first.
    return [...(inLanguage(forAll, language) as typeof memberMessages), ...memberMessages]
      .filter(({ id }) => states?.get(String(id)) !== 'DELETE')
      .map(({ time, ...message }) => ({
        ...message,
        status: states?.has(String(message.id)) ? 'read' : message.status,
        postDate: localTime(time),
      }))
      .toSorted((a, b) => b.postDate.localeCompare(a.postDate));
  }

  const sendUnreadCount = (c: Context) =>
    c.json({ data: [{ status: 'unread', count: messagesOf(c).filter(({ status }) => status === 'unread').length }] });
  backEnd.post('/news/count', sendUnreadCount);
  backEnd.post('/inbox/count', sendUnreadCount);

  const pageOf = async (c: Context) => {
    const { page, size } = await readEncrypted<{ page: number; size: number }>(c);
    // Pages count from 0: page 1 with size 10 gives the messages at positions 10 to 19. A page
    // past the end is empty.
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
    const known = statesByMember.get(memberOf(c)) ?? new Map<string, string>();
    // Removal is final: a later "read" for the same id is ignored, so it can't bring the message
    // back.
    for (const id of msgIds.map(String)) if (known.get(id) !== 'DELETE') known.set(id, status);
    statesByMember.set(memberOf(c), known);
    return c.json([]);
  };
  backEnd.post('/news/update', update);
  backEnd.post('/inbox/update', update);
}
