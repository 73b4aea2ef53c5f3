import type { Page } from '@playwright/test';

/** What the browser counts: script alone, or all that the page's thread does, such as laying out and drawing. */
type Counted = 'ScriptDuration' | 'TaskDuration';

/** Milliseconds that some work costs the page, with what it sets off in the moment after it. */
export async function processorTimer(
  page: Page,
  counted: Counted = 'ScriptDuration',
  moment = 80,
): Promise<(work: () => Promise<unknown>) => Promise<number>> {
  const devtools = await page.context().newCDPSession(page);
  // The processor's time, so that other programs don't count.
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
