import { defineConfig } from '@playwright/test';
import { launchOptions, phone } from './browser';

export default defineConfig({
  testDir: '.',
  fullyParallel: true,
  forbidOnly: Boolean(process.env.CI),
  // A test waits more than it works: half of the cores, the usual share, would stand idle.
  workers: '75%',
  // Generous, for machines that do other work too: a test waits for states, so a good one never needs them.
  timeout: 180_000,
  expect: { timeout: 30_000 },
  reporter: process.env.E2E_REPORT ? [['list'], ['json', { outputFile: process.env.E2E_REPORT }]] : 'list',
  // Traces double the time: `npm run e2e -- --trace on` makes them when one is needed.
  use: {
    ...phone,
    // A page lives for seconds: to optimise its code takes longer than it saves.
    launchOptions: { ...launchOptions, args: ['--js-flags=--no-opt --no-maglev'] },
    actionTimeout: 30_000,
    screenshot: 'only-on-failure',
    // Without movement, a closed part is gone at once: on its way out it would be found beside what comes next.
    contextOptions: { reducedMotion: 'reduce' },
  },
});
