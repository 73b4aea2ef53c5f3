import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { homeIds } from '@/features/home/testIds';
import { median } from './median';
import { APP, EMPTY_APP, type Stage, withStage } from './page';

const RUNS = 9;

/** Limits of the start's figures, which must hold as features come. The ratio holds on a machine without other work. */
export const START_LIMITS = { startScriptKB: 1350, startRatio: 3, homeSlowMs: 3300 };

/** A network of 1.6 Mbit/s with a delay of 150 ms: what many phones have on the road. */
const SLOW_NETWORK = { offline: false, latency: 150, downloadThroughput: 200_000, uploadThroughput: 94_000 };

interface Opened {
  ms: number;
  scriptBytes: number;
}

/**
 * Opens the page and waits until the element can be touched and nothing lies over it. With `whole`, it also waits until
 * no part of the page is loading any more.
 */
async function open(page: Page, testId: string, whole = true): Promise<Opened> {
  await page.goto('/', { waitUntil: 'commit' });
  const ready = await page.waitForFunction(
    ([id, isWhole]) => {
      const element = document.querySelector(`[data-testid="${id}"]`);
      const box = element?.getBoundingClientRect();
      const top = box && document.elementFromPoint(box.x + box.width / 2, box.y + box.height / 2);
      if (!top || !element?.contains(top) || (isWhole && document.querySelector('[role="progressbar"]'))) return;
      const entries = performance.getEntriesByType('resource') as PerformanceResourceTiming[];
      // Scripts of the home page don't count: the first frame doesn't wait for them.
      const scripts = entries.filter(
        ({ name, initiatorType }) => name.includes('/_expo/') && initiatorType === 'script',
      );
      return { ms: performance.now(), scriptBytes: scripts.reduce((sum, script) => sum + script.decodedBodySize, 0) };
    },
    [testId, whole] as const,
  );
  const measured = await ready.jsonValue();
  if (!measured) throw new Error(`${testId} did not appear`);
  return measured;
}

async function openSlowly(page: Page): Promise<Opened> {
  const devtools = await page.context().newCDPSession(page);
  await devtools.send('Network.enable');
  await devtools.send('Network.emulateNetworkConditions', SLOW_NETWORK);
  return open(page, homeIds.search, false);
}

export const startFigures = () =>
  withStage(APP, (app) =>
    withStage(EMPTY_APP, async (empty) => {
      const times: number[] = [];
      const emptyTimes: number[] = [];
      const homeTimes: number[] = [];
      const slowTimes: number[] = [];
      let scriptBytes = 0;
      const run = async (stage: Stage, testId: string) => stage.withPage((page) => open(page, testId));
      for (let n = 0; n < RUNS; n += 1) {
        const start = await run(app, navigationIds.tab('ZORVIK'));
        times.push(start.ms);
        scriptBytes = start.scriptBytes;
        emptyTimes.push((await run(empty, 'ready')).ms);
        homeTimes.push((await run(app, homeIds.search)).ms);
      }
      // Slow starts are measured apart from the others: a processor that has waited for a slow network takes longer for
      // the next start.
      for (let n = 0; n < RUNS; n += 1) slowTimes.push((await app.withPage(openSlowly)).ms);
      return {
        // Size of the scripts, unpacked, that load until the first tab can be used.
        startScriptKB: scriptBytes / 1000,
        // Median time from opening the page until the first tab can be used, with nothing stored.
        startMs: median(times),
        // Median start time, as a multiple of the start time of an app with a single text on this machine.
        startRatio: median(times) / median(emptyTimes),
        // Median time until the home page can be used, with all that has loaded behind the first frame.
        homeMs: median(homeTimes),
        // Median time until the home page shows, over a slow network.
        homeSlowMs: median(slowTimes),
      };
    }),
  );
