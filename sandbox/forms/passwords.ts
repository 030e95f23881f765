import type { Context } from 'hono';
import { GATEWAY_SCHEMA, K7_SCHEMA } from '../../App/config/schemas';
import type { Member, Members } from '../account/members';
import type { Hosts } from '../app';
import { languageOf } from '../language';

const WRONG = { EN: 'Your current password is incorrect.', ZT: '現時密碼不正確。' };

/** Changes the password of a member who is logged in, or who has confirmed their identity. */
export function passwordRoutes(
  { app, commerce }: Hosts,
  members: Members,
  reset: (sent: object) => object | undefined,
) {
  const callerOf = (c: Context): Member | undefined => {
    const caller = members.caller(c);
    return caller === 'expired' ? undefined : (caller ?? members.ofDevice(c.req.header('x-session-token')));
  };
  // The app calls the older part of the platform directly or through the gateway, depending on the configuration.
  for (const platform of [commerce.basePath(K7_SCHEMA), app.basePath(GATEWAY_SCHEMA)]) {
    platform.post('/customers/current/password', (c) => {
      const { old, new: password } = c.req.query();
      const member = callerOf(c);
      if (!member || !password || member.password !== old)
        return c.json({ result: 'failure', message: WRONG[languageOf(c)] });
      member.password = password;
      return c.json({ result: 'success' });
    });
    platform.post('/customers/resetPassword', async (c) => {
      const { updatePasswordDto } = await c.req.json<{ updatePasswordDto: object }>();
      return c.json({ returnString: reset(updatePasswordDto) ? 'success' : 'failure' });
    });
  }
}
