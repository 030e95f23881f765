import { parseAddress } from '@/utils/links/address';

/** The card network's ids for the card and its owner. */
interface LinkedCard {
  EUID: string;
  UID: string;
  CID: string;
}

/** Reads the result for the card from an address that the network's page opens. Nothing until the page has finished. */
export function networkResult(address: string): LinkedCard | 'refused' | 'incomplete' | undefined {
  // The page may carry its last address in the query of an earlier one.
  const { pathname = '', searchParams } = parseAddress(address) ?? {};
  if (!pathname.includes('/enrollment/success') || !searchParams) return undefined;
  if ([...searchParams].some((pair) => pair.join('=').toUpperCase() === 'SUCESS=FALSE')) return 'refused';
  const [EUID, UID, CID] = ['EUID', 'UID', 'CID'].map((name) => searchParams.get(name));
  return EUID && UID && CID ? { EUID, UID, CID } : 'incomplete';
}
