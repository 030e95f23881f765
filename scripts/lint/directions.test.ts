/*
 * Runs the real linter with the project's own configuration on the sample app, and compares its
 * JSON report with a fixed list of files and rules. Whoever adds a rule or a sample file has to
 * extend that list.
 */
import { execFileSync } from 'node:child_process';
import { resolve } from 'node:path';
import { expect, it } from 'vitest';

/** The sample app in breach/ breaks each rule at least once, through the import alias as well as by relative paths. */
it('reports every violation in the sample app', () => {
  const root = resolve(import.meta.dirname, '../..');
  const lint = () =>
    execFileSync(
      process.execPath,
      [
        resolve(root, 'node_modules/oxlint/bin/oxlint'),
        '-c',
        resolve(root, '.oxlintrc.json'),
        '--no-ignore',
        '-f',
        'json',
        '.',
      ],
      { cwd: resolve(import.meta.dirname, 'breach'), encoding: 'utf8' },
    );
  let output = '';
  // The linter exits with an error code when it finds violations, so `execFileSync` throws, and
  // the report is in the error's `stdout`. The refusal is therefore the expected outcome.
  try {
    lint();
  } catch (refusal) {
    output = (refusal as { stdout: string }).stdout;
  }
  const { diagnostics } = JSON.parse(output) as { diagnostics: { filename: string; code: string }[] };
  // Repeated entries count: late.ts is expected three times, once for each `hurry` function, so a
  // fourth report, for `look`, would fail. The expected lines must be in sorted order.
  expect(diagnostics.map(({ filename, code }) => `${filename} ${code}`).toSorted()).toEqual([
    'App/pages/one/One.ts house(directions)',
    ...Array<string>(3).fill('App/pages/three/late.ts answers(late)'),
    ...Array<string>(5).fill('App/pages/two/look.tsx looks(named)'),
    'App/store/one/first.ts import(no-cycle)',
    'App/store/two/second.ts import(no-cycle)',
    'App/utils/device.ts house(directions)',
    'App/utils/upwards.ts house(directions)',
  ]);
});
