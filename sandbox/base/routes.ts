import { randomUUID } from 'node:crypto';
import { APP_SCHEMA } from '../../App/config/schemas';
import settings from '../../settings.json';
import type { Hosts } from '../app';
import { inLanguage, languageOf } from '../language';
import data from './data.json';

const CLIENTS = ['app_android', 'zuvar_app_android'];

/** What the app asks for before it shows anything, and the tokens that it then calls with. */
export function base({ app, commerce }: Hosts) {
  const backEnd = app.basePath(APP_SCHEMA);

  backEnd.get('/maintenance', (c) => c.json({ data: inLanguage(data.maintenance, languageOf(c)) }));

  backEnd.get('/buConfig/list', (c) => c.json({ data: { zuvar: data.configuration } }));

  backEnd.get('/translation/general', (c) => {
    const lang = c.req.query('lang') ?? 'zuvar-en';
    return c.json({ data: { [lang]: inLanguage(data.translations, lang === 'zuvar-en' ? 'EN' : 'ZT') } });
  });

  backEnd.get('/appMsg/list', (c) => c.json({ data: inLanguage(data.messages, languageOf(c)) }));

  commerce.post('/authorizationserver/oauth/token', async (c) => {
    const form = new URLSearchParams(await c.req.text());
    const refuse = (error: string, status: 400 | 401) => c.json({ error, error_description: error }, status);
    if (!CLIENTS.includes(form.get('client_id') ?? '') || form.get('client_secret') !== settings.clientSecret)
      return refuse('invalid_client', 401);
    if (form.get('grant_type') !== 'client_credentials') return refuse('unsupported_grant_type', 400);
    return c.json({ access_token: randomUUID(), token_type: 'bearer', expires_in: 43199 });
  });
}
