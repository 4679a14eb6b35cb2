// Types, lint, unit tests, service tests and journeys; ends with the line "N passed, N failed".
import { existsSync, mkdtempSync, readdirSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { ensureBrowser, installPackages, root, run, runQuietly } from './prepare.mjs';

installPackages();
process.env.CHROME_BIN = ensureBrowser();
const { buildClient } = await import('./build-client.mjs');

const reports = mkdtempSync(join(tmpdir(), 'talvora-test-'));
const total = { passed: 0, failed: 0 };

function heading(text) {
  console.log(`\n== ${text}`);
}

/** Checks without tests of their own count as one each. They need one processor each, so they go beside the rest. */
function checks(commands) {
  return Promise.all(
    Object.entries(commands).map(async ([name, command]) => {
      const { status, output } = await runQuietly('npx', command);
      heading(name);
      process.stdout.write(output);
      if (status) total.failed++;
      else total.passed++;
    }),
  );
}

/** A runner that ends badly counts as a failure even when its report names none. */
function suite(name, command, args, readReport) {
  heading(name);
  const status = run(command, args);
  let counts = { passed: 0, failed: 0 };
  try {
    counts = readReport();
  } catch {
    console.error(`${name}: no report was written`);
  }
  total.passed += counts.passed;
  total.failed += counts.failed || (status || counts.passed === 0 ? 1 : 0);
}

/** Node 20's test runner takes no patterns, so the files are found here. */
const testFiles = ['local-service', 'desktop', 'tools'].flatMap((folder) =>
  existsSync(join(root, folder))
    ? readdirSync(join(root, folder), { recursive: true })
        .filter((file) => /\.test\.(ts|mjs)$/.test(file))
        .map((file) => join(folder, file))
    : [],
);

const readJson = (file) => JSON.parse(readFileSync(join(reports, file), 'utf8'));

await buildClient();
const checked = checks({
  types: ['tsc', '-p', 'tsconfig.node.json'],
  lint: ['eslint', '--max-warnings', '0', '.'],
  format: ['prettier', '--check', '--log-level', 'warn', '.'],
});

suite(
  'unit tests',
  'npx',
  ['ng', 'test', '--progress=false', '--reporters=default', `--reporters=json`, `--output-file=${join(reports, 'unit.json')}`],
  () => {
    const report = readJson('unit.json');
    return { passed: report.numPassedTests, failed: report.numFailedTests };
  },
);

await checked;

suite(
  'service tests',
  'node',
  [
    '--import',
    'tsx',
    '--test',
    '--test-reporter=spec',
    '--test-reporter-destination=stdout',
    '--test-reporter=tap',
    `--test-reporter-destination=${join(reports, 'service.tap')}`,
    ...testFiles,
  ],
  () => {
    const tap = readFileSync(join(reports, 'service.tap'), 'utf8');
    const count = (name) => Number(new RegExp(`^# ${name} (\\d+)$`, 'm').exec(tap)?.[1] ?? 0);
    return { passed: count('pass'), failed: count('fail') };
  },
);

process.env.PLAYWRIGHT_JSON_OUTPUT_NAME = join(reports, 'journeys.json');
suite('journeys', 'npx', ['playwright', 'test', '--reporter=list,json'], () => {
  const { stats } = readJson('journeys.json');
  return { passed: stats.expected, failed: stats.unexpected + stats.flaky };
});

rmSync(reports, { recursive: true, force: true });
console.log(`\n${total.passed} passed, ${total.failed} failed`);
process.exit(total.failed ? 1 : 0);
