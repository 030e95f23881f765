import { randomUUID } from 'node:crypto';
import type { Context } from 'hono';
import data from './data.json';

type Given = (typeof data.members)[number];
export type Member = Omit<Given, 'profile' | 'addresses'> & {
  profile: Given['profile'] & Record<string, unknown>;
  addresses: Record<string, unknown>[];
};

interface Grant {
  /** Nobody, for a guest's token. */
  member?: Member;
  refresh: boolean;
}

const LIFETIME = 43_199;

/** The shop's members and the tokens that are good at the moment. */
export function createMembers() {
  const members = structuredClone(data.members) as Member[];
  const grants = new Map<string, Grant>();

  const grant = (member: Member | undefined, refresh: boolean) => {
    const token = randomUUID();
    grants.set(token, { member, refresh });
    return token;
  };

  return {
    members,
    find: (uid: string) => members.find(({ profile }) => profile.uid === uid),
    signIn: (uid: string, password: string) =>
      members.find((member) => member.profile.uid === uid && member.password === password),

    /** A new pair of tokens; a guest gets no token to refresh with. */
    issue: (member?: Member) => ({
      access_token: grant(member, false),
      token_type: 'bearer',
      expires_in: LIFETIME,
      ...(member && { refresh_token: grant(member, true) }),
    }),
    refresh(token: string) {
      const known = grants.get(token);
      if (known?.refresh) grants.delete(token);
      return known?.refresh ? known.member : undefined;
    },
    revoke: (token: string) => void grants.delete(token),
    /** Makes every call meet an expired token. */
    expireAccessTokens() {
      for (const [token, { refresh }] of grants) if (!refresh) grants.delete(token);
    },

    /** Whose token a request carries: a member, nobody, or `expired`. */
    caller(c: Context): Member | 'expired' | undefined {
      const token = /^bearer (.+)$/i.exec(c.req.header('Authorization') ?? '')?.[1];
      if (!token) return undefined;
      const known = grants.get(token);
      return known && !known.refresh ? known.member : 'expired';
    },
  };
}
export type Members = ReturnType<typeof createMembers>;
