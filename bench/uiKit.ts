import { galleryIds } from '@/features/gallery/testIds';
import { APP, withStage } from './page';

/** Reads a figure that the app's gallery measures with the app's own components: a press begins the measurement. */
const measured = (entry: string): Promise<number> =>
  withStage(APP, ({ withPage }) =>
    withPage(async (page) => {
      await page.goto(`/?gallery=${entry}`);
      await page.getByTestId(galleryIds.measure).click();
      return Number(await page.getByTestId(galleryIds.figure).textContent());
    }),
  );

export async function uiKitFigures(): Promise<Record<string, number>> {
  return {
    // Nanoseconds in which a component gets styles that another component has already asked for in the same theme.
    styleHitNs: await measured('useStyle'),
    // Draws of a list of 200 price texts when five prices change.
    priceTextRendersPerTick: await measured('PriceText'),
  };
}
