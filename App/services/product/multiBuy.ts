import type { MultiBuy } from './pageRecords';

/** The platform sometimes sends a trailing comma. */
function parse(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return JSON.parse(text.replace(/,(?=\s*[}\]])/g, ''));
  }
}

/** The platform sends an object, its JSON, or its JSON encoded twice. */
export function readMultiBuy(answer: unknown): MultiBuy {
  const once = typeof answer === 'string' ? parse(answer) : answer;
  return (typeof once === 'string' ? parse(once) : once) ?? {};
}
