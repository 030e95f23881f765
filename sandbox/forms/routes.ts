import { randomUUID } from 'node:crypto';
import { K7_SCHEMA } from '../../App/config/schemas';
import { CODE } from '../account/howToLogIn';
import type { Member, Members } from '../account/members';
import type { Hosts } from '../app';
import { refuse } from '../cart/lines';
import { saveMemberAddress } from '../delivery/addressBook';
import places from '../delivery/options.json';
import { inLanguage, languageOf } from '../language';
import companies from './companies.json';
import { definitionOf, resolveForm, type Saved } from './definitions';
import own from './options.json';
import { passwordRoutes } from './passwords';

interface Option {
  id: string;
  label: object;
  parentId?: string;
}
const lists: Record<string, readonly Option[] | undefined> = { ...places, ...own };

type Texts = Readonly<Record<string, string | undefined>>;
interface Sent extends Record<string, unknown> {
  captcha?: { token?: string; passphrase?: string };
  passphrase?: string;
  otpVerify?: { passphrase?: string };
}

const LETTERS = 'ACEHKMPRTXY';

const picture = (text: string) =>
  `data:image/svg+xml;base64,${Buffer.from(
    `<svg xmlns="http://www.w3.org/2000/svg" width="120" height="40"><rect width="120" height="40" fill="#eee"/><text x="60" y="28" font-family="monospace" font-size="24" text-anchor="middle">${text}</text></svg>`,
  ).toString('base64')}`;

/** The forms that the shop defines as data, the options of their fields, and what is done with the answers. */
export function formRoutes(hosts: Hosts, members: Members) {
  const { commerce } = hosts;
  const platform = commerce.basePath(K7_SCHEMA);
  const captchas = new Map<string, string>();

  const callerOf = (c: Parameters<Members['caller']>[0]) => {
    const caller = members.caller(c);
    return caller === 'expired' ? undefined : caller;
  };

  platform.get('/forms/:formId', (c) => {
    const form = definitionOf(c.req.param('formId'), callerOf(c));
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

  platform.get('/cms/pages', (c, next) => {
    if (c.req.query('pageLabelOrId') !== '/corporatePurchase') return next();
    const content = inLanguage(companies, languageOf(c)) as string[];
    const component = { uid: 'K7CorporatePurchaseContentComponent', content: content.join('') };
    const slot = { slotId: 'CorporatePurchaseContent-ContentSlot', components: { component: [component] } };
    return c.json({ contentSlots: { contentSlot: [slot] } });
  });

  /** Finds a member who has forgotten their password. */
  const findByContact = ({ email, mobile, mobileNumberCountryCode }: Texts) =>
    members.find(email ?? `+${mobileNumberCountryCode}-${mobile}`);

  /** The error code if a step is rejected. */
  function faultOf({ captcha, passphrase, otpVerify, ...values }: Sent, checks?: string) {
    if (captcha) {
      const text = captchas.get(captcha.token ?? '');
      // Each captcha image can be tried only once.
      captchas.delete(captcha.token ?? '');
      if (!text || captcha.passphrase?.toUpperCase() !== text) return 'K7S0028';
    }
    if ((passphrase ?? otpVerify?.passphrase ?? CODE) !== CODE) return 'K7S0031';
    const { uid = '', password = '', ...texts } = values as Texts;
    if (checks === 'login' && !members.signIn(uid, password)) return 'K7L0001';
    if (checks === 'newcomer' && members.find(uid)) return 'E120001';
    if (checks === 'member') {
      const member = findByContact(texts);
      if (!member) return 'K7D1002';
      // Members who have not finished upgrading can't reset their password; the app sends them to the upgrade.
      if (member.missingStep) return 'K7D1045';
    }
    return undefined;
  }

  // The app sends one of these paths with a double slash.
  for (const end of ['validateAndPrepareNextStep', '/validateAndPrepareNextStep'])
    platform.post(`/forms/:formId/steps/:step/${end}`, async (c) => {
      const formValues = await c.req.json<Sent>();
      const { formId, step } = c.req.param();
      // A step may be sent under another form's name. Its ID contains the form that it belongs to.
      const owner = /^zuvar_(.+)_Step_\d+$/.exec(step)?.[1] ?? formId;
      const { checks, savesEachStep, saves } = resolveForm(owner) ?? {};
      const steps = definitionOf(owner)?.steps ?? [];
      const stepIndex = steps.findIndex(({ id }) => id === step);
      const fault = faultOf(formValues, stepIndex === 0 ? checks : undefined);
      if (fault) return refuse(c, { msgCode: fault });
      if (savesEachStep && !save(saves, formValues, callerOf(c))) return refuse(c, { msgCode: 'K7F0002' });
      return c.json({ data: { nextFormStepId: steps[stepIndex + 1]?.id } });
    });

  platform.on(['POST', 'PATCH'], ['/forms/:formId/submit', '/users/current/forms/:formId/submit'], async (c) => {
    const formValues = await c.req.json<Sent>();
    const saved = save(resolveForm(c.req.param('formId'))?.saves, formValues, callerOf(c));
    return saved ? c.json(saved) : refuse(c, { msgCode: 'K7F0002' });
  });

  passwordRoutes(hosts, members, (formValues) => save('password', formValues as Sent));

  function save(formKind: Saved | undefined, formValues: Sent, member?: Member): object | undefined {
    switch (formKind) {
      case 'member': {
        const { uid = '', password = '', confirmPassword, ...profile } = formValues as Record<string, string>;
        if (members.find(uid) || formValues.otpVerify?.passphrase !== CODE) return undefined;
        return { ...members.add(uid, password, profile).profile, defaultAddress: { email: uid } };
      }
      case 'profile':
        return member && members.change(member, formValues);
      case 'recipient':
      case 'billing':
        return member && saveMemberAddress(member, { ...formValues, visibleInAddressBook: false });
      case 'password': {
        const owner = formValues.otpVerify?.passphrase === CODE ? findByContact(formValues as Texts) : undefined;
        const { password } = formValues;
        return owner && typeof password === 'string' && password ? Object.assign(owner, { password }) && {} : undefined;
      }
      case 'question':
        // A question without an order can't be answered.
        return formValues.orderCode ? {} : undefined;
      case undefined:
        return {};
    }
  }
}
