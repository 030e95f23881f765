import { APP_SCHEMA } from '../../App/config/schemas';
import type { Hosts } from '../app';
import { readEncrypted } from '../encrypted';
import { inLanguage, languageOf } from '../language';
import data from './data.json';

const DAY = 24 * 3600 * 1000;

/** The message centre. Newest messages come first. */
export function news({ app }: Hosts) {
  const backEnd = app.basePath(`${APP_SCHEMA}/news`);
  let messages = data.map(({ daysAgo, ...message }, i) => ({
    ...message,
    id: i + 1,
    postDate: new Date(Date.now() - daysAgo * DAY).toISOString(),
  }));

  backEnd.post('/count', (c) =>
    c.json({ data: [{ status: 'unread', count: messages.filter(({ status }) => status === 'unread').length }] }),
  );

  backEnd.post('/list', async (c) => {
    const { page, size } = await readEncrypted<{ page: number; size: number }>(c);
    return c.json({ data: inLanguage(messages.slice(page * size, (page + 1) * size), languageOf(c)) });
  });

  backEnd.post('/update', async (c) => {
    const { status, msgIds } = await readEncrypted<{ status: string; msgIds: number[] }>(c);
    messages =
      status === 'DELETE'
        ? messages.filter(({ id }) => !msgIds.includes(id))
        : messages.map((message) => (msgIds.includes(message.id) ? { ...message, status: 'read' } : message));
    return c.json({});
  });
}
