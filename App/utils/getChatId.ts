import { uuid } from './CryptoUtils';
import { MemberStore } from './MemberStore';

const KEY = 'OmniChat_uuid';

/**
 * Names the shopper on this device to the customer chat, which shows the conversation to everybody who has the name. It
 * is made when it is first wanted, and a member takes it with them.
 */
export async function getChatId() {
  const known = await MemberStore.getItem(KEY);
  if (known) return known;
  const id = uuid();
  await MemberStore.setItem(KEY, id);
  return id;
}
