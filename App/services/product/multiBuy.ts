import type { MultiBuy } from './pageRecords';

/** Sometimes a comma is left behind the last field. */
function parse(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return JSON.parse(text.replace(/,(?=\s*[}\]])/g, ''));
  }
}

/** The platform sends a record, the JSON of one, or even the JSON of that. */
export function readMultiBuy(answer: unknown): MultiBuy {
  const once = typeof answer === 'string' ? parse(answer) : answer;
  return (typeof once === 'string' ? parse(once) : once) ?? {};
}
