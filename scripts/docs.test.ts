/*
 * Reads the project's Markdown pages and compares the paths in them with the disk. One test finds
 * mentions of missing files, the other finds decisions that the index leaves out. Both use
 * `filesIn`, whose paths are relative to the project's root, so the tests have to run from there.
 */
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { expect, it } from 'vitest';

const pagesIn = (folder: string) =>
  readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter((file) => file.endsWith('.md'))
    .map((file) => join(folder, file));
const INDEX = 'docs/decisions/README.md';
const pages = ['README.md', ...pagesIn('docs'), ...pagesIn('sandbox')];

/** Files that a page links to, or names by their path in the project. */
function filesIn(page: string) {
  // Diagrams break long paths after a slash.
  const text = readFileSync(page, 'utf8').replaceAll('/<br/>', '/');
  // Skips web addresses and cuts off anchors: in `docs/a.md`, `](../README.md#setup)` gives
  // `README.md`. A link to an anchor alone doesn't match.
  const linked = [...text.matchAll(/\]\((?!https?:)([^)#]+)/g)].map(([, link = '']) => join(dirname(page), link));
  const named = [...text.matchAll(/(?:`|<br\/>)((?:App|sandbox|scripts|e2e|tests|docs)\/[\w./-]+)(?:`|$)/gm)].map(
    ([, path = '']) => path,
  );
  return [...linked, ...named];
}

it('mentions only files that exist', () => {
  expect(pages.flatMap((page) => filesIn(page).filter((file) => !existsSync(file)))).toEqual([]);
});

it('lists every decision in the index', () => {
  const decisions = pagesIn('docs/decisions').filter((page) => page !== INDEX);
  // Compares lists, not sets: a decision that the index mentions twice fails, as does any other
  // file there.
  expect(filesIn(INDEX).toSorted()).toEqual(decisions.toSorted());
});
