import { readdirSync, readFileSync } from 'node:fs';
import { resolve } from 'node:path';
import { expect, it } from 'vitest';
import { isLeaf, placeOf, targetOf } from './directions.cjs';

const root = resolve(import.meta.dirname, '../..');
const IMPORT = /^(?:import|export) (?!type\b)[^;]*?from '([^']+)'/gm;

/** Which folder of a room needs which others: "cart" of "store/cart/slice". Files of the room itself stand in none. */
function needsIn(room: string) {
  const folderOf = (place = '') => (place.startsWith(`${room}/`) ? place.split('/').slice(1, -1)[0] : undefined);
  const needs = new Map<string, Set<string>>();
  for (const name of readdirSync(resolve(root, 'App', room), { encoding: 'utf8', recursive: true })) {
    const file = resolve(root, 'App', room, name);
    const place = placeOf(file) ?? '';
    const folder = folderOf(place);
    if (!folder || !/^(?!.*\.test\.).*\.tsx?$/.test(name) || isLeaf(place)) continue;
    const targets = [...readFileSync(file, 'utf8').matchAll(IMPORT)].map(([, source = '']) => targetOf(file, source));
    const others = targets.filter((target) => target && !isLeaf(target)).map(folderOf);
    for (const other of others)
      if (other && other !== folder) needs.set(folder, (needs.get(folder) ?? new Set()).add(other));
  }
  return needs;
}

/** What is left when every folder that needs no other one is taken away, again and again. */
function circleOf(needs: ReturnType<typeof needsIn>) {
  const left = new Map(needs);
  for (let before = -1; before !== left.size;) {
    before = left.size;
    for (const [folder, others] of left) if (![...others].some((other) => left.has(other))) left.delete(folder);
  }
  return Object.fromEntries([...left].map(([folder, others]) => [folder, [...others].filter((one) => left.has(one))]));
}

it.each(['store', 'components'])('the folders of App/%s need each other in no circle', (room) => {
  const needs = needsIn(room);
  expect(needs.size).toBeGreaterThan(5);
  expect(circleOf(needs)).toEqual({});
});
