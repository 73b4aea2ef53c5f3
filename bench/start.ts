import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { homeIds } from '@/features/home/testIds';
import { median } from './median';
import { APP, EMPTY_APP, type Stage, withStage } from './page';

const RUNS = 9;

/** What the start must stay below as features come. The ratio holds on a machine without other work. */
export const START_LIMITS = { startScriptKB: 1350, startRatio: 2.7 };

/** Opens the page and waits until the element can be touched, nothing lies over it and no screen is on its way. */
async function open(page: Page, testId: string): Promise<{ ms: number; scriptBytes: number }> {
  await page.goto('/', { waitUntil: 'commit' });
  const ready = await page.waitForFunction((id) => {
    const element = document.querySelector(`[data-testid="${id}"]`);
    const box = element?.getBoundingClientRect();
    const top = box && document.elementFromPoint(box.x + box.width / 2, box.y + box.height / 2);
    if (!top || !element?.contains(top) || document.querySelector('[role="progressbar"]')) return;
    const scripts = performance.getEntriesByType('resource').filter(({ name }) => name.includes('/_expo/'));
    const scriptBytes = scripts.reduce((sum, script) => sum + (script as PerformanceResourceTiming).decodedBodySize, 0);
    return { ms: performance.now(), scriptBytes };
  }, testId);
  const measured = await ready.jsonValue();
  if (!measured) throw new Error(`${testId} did not appear`);
  return measured;
}

export const startFigures = () =>
  withStage(APP, (app) =>
    withStage(EMPTY_APP, async (empty) => {
      const times: number[] = [];
      const emptyTimes: number[] = [];
      const homeTimes: number[] = [];
      let scriptBytes = 0;
      const run = async (stage: Stage, testId: string) => stage.withPage((page) => open(page, testId));
      for (let n = 0; n < RUNS; n += 1) {
        const start = await run(app, navigationIds.tab('ZORVIK'));
        times.push(start.ms);
        scriptBytes = start.scriptBytes;
        emptyTimes.push((await run(empty, 'ready')).ms);
        homeTimes.push((await run(app, homeIds.search)).ms);
      }
      return {
        // Script loaded, unpacked, until the first tab can be used.
        startScriptKB: scriptBytes / 1000,
        // Median time from opening the page until then, with nothing stored.
        startMs: median(times),
        // The same, as a multiple of what an app with a single text takes on this machine.
        startRatio: median(times) / median(emptyTimes),
        // Median time until the home page can be used, with all that has loaded behind the first frame.
        homeMs: median(homeTimes),
      };
    }),
  );
