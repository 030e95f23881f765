import { execFile } from 'node:child_process';
import { readdirSync, readFileSync } from 'node:fs';
import { relative, resolve } from 'node:path';
import { promisify } from 'node:util';
import { expect, it } from 'vitest';
import { targetOf } from './directions.cjs';
import reasons from './unused.json' with { type: 'json' };

const root = resolve(import.meta.dirname, '../..');

interface Found {
  file: string;
  /** Missing where the whole file is unused. */
  name?: string;
}
type Names = readonly { name: string }[];
type Issue = { file: string } & Partial<
  Record<'files' | 'exports' | 'types' | 'dependencies' | 'devDependencies', Names>
>;

async function knip(...args: string[]) {
  const bin = resolve(root, 'node_modules/knip/bin/knip.js');
  const options = ['--directory', root, '--reporter', 'json', '--no-exit-code', ...args];
  const { stdout } = await promisify(execFile)(process.execPath, [bin, ...options], { maxBuffer: 1e8 });
  return (JSON.parse(stdout) as { issues: readonly Issue[] }).issues;
}

/** A test is user enough for a name of a file, but not for the whole file. */
async function findByImports(): Promise<Found[]> {
  const issues = await Promise.all([
    knip('--production', '--include', 'files'),
    knip('--include', 'exports,types,dependencies'),
  ]);
  return issues
    .flat()
    .flatMap(({ file, files = [], ...named }) => [
      ...files.map(() => ({ file })),
      ...(['exports', 'types', 'dependencies', 'devDependencies'] as const).flatMap((kind) =>
        (named[kind] ?? []).map(({ name }) => ({ file, name })),
      ),
    ]);
}

const slices = import.meta.glob<{ default?: object; reducer?: unknown }>('/App/store/**/*{s,S}lice.ts', {
  eager: true,
});

/** Creators hang on one table for each slice, so that no tool sees which of them are never called. */
function findCreators(): Found[] {
  const called = new Set<string>();
  for (const name of readdirSync(resolve(root, 'App'), { encoding: 'utf8', recursive: true })) {
    if (!/^(?!.*\.test\.).*\.tsx?$/.test(name)) continue;
    const file = resolve(root, 'App', name);
    const source = readFileSync(file, 'utf8');
    for (const [, table = '', from = ''] of source.matchAll(/^import (\w+)\b[^;]*? from '([^']+lice)';/gm)) {
      const slice = `App/${targetOf(file, from)}.ts`;
      const uses = source.matchAll(new RegExp(`(?<!typeof )\\b${table}\\s*\\.(\\w+)`, 'g'));
      const taken = source.matchAll(new RegExp(`const \\{([^}]*)\\} = ${table};`, 'g'));
      for (const [, names = ''] of [...uses, ...taken])
        for (const creator of names.match(/\w+/g) ?? []) called.add(`${slice} ${creator}`);
    }
  }
  return Object.entries(slices).flatMap(([path, { default: creators, reducer }]) => {
    const file = relative('/', path);
    const names = creators && reducer ? Object.keys(creators).filter((name) => name !== 'memberLeft') : [];
    return names.filter((name) => !called.has(`${file} ${name}`)).map((name) => ({ file, name }));
  });
}

/** "folder/", "folder/file.ts" and "folder/file.ts: name otherName" */
const entries = Object.values(reasons)
  .flat()
  .flatMap((line): Found[] => {
    const [file = '', names] = line.split(': ');
    return names ? names.split(' ').map((name) => ({ file, name })) : [{ file }];
  });
const covers = ({ file, name }: Found, found: Found) =>
  (file.endsWith('/') ? found.file.startsWith(file) : found.file === file) && (!name || name === found.name);
const show = ({ file, name }: Found) => (name ? `${file}: ${name}` : file);

it('finds what has no user, and only that, in unused.json', async () => {
  const unused = [...(await findByImports()), ...findCreators()];
  const unlisted = unused.filter((found) => !entries.some((entry) => covers(entry, found)));
  const past = entries.filter((entry) => !unused.some((found) => covers(entry, found)));
  expect({
    'has no user': unlisted.map(show),
    'has one by now, and goes from the list': past.map(show),
  }).toEqual({ 'has no user': [], 'has one by now, and goes from the list': [] });
});
