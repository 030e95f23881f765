/*
 * Searches for unused code in three ways and compares the result with unused.json in both
 * directions. `findLostFiles` follows the imports from the entry points, `findByImports` has Knip
 * look for unused exports, types and dependencies, and `findCreators` looks in the source text for
 * uses of each slice's action creators. All results take the form `file` or `file: name`, to which
 * the lines of the JSON file are expanded as well.
 */
import { execFile } from 'node:child_process';
import { readdirSync, readFileSync } from 'node:fs';
import { relative, resolve } from 'node:path';
import { promisify } from 'node:util';
import { expect, it } from 'vitest';
import { placeOf, targetOf } from './directions.cjs';
import reasons from './unused.json' with { type: 'json' };

const root = resolve(import.meta.dirname, '../..');

interface Found {
  file: string;
  name: string;
}
type Names = readonly { name: string }[];
type Issue = { file: string } & Partial<Record<'exports' | 'types' | 'dependencies' | 'devDependencies', Names>>;

/** All sources except tests, type declarations and the linter's sample app. */
const sources = ['App', 'native', 'sandbox', 'scripts'].flatMap((room) =>
  readdirSync(resolve(root, room), { encoding: 'utf8', recursive: true })
    .filter((name) => /^(?!.*(\.test|\.d|breach\/.*)\.).*\.[cm]?[jt]sx?$/.test(name))
    .map((name) => ({ file: `${room}/${name}`, text: readFileSync(resolve(root, room, name), 'utf8') })),
);

/**
 * Files of the app that no entry point imports, directly or indirectly. A test counts as a user of an exported name,
 * but not of a whole file.
 */
function findLostFiles() {
  // Several files can share a place: `x.web.ts` and `x.native.ts` are both found under `x`, so an
  // import of `x` reaches both. Files outside App have no place. They count as reached from the
  // start, and so does what they import.
  const inPlace = new Map<string | undefined, typeof sources>();
  const reached = new Set<(typeof sources)[number]>();
  for (const source of sources) {
    const place = placeOf(resolve(root, source.file));
    if (place) inPlace.set(place, [...(inPlace.get(place) ?? []), source]);
    // Platform-specific files are imported by the name without their suffix.
    if (!place || /^App\/index\.ts$|\.(web|native)\./.test(source.file)) reached.add(source);
  }
  // A `for...of` loop also visits what is added to the set meanwhile, so this follows imports of
  // imports to the end. A set holds each file once, so import cycles don't keep it going.
  for (const { file, text } of reached)
    for (const [, from = ''] of text.matchAll(/\b(?:from|import|require)[\s(]*'([^']+)'/g))
      for (const next of inPlace.get(targetOf(resolve(root, file), from)) ?? []) reached.add(next);
  return sources.filter((source) => !reached.has(source)).map(({ file }) => file);
}

async function findByImports(): Promise<Found[]> {
  const bin = resolve(root, 'node_modules/knip/bin/knip.js');
  const options = [
    '--directory',
    root,
    '--reporter',
    'json',
    '--no-exit-code',
    '--include',
    'exports,types,dependencies',
    '--cache',
    '--cache-location',
    resolve(root, '.vite/knip'),
  ];
  // With `--no-exit-code`, findings don't make this reject. The larger `maxBuffer` is for long
  // reports, as Node stops a process whose output exceeds the limit.
  const { stdout } = await promisify(execFile)(process.execPath, [bin, ...options], { maxBuffer: 1e8 });
  // One entry for each name: a file with two unused exports and one unused type gives three.
  return (JSON.parse(stdout) as { issues: readonly Issue[] }).issues.flatMap(({ file, ...named }) =>
    (['exports', 'types', 'dependencies', 'devDependencies'] as const).flatMap((kind) =>
      (named[kind] ?? []).map(({ name }) => ({ file, name })),
    ),
  );
}

/**
 * Loads the slices themselves, because the names of their creators are read from the objects, not
 * from the text. Both `slice.ts` and names such as `cartSlice.ts` match.
 */
const slices = import.meta.glob<{ default?: object; reducer?: unknown }>('/App/store/**/*{s,S}lice.ts', {
  eager: true,
});

/** Action creators are properties of one object per slice, so no tool sees which of them are never called. */
function findCreators(): Found[] {
  const called = new Set<string>();
  for (const { file, text } of sources) {
    for (const [, table = '', from = ''] of text.matchAll(/^import (\w+)\b[^;]*? from '([^']+lice)';/gm)) {
      // Must be written exactly like `file` below. An import from `@/store/cart/slice` gives
      // `App/store/cart/slice.ts` in whichever file it is.
      const slice = `App/${targetOf(resolve(root, file), from)}.ts`;
      // Counts `CartActions.save` as a use, but not `typeof CartActions.save`, which calls
      // nothing.
      const uses = text.matchAll(new RegExp(`(?<!typeof )\\b${table}\\s*\\.(\\w+)`, 'g'));
      // Also counts `const { save } = CartActions;`. Of a renamed one, as in `{ save: keep }`,
      // both words are counted.
      const taken = text.matchAll(new RegExp(`const \\{([^}]*)\\} = ${table};`, 'g'));
      for (const [, names = ''] of [...uses, ...taken])
        for (const creator of names.match(/\w+/g) ?? []) called.add(`${slice} ${creator}`);
    }
  }
  return Object.entries(slices).flatMap(([path, { default: creators, reducer }]) => {
    const file = relative('/', path);
    // Modules without both a default export and a `reducer` have no creators to check.
    // `memberLeft` is exempt, so it is not reported even if no text matches it.
    const names = creators && reducer ? Object.keys(creators).filter((name) => name !== 'memberLeft') : [];
    return names.filter((name) => !called.has(`${file} ${name}`)).map((name) => ({ file, name }));
  });
}

/** The lines are "folder/file.ts" or "folder/file.ts: name otherName". */
const listed = Object.values(reasons)
  .flat()
  .flatMap((line) => {
    // `App/a.ts: one two` becomes `App/a.ts: one` and `App/a.ts: two`, so each name is compared by
    // itself. A line without names stands for the whole file.
    const [file = '', names] = line.split(': ');
    return names ? names.split(' ').map((name) => `${file}: ${name}`) : [file];
  });

it('lists all unused code in unused.json, and nothing else', { timeout: 300_000 }, async () => {
  const lost = findLostFiles();
  // Names in a lost file are dropped, because the file is already reported as a whole.
  const names = [...(await findByImports()), ...findCreators()].filter(({ file }) => !lost.includes(file));
  const unused = [...lost, ...names.map(({ file, name }) => `${file}: ${name}`)];
  // Both differences are in one object, so that a failure shows them together.
  expect({
    'unused, and not listed: use it, or remove it': unused.filter((one) => !listed.includes(one)),
    'listed, but used by now: remove it from the list': listed.filter((one) => !unused.includes(one)),
  }).toEqual({
    'unused, and not listed: use it, or remove it': [],
    'listed, but used by now: remove it from the list': [],
  });
});
