import { galleryIds } from '@/features/gallery/testIds';
import { APP, withStage } from './page';

/** The gallery measures what needs the app's own components: a press begins it, and the figure appears beside it. */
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
    // Nanoseconds in which a component gets the styles that another one has asked for in the same theme.
    styleHitNs: await measured('useStyle'),
    // Draws of a list of 200 price texts when five prices change.
    priceTextRendersPerTick: await measured('PriceText'),
  };
}
