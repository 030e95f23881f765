const WAYS: Readonly<Record<string, (text: string) => string>> = {
  page: () => '<!doctype html><title>Welcome to the hotel</title>',
  half: (text) => text.slice(0, text.length / 2),
  nothing: () => '',
};

/** A seeded random number generator. */
export function createRandomGenerator(seed: number) {
  let state = Math.imul(seed, 0x9e3779b1);
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed);
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
}

/** Omits one field in fifty, and sets as many to null. */
function withGaps(text: string, seed: number) {
  const random = createRandomGenerator(seed);
  return JSON.stringify(
    JSON.parse(text, (name, value: unknown) => {
      const chance = name ? random() : 1;
      if (chance < 0.02) return undefined;
      return chance < 0.04 ? null : value;
    }),
  );
}

function damageBy(way: string | null, seed: string | null) {
  if (way) return WAYS[way];
  return seed ? (text: string) => withGaps(text, Number(seed)) : undefined;
}

/** Damages the answer, as an unreliable server or network would. The request has still been carried out. */
export async function damageResponse(answer: Response, way: string | null, seed: string | null) {
  const damage = damageBy(way, seed);
  if (!damage || !answer.ok || !answer.headers.get('Content-Type')?.includes('json')) return answer;
  const { status, headers } = answer;
  const text = await answer.text();
  return new Response(text && damage(text), { status, headers });
}
