import { uuid } from './CryptoUtils';
import { MemberStore } from './MemberStore';

const KEY = 'OmniChat_uuid';

/**
 * Identifies the shopper in the customer chat, which shows the conversation to anyone who has this id. It is created
 * when it is first needed, and deleted when a member logs out.
 */
export async function getChatId() {
  const known = await MemberStore.getItem(KEY);
  if (known) return known;
  const id = uuid();
  await MemberStore.setItem(KEY, id);
  return id;
}
