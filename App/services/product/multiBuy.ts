import type { MultiBuy, MultiBuyTier } from './pageRecords';

/** The platform sometimes sends a trailing comma. */
function parseJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return JSON.parse(text.replace(/,(?=\s*[}\]])/g, ''));
  }
}

/** The platform sends an object, its JSON, or its JSON encoded twice. */
export function readMultiBuy(answer: unknown): MultiBuy {
  const once = typeof answer === 'string' ? parseJson(answer) : answer;
  const lists = Object.entries((typeof once === 'string' ? parseJson(once) : once) ?? {});
  // The names of the lists can differ, but the one for members always says so.
  const listFor = (isForMembers: boolean) =>
    lists.find(([name, list]) => Array.isArray(list) && /member|cfb/i.test(name) === isForMembers)?.[1] as
      | readonly MultiBuyTier[]
      | undefined;
  return { zuduMultiBuyDatas: listFor(false), zuduMemberMultiBuyDatas: listFor(true) };
}
