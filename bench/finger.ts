import type { Page } from '@playwright/test';

interface Place {
  x: number;
  y: number;
}

const FAR = 700;
const NEAR = 200;
const STEPS = 10;

/** Touches of one finger on the page, sent to the browser as a phone would. */
export async function fingerOn(page: Page) {
  const devtools = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: Place[]) =>
    devtools.send('Input.dispatchTouchEvent', { type, touchPoints });
  return {
    async tap(place: Place): Promise<void> {
      await touch('touchStart', place);
      await touch('touchEnd');
    },
    /** Drags the page up, as fast as the page follows. */
    async pullUp(): Promise<void> {
      const x = 200;
      await touch('touchStart', { x, y: FAR });
      for (let step = 1; step <= STEPS; step += 1) {
        await touch('touchMove', { x, y: FAR + ((NEAR - FAR) * step) / STEPS });
      }
      await touch('touchEnd');
    },
  };
}
