import { K7_SCHEMA } from '../../App/config/schemas';
import type { Hosts } from '../app';
import { refuse } from '../cart/lines';
import { CODE } from './howToLogIn';
import type { Member, Members } from './members';
import customers from './newcomers.json';

/** Customers who still have to take a step before they can shop online, a different one each. */
export const newcomers = () =>
  customers.map(({ missingStep, memberNumber, ...profile }) => {
    const { firstName, lastName } = profile;
    const uid = `${lastName} ${firstName}`.toLowerCase().replaceAll(' ', '.').concat('@larchmart.example');
    return {
      password: 'Larch2026',
      missingStep,
      addresses: [],
      profile: {
        ...profile,
        uid,
        name: `${firstName} ${lastName}`,
        titleCode: 'ms',
        mobileNumberCountryCode: '+852',
        cfId: memberNumber,
        userGroups: [],
        loyaltyInformation: { memberNumber, cardNumber: `296${memberNumber}`, estampList: [] },
      },
    };
  }) as unknown as Member[];

/** The token in the link of every renewal e-mail. */
const RENEWAL_TOKEN = 'renewal';

interface Sent {
  cashleafPassword?: string;
  upgradeToken?: string;
  otpVerify?: { passphrase?: string };
}

/** Accepts the forms that complete the missing step. */
export function missingStepRoutes(commerce: Hosts['commerce'], members: Members) {
  const platform = commerce.basePath(K7_SCHEMA);
  const completeSignUp = (member: Member) => Object.assign(member, { missingStep: undefined }).profile;

  for (const form of ['firstSignInForm_m', 'linkMemberCardForm_m', 'cf2ZoduderiFlagNForm_m'])
    platform.post(
      `/forms/${form}/submit`,
      members.only((c, member) => c.json(completeSignUp(member))),
    );
  platform.post('/forms/verifyForceUpgradeEmailTokenForm_m/submit', (c) =>
    c.req.query('token') === RENEWAL_TOKEN ? c.json({}) : refuse(c, { msgCode: 'K7U0001' }),
  );
  platform.post('/forms/upgradeMemberCardForm_m/submit', async (c) => {
    const { cashleafPassword, upgradeToken, otpVerify } = await c.req.json<Sent>();
    const caller = members.caller(c);
    const owner =
      upgradeToken === RENEWAL_TOKEN
        ? members.members.find(({ missingStep }) => missingStep === 'CF1_FORCE_UPGRADE')
        : caller;
    if (!owner || owner === 'expired' || otpVerify?.passphrase !== CODE) return refuse(c, { msgCode: 'K7U0002' });
    if (cashleafPassword) owner.password = cashleafPassword;
    return c.json(completeSignUp(owner));
  });
}
