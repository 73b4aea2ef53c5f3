import { defineConfig } from '@playwright/test';
import { launchOptions, phone } from './browser';

export default defineConfig({
  testDir: '.',
  fullyParallel: true,
  forbidOnly: Boolean(process.env.CI),
  timeout: 30_000,
  expect: { timeout: 10_000 },
  reporter: process.env.E2E_REPORT ? [['list'], ['json', { outputFile: process.env.E2E_REPORT }]] : 'list',
  use: { ...phone, launchOptions, screenshot: 'only-on-failure', trace: 'retain-on-failure' },
});
