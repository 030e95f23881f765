import { beforeEach, expect, it } from 'vitest';
import { openSandbox } from '../../../tests/sandbox';
import { startSession } from '../../../tests/session';
import { workers } from './sagas';
import AccountActions from './slice';

const shop = openSandbox();
let session: ReturnType<typeof startSession>;
beforeEach(() => void (session = startSession(shop)));
const account = () => session.store.getState().account;

it('knows how the shop addresses people, also when somebody has left', async () => {
  await session.run(workers.getUserTitleFieldOptions);
  session.store.dispatch(AccountActions.memberLeft());
  expect(account().userTitleFieldOptions).toContainEqual(expect.objectContaining({ id: 'ms', label: 'Ms' }));
});
