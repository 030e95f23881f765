import { createHash, randomUUID } from 'node:crypto';
import type { Context } from 'hono';
import settings from '../../settings.json';
import type { Hosts } from '../app';
import { forbidden, type Member, type Members } from './members';

const CLIENTS = ['app_android', 'zuvar_app_android'];

/** Why a token request is refused: an error code, or an error code with a message for the shopper. */
const REASONS: Record<string, string> = {
  password: 'Incorrect Password',
  custom: 'E120003|This link is no longer good.',
};

/** Required parameters, which may be empty. */
const EXPECTED = ['client_id', 'state', 'redirect_uri', 'client_secret', 'code_challenge', 'scope', 'continue'];

const refuse = (c: Context, error: string, status: 400 | 401 = 400, description = error) =>
  c.json({ error, error_description: description }, status);

/** The authorization server, with the login flows of both its generations. */
export function authorizationRoutes({ commerce }: Hosts, members: Members) {
  const server = commerce.basePath('/authorizationserver');
  const codes = new Map<string, { member: Member; challenge: string }>();
  /** The login forms that were opened, by their CSRF token. */
  const forms = new Map<string, { challenge: string; state: string; origin: string }>();
  let openLogin: { challenge: string; state: string; origin: string } | undefined;

  // The web shop's home page, to which every login redirects.
  commerce.get('/', (c) => c.html('Larchmart'));

  server.get('/oauth/authorize', (c) => {
    const query = c.req.query();
    if (EXPECTED.some((name) => query[name] === undefined)) return refuse(c, 'invalid_request');
    const { code_challenge = '', state = '', redirect_uri = '' } = query;
    openLogin = { challenge: code_challenge, state, origin: redirect_uri };
    return c.html('<form method="post" action="/authorizationserver/login"></form>');
  });
  server.get('/csrf', (c) => {
    const token = randomUUID();
    if (openLogin) forms.set(token, openLogin);
    return c.json({ token, headerName: 'X-CSRF-TOKEN', parameterName: '_csrf' });
  });
  server.post('/login', async (c) => {
    const fields = new URLSearchParams(await c.req.text());
    const form = forms.get(fields.get('_csrf') ?? '');
    if (!form) return forbidden(c);
    const member = members.signIn(fields.get('username') ?? '', fields.get('password') ?? '');
    const code = randomUUID();
    if (member) codes.set(code, { member, challenge: form.challenge });
    const outcome: Record<string, string> = member ? { code, state: form.state } : { error: 'Incorrect Password' };
    return c.redirect(`${form.origin}/?${new URLSearchParams(outcome)}`);
  });

  server.post('/oauth/revoke', async (c) => {
    members.revoke(new URLSearchParams(await c.req.text()).get('token') ?? '');
    return c.json({});
  });

  /** How each grant type identifies the caller. */
  const proofs: Record<string, (fields: Record<string, string>) => Member | undefined> = {
    password: ({ username = '', password = '' }) => members.signIn(username, password),
    refresh_token: ({ refresh_token = '' }) => members.refresh(refresh_token),
    authorization_code({ code = '', code_verifier = '' }) {
      const login = codes.get(code);
      codes.delete(code);
      return login?.challenge === createHash('sha256').update(code_verifier).digest('base64url')
        ? login.member
        : undefined;
    },
    custom({ xToken, device_id, token, memberId }) {
      if (device_id) return members.signInDevice(device_id, token);
      return xToken ? members.refresh(xToken) : members.findByNumber(memberId);
    },
  };

  server.post('/oauth/token', async (c) => {
    const fields: Record<string, string> = Object.fromEntries(new URLSearchParams(await c.req.text()));
    const { client_id = '', client_secret, grant_type = '' } = fields;
    if (!CLIENTS.includes(client_id) || client_secret !== settings.clientSecret)
      return refuse(c, 'invalid_client', 401);
    if (grant_type === 'client_credentials') return c.json(members.issue());
    const proof = proofs[grant_type];
    if (!proof) return refuse(c, 'unsupported_grant_type');
    const member = proof(fields);
    return member ? c.json(members.issue(member)) : refuse(c, 'invalid_grant', 400, REASONS[grant_type]);
  });
}
