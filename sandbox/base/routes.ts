/*
 * Serves the data for the app's start from one data file: switches, translations and messages on
 * its own back end, parameters and the donation campaign on the commerce platform. Texts are
 * picked by language, and the configuration and messages also get the shop's origin for the
 * current request.
 */
import type { Context } from 'hono';
import { getCookie } from 'hono/cookie';
import { APP_SCHEMA, K7_SCHEMA } from '../../App/config/schemas';
import type { Hosts } from '../app';
import { inLanguage, languageOf } from '../language';
import { shopOriginFor, withShopOrigin } from '../origins';
import data from './data.json';

/**
 * The configuration, with the switches that are overridden by a cookie: `sandbox-config=ENABLE_CCS_LAYOUT=true&…`. A
 * name that is in several groups, or not in any yet, needs its group: `NEXO.RECENTLY_VIEW_ENABLE=true`.
 */
function configurationFor(c: Context) {
  // The imported data is shared by all requests, so the overrides of one cookie have to be written
  // to a copy.
  const configuration: Record<string, Record<string, unknown>> = structuredClone(data.configuration);
  for (const [path, value] of new URLSearchParams(getCookie(c, 'sandbox-config'))) {
    // Reversed, so that the name comes first whether or not there is a group before the dot.
    const [name = '', named = ''] = path.split('.').toReversed();
    // Without a known group, the first one that already has the name is used, and a new name goes
    // to `config`. Any value other than `true` switches off.
    const group = configuration[named] ?? Object.values(configuration).find((one) => name in one);
    Object.assign(group ?? configuration.config ?? {}, { [name]: value === 'true' });
  }
  return configuration;
}

/** Data that the app requests when it starts. */
export function baseRoutes({ app, commerce }: Hosts) {
  const backEnd = app.basePath(APP_SCHEMA);

  backEnd.get('/maintenance', (c) => c.json({ data: inLanguage(data.maintenance, languageOf(c)) }));

  backEnd.get('/buConfig/list', (c) =>
    c.json({ data: { zuvar: withShopOrigin(configurationFor(c), shopOriginFor(c)) } }),
  );

  backEnd.get('/translation/general', (c) => {
    const lang = c.req.query('lang') ?? 'zuvar-en';
    // The answer is keyed by the requested code itself. Every code except `zuvar-en` gets the `ZT`
    // texts.
    return c.json({ data: { [lang]: inLanguage(data.translations, lang === 'zuvar-en' ? 'EN' : 'ZT') } });
  });

  backEnd.get('/appMsg/list', (c) =>
    c.json({ data: withShopOrigin(inLanguage(data.messages, languageOf(c)), shopOriginFor(c)) }),
  );

  const platform = commerce.basePath(K7_SCHEMA);
  platform.get('/configParam/global', (c) => c.json({ configuration: data.parameters }));
  platform.get('/donationcampaign/getCurrentDonationCampaign', (c) =>
    c.json(inLanguage(data.campaign, languageOf(c)) as object),
  );
}
