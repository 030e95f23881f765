import { now } from '../clock';
import type { Context } from 'hono';
import { APP_SCHEMA } from '../../App/config/schemas';
import type { Hosts } from '../app';
import { readEncrypted } from '../encrypted';
import { inLanguage, languageOf } from '../language';
import data from './data.json';

const DAY = 24 * 3600 * 1000;

/** The message centre, and the older inbox with the same messages. The newest come first. */
export function news({ app }: Hosts) {
  const backEnd = app.basePath(APP_SCHEMA);
  let messages = data.map(({ daysAgo, ...message }, i) => ({
    ...message,
    id: i + 1,
    postDate: new Date(now() - daysAgo * DAY).toISOString(),
  }));

  const count = (c: Context) =>
    c.json({ data: [{ status: 'unread', count: messages.filter(({ status }) => status === 'unread').length }] });
  backEnd.post('/news/count', count);
  backEnd.post('/inbox/count', count);

  const pageOf = async (c: Context) => {
    const { page, size } = await readEncrypted<{ page: number; size: number }>(c);
    return inLanguage(messages.slice(page * size, (page + 1) * size), languageOf(c)) as typeof messages;
  };
  backEnd.post('/news/list', async (c) => c.json({ data: await pageOf(c) }));
  backEnd.post('/inbox/list', async (c) => {
    const page = await pageOf(c);
    return c.json({
      data: page.map((message) => ({ ...message, id: String(message.id), targetType: 'PERSONAL' })),
      totalCount: messages.length,
    });
  });

  const update = async (c: Context) => {
    const { status, msgIds } = await readEncrypted<{ status: string; msgIds: (number | string)[] }>(c);
    const isMeant = ({ id }: { id: number }) => msgIds.some((one) => Number(one) === id);
    if (status === 'DELETE') messages = messages.filter((message) => !isMeant(message));
    if (status === 'READ')
      messages = messages.map((message) => (isMeant(message) ? { ...message, status: 'read' } : message));
    return c.json([]);
  };
  backEnd.post('/news/update', update);
  backEnd.post('/inbox/update', update);
}
