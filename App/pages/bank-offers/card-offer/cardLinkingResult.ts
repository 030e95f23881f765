import { toUrl } from '@/utils/links/url';

/** The card network's IDs for the card and its owner. */
interface LinkedCard {
  EUID: string;
  UID: string;
  CID: string;
}

/**
 * Reads the result of linking a card from a URL that the network's page opens. Undefined until the page has finished.
 */
export function cardLinkingResult(address: string): LinkedCard | 'refused' | 'incomplete' | undefined {
  // Only the path counts, because an earlier URL may contain the last one in its query.
  const { pathname = '', searchParams } = toUrl(address) ?? {};
  if (!pathname.includes('/enrollment/success') || !searchParams) return undefined;
  if ([...searchParams].some((pair) => pair.join('=').toUpperCase() === 'SUCESS=FALSE')) return 'refused';
  const [EUID, UID, CID] = ['EUID', 'UID', 'CID'].map((name) => searchParams.get(name));
  return EUID && UID && CID ? { EUID, UID, CID } : 'incomplete';
}
