import { devices, type LaunchOptions, type PlaywrightTestOptions } from '@playwright/test';

/** `npm run e2e` and `npm run bench` name the browser that came with the packages; without it, the installed Chrome. */
export const launchOptions: LaunchOptions = process.env.CHROMIUM
  ? { executablePath: process.env.CHROMIUM }
  : { channel: 'chrome' };

export const phone: Partial<PlaywrightTestOptions> = {
  ...devices['Pixel 7'],
  viewport: { width: 390, height: 844 },
  deviceScaleFactor: 2,
};
