/*
 * Checks that the folders within each room of App don't import each other in a circle. `needsIn`
 * reads a room's sources and maps each folder to the others that it imports, and `circleOf`
 * reduces this map until only folders that are stuck in a cycle, or lead to one, are left. Paths
 * and leaves are worked out by directions.cjs, so this test and the lint rule agree on them.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { resolve } from 'node:path';
import { expect, it } from 'vitest';
import { isLeaf, placeOf, targetOf } from './directions.cjs';

const app = resolve(import.meta.dirname, '../../App');
/**
 * Leaves out type-only imports, which don't exist at run time. `[^;]*?` lets an import span
 * several lines, but stops at a semicolon, so that a match can't run on into the next statement.
 * `import './x'` and `import('./x')` don't match.
 */
const IMPORT = /^(?:import|export) (?!type\b)[^;]*?from '([^']+)'/gm;
const rooms = readdirSync(app, { withFileTypes: true }).flatMap((entry) => (entry.isDirectory() ? entry.name : []));

/**
 * Which folders of a room import which others. In "store/cart/slice" the folder is "cart". A file directly in the room
 * counts as a folder.
 */
function needsIn(room: string) {
  // Undefined for places in other rooms, so those imports drop out below.
  const folderOf = (place = '') => (place.startsWith(`${room}/`) ? place.split('/')[1] : undefined);
  const needs = new Map<string, Set<string>>();
  for (const name of readdirSync(resolve(app, room), { encoding: 'utf8', recursive: true })) {
    const file = resolve(app, room, name);
    const place = placeOf(file) ?? '';
    const folder = folderOf(place);
    // Leaves are skipped here as importers and below as targets, because they may be imported from
    // anywhere.
    if (!folder || !/^(?!.*\.test\.).*\.tsx?$/.test(name) || isLeaf(place)) continue;
    const targets = [...readFileSync(file, 'utf8').matchAll(IMPORT)].map(([, source = '']) => targetOf(file, source));
    const others = targets.filter((target) => target && !isLeaf(target)).map(folderOf);
    for (const other of others)
      if (other && other !== folder) needs.set(folder, (needs.get(folder) ?? new Set()).add(other));
  }
  return needs;
}

/** Repeatedly removes every folder that needs no other one; what is left is a cycle. */
function circleOf(needs: ReturnType<typeof needsIn>) {
  const left = new Map(needs);
  // Ends after a round that removes nothing. If a needs b, and b needs c, the first round removes
  // b, because c has no entry, and the second removes a.
  for (let before = -1; before !== left.size;) {
    before = left.size;
    for (const [folder, others] of left) if (![...others].some((other) => left.has(other))) left.delete(folder);
  }
  return Object.fromEntries([...left].map(([folder, others]) => [folder, [...others].filter((one) => left.has(one))]));
}

it.each(rooms)('has no import cycle between the folders of App/%s', (room) =>
  expect(circleOf(needsIn(room))).toEqual({}),
);

// Shows that the test above can fail. It relies on `payment` really importing `cart`, and adds
// only the way back.
it('finds an import cycle', () => {
  const needs = needsIn('store');
  expect(needs.get('payment')).toContain('cart');
  expect(circleOf(needs.set('cart', new Set(['payment'])))).toMatchObject({ cart: ['payment'] });
});
