// Every check, the quick ones side by side. The last line counts them all: a check without tests of its own is one.
import { mkdtemp, readFile, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { runScript } from './lib/fail.mjs';
import { endTogether, runNode } from './lib/processes.mjs';

/**
 * A test file that crashes while loading reports no failed tests, so such suites are added: 2
 * failed tests and 1 crashed suite make 3.
 */
const countUnits = ({ numPassedTests, numFailedTests, numRuntimeErrorTestSuites }) => ({
  passed: numPassedTests,
  failed: numFailedTests + numRuntimeErrorTestSuites,
});
/**
 * Flaky and skipped tests are in neither number.
 */
const countRoads = ({ stats }) => ({ passed: stats.expected, failed: stats.unexpected });

runScript(async () => {
  endTogether();
  const reports = await mkdtemp(join(tmpdir(), 'check-'));
  const unitReport = join(reports, 'unit.json');
  const roadReport = join(reports, 'e2e.json');
  const sum = { passed: 0, failed: 0 };

  // Runs an npm script through `npm_execpath`, which npm sets, so this script must itself be
  // started by npm. A failing check is added to `sum` and doesn't throw, so the others go on.
  async function check(name, { args = [], report, count, ...options } = {}) {
    const start = Date.now();
    const { code, output } = await runNode([process.env.npm_execpath, 'run', '--silent', name, '--', ...args], options);
    // A missing or unreadable report gives undefined, and the check then counts as one.
    const counted = report && (await readFile(report, 'utf8').then(JSON.parse, () => undefined));
    const { passed, failed } = counted ? count(counted) : { passed: code === 0 ? 1 : 0, failed: 0 };
    sum.passed += passed;
    // A nonzero exit counts as at least one failure: 0 reported become 1, 3 stay 3.
    sum.failed += code === 0 ? failed : Math.max(failed, 1);
    if (code !== 0) console.log(output.trimEnd());
    console.log(`${code === 0 ? '✓' : '✗'} ${name}, ${((Date.now() - start) / 1000).toFixed(0)} s`);
  }

  try {
    await Promise.all([
      ...['types', 'lint', 'rules'].map((name) => check(name, { quiet: true })),
      check('unit', {
        quiet: true,
        args: ['--json', '--outputFile', unitReport],
        report: unitReport,
        count: countUnits,
      }),
    ]);
    // Without `quiet`, its output appears as it runs.
    await check('e2e', { env: { E2E_REPORT: roadReport }, report: roadReport, count: countRoads });
  } finally {
    await rm(reports, { recursive: true });
  }
  console.log(`\n${sum.passed} passed, ${sum.failed} failed`);
  process.exitCode = sum.failed > 0 ? 1 : 0;
});
