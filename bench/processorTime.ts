import type { Page } from '@playwright/test';

/** Kind of time that the browser counts: script alone, or all work of the page's thread, such as layout and drawing. */
type Counted = 'ScriptDuration' | 'TaskDuration';

/**
 * Measures how many milliseconds of the page's thread some work takes, with what follows from it in the moment after.
 */
export async function processorTimer(
  page: Page,
  counted: Counted = 'ScriptDuration',
  moment = 80,
): Promise<(work: () => Promise<unknown>) => Promise<number>> {
  const devtools = await page.context().newCDPSession(page);
  // Counts the processor's time, so that other programs on the machine don't matter.
  await devtools.send('Performance.enable', { timeDomain: 'threadTicks' });
  const passed = async () => {
    const { metrics } = await devtools.send('Performance.getMetrics');
    return 1000 * (metrics.find(({ name }) => name === counted)?.value ?? NaN);
  };
  return async (work) => {
    const before = await passed();
    await work();
    await page.waitForTimeout(moment);
    return (await passed()) - before;
  };
}
