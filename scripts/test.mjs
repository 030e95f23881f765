// npm test: all checks, even in a fresh clone. npm run verify: those that need no browser.
import { spawn } from 'node:child_process';
import { existsSync, mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { env, prepare } from './prepare.mjs';

prepare();

const reports = mkdtempSync(join(tmpdir(), 'larchmart-'));
const totals = { passed: 0, failed: 0 };
const colours = process.stdout.isTTY ? { FORCE_COLOR: '1' } : {};

/** Runs a Node script and resolves with its output, which is also shown immediately if `live`. */
const run = (script, args, { live = false, extra = {} } = {}) =>
  new Promise((resolve) => {
    const child = spawn(process.execPath, [script, ...args], {
      env: { ...env, ...colours, ...extra },
      stdio: ['inherit', 'pipe', 'pipe'],
    });
    let output = '';
    for (const stream of [child.stdout, child.stderr])
      stream.setEncoding('utf8').on('data', (text) => {
        output += text;
        if (live) process.stdout.write(text);
      });
    child.on('close', (code) => resolve({ ok: code === 0, output }));
  });

async function runCheck(name, script, ...args) {
  const { ok, output } = await run(script, args);
  console.log(ok ? `✓ ${name}` : `✗ ${name}\n${output}`);
  totals[ok ? 'passed' : 'failed'] += 1;
  return ok;
}

/** Adds up a test runner's report. A run that fails outside its tests counts as a failure too. */
function countResults(ok, file, read) {
  const { passed, failed } = existsSync(file) ? read(JSON.parse(readFileSync(file, 'utf8'))) : { passed: 0, failed: 0 };
  totals.passed += passed;
  totals.failed += ok ? failed : Math.max(1, failed);
}

const unit = join(reports, 'unit.json');
const unitTests = ['run', '--reporter=default', '--reporter=json', `--outputFile.json=${unit}`];
const [units, isBuilt] = await Promise.all([
  run('node_modules/vitest/vitest.mjs', unitTests, { live: true }),
  // The journeys need the builds. These run in parallel, because no step keeps all processors busy alone.
  !process.argv.includes('--quick') && runCheck('builds', 'scripts/build.mjs'),
  runCheck('types', 'node_modules/typescript/bin/tsc', '--noEmit'),
  runCheck('lint and import directions', 'node_modules/oxlint/bin/oxlint'),
  runCheck('format (npm run format mends it)', 'node_modules/oxfmt/bin/oxfmt', '--check'),
]);
countResults(units.ok, unit, ({ numPassedTests, numFailedTests }) => ({
  passed: numPassedTests,
  failed: numFailedTests,
}));

if (isBuilt) {
  const journeys = join(reports, 'journeys.json');
  const result = await run('node_modules/@playwright/test/cli.js', ['test', '--reporter=list,json'], {
    live: true,
    extra: { PLAYWRIGHT_JSON_OUTPUT_FILE: journeys },
  });
  countResults(result.ok, journeys, ({ stats }) => ({
    passed: stats.expected + stats.flaky,
    failed: stats.unexpected,
  }));
  // Repeated at the end, because hundreds of lines follow the first output, and a truncated log keeps its end.
  if (!units.ok) console.log(`\nFrom the tests before the journeys:\n${units.output.slice(-5000)}`);
}

rmSync(reports, { recursive: true });
console.log(`\n${totals.passed} passed, ${totals.failed} failed`);
process.exitCode = totals.failed ? 1 : 0;
