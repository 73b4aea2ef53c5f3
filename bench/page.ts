import { chromium, type Page } from '@playwright/test';
import { launchOptions, phone } from '../e2e/browser';
import { type Sandbox, startSandbox } from '../sandbox/server';

/** Folders of the exports that `npm run bench` makes: the app's test build, and an app that shows one text. */
export const APP = process.env.BENCH_APP;
export const EMPTY_APP = process.env.BENCH_EMPTY_APP;

export interface Stage {
  readonly sandbox: Sandbox;
  /** A page in a browser that has nothing stored; it closes by itself. */
  withPage<T>(work: (page: Page) => Promise<T>): Promise<T>;
}

/** Runs a measurement in the browser against an exchange of its own, which serves the exported app. */
export async function withStage<T>(
  appDir: string | undefined,
  measure: (stage: Stage) => Promise<T>,
  options?: { pairs: number },
): Promise<T> {
  const sandbox = await startSandbox({ appDir, quiet: true, ...options });
  const browser = await chromium.launch(launchOptions);
  const withPage: Stage['withPage'] = async (work) => {
    const context = await browser.newContext({ ...phone, baseURL: sandbox.url });
    try {
      return await work(await context.newPage());
    } finally {
      await context.close();
    }
  };
  try {
    return await measure({ sandbox, withPage });
  } finally {
    await browser.close();
    await sandbox.close();
  }
}
