import { randomUUID } from 'node:crypto';
import { K7_SCHEMA } from '../../App/config/schemas';
import type { Member, Members } from '../account/members';
import type { Hosts } from '../app';
import { refuse } from '../cart/lines';
import { keepAddress } from '../delivery/addressBook';
import places from '../delivery/options.json';
import { inLanguage, languageOf } from '../language';
import { definitionOf, writtenForm } from './definitions';
import own from './options.json';

interface Option {
  id: string;
  label: object;
  parentId?: string;
}
const lists: Record<string, readonly Option[] | undefined> = { ...places, ...own };

interface Sent extends Record<string, unknown> {
  captcha?: { token?: string; passphrase?: string };
  passphrase?: string;
}

/** The code that every one-time message of the sandbox holds. */
const CODE = '123456';
const LETTERS = 'ACEHKMPRTXY';

const picture = (text: string) =>
  `data:image/svg+xml;base64,${Buffer.from(
    `<svg xmlns="http://www.w3.org/2000/svg" width="120" height="40"><rect width="120" height="40" fill="#eee"/><text x="60" y="28" font-family="monospace" font-size="24" text-anchor="middle">${text}</text></svg>`,
  ).toString('base64')}`;

/** The forms that the shop defines as data, the lists that their fields choose from, and what becomes of the answers. */
export function forms({ commerce }: Hosts, members: Members) {
  const platform = commerce.basePath(K7_SCHEMA);
  const captchas = new Map<string, string>();

  platform.get('/forms/:formId', (c) => {
    const form = definitionOf(c.req.param('formId'));
    return form ? c.json(inLanguage(form, languageOf(c)) as object) : refuse(c, { msgCode: 'K7F0001' });
  });

  platform.get('/fieldOption/:type/:parent?', (c) => {
    const { type, parent } = c.req.param();
    const offered = (lists[type] ?? []).filter(({ parentId }) => !parent || !parentId || parentId === parent);
    const fieldOptions = offered.map((option) => ({ ...option, type }));
    return c.json({ fieldOptions: inLanguage(fieldOptions, languageOf(c)) });
  });

  platform.post('/captcha', (c) => {
    const token = randomUUID();
    const text = Array.from({ length: 4 }, () => LETTERS[Math.floor(Math.random() * LETTERS.length)]).join('');
    captchas.set(token, text);
    return c.json({ token, image: picture(text) });
  });

  platform.post('/forms/:formId/steps/:step/validateAndPrepareNextStep', async (c) => {
    const { captcha, passphrase } = await c.req.json<Sent>();
    if (captcha) {
      const text = captchas.get(captcha.token ?? '');
      // A picture is good for one try.
      captchas.delete(captcha.token ?? '');
      if (!text || captcha.passphrase?.toUpperCase() !== text) return refuse(c, { msgCode: 'K7S0028' });
    }
    if (passphrase && passphrase !== CODE) return refuse(c, { msgCode: 'K7S0031' });
    const steps = definitionOf(c.req.param('formId'))?.steps ?? [];
    const next = steps[steps.findIndex(({ id }) => id === c.req.param('step')) + 1];
    return c.json({ data: { nextFormStepId: next?.id } });
  });

  platform.on(['POST', 'PATCH'], '/forms/:formId/submit', async (c) => {
    const sent = await c.req.json<Sent>();
    const caller = members.caller(c);
    const member = caller === 'expired' ? undefined : caller;
    const saved = save(c.req.param('formId'), sent, member);
    return saved ? c.json(saved) : refuse(c, { msgCode: 'K7F0002' });
  });

  function save(formId: string, sent: Sent, member?: Member): object | undefined {
    const what = writtenForm(formId)?.saves;
    if (what === 'member') {
      const { uid = '', password = '', confirmPassword, otpVerify, ...profile } = sent as Record<string, string>;
      return members.find(uid) ? undefined : members.add(uid, password, profile).profile;
    }
    if (what === 'profile') return member && Object.assign(member.profile, sent);
    if (what === 'address') {
      const address = formId === 'createClickAndCollectInfo' ? { ...sent, visibleInAddressBook: false } : sent;
      return member ? keepAddress(member, address, sent.id) : { ...address, id: randomUUID() };
    }
    return {};
  }
}
