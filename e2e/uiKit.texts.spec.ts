/*
 * Takes a picture of each listed gallery part in both themes, then checks single parts for what
 * they do when pressed, typed in, scrolled, pulled or given a bad picture. The picture test walks
 * from the gallery's list into a part and back again, whereas the other part tests use `open`,
 * which loads a part by its address and hands back a function from a state's title to its locator.
 * Each test starts from its own page, so their order doesn't matter.
 */
import type { Locator, Page } from '@playwright/test';
import { galleryIds } from '@/features/gallery/testIds';
import { listIds } from '@/ui/lists/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { expect, test } from './fixtures';

/**
 * Each name serves three times: for the entry to click, for the page to wait for and for the
 * picture's file. It must therefore be spelt as in the gallery.
 */
const ENTRIES = [
  'BackToTopButton',
  'CancelEnterCell',
  'CardOverlay',
  'ChangeBadge',
  'CommonRefreshList',
  'CustomInput',
  'DashLine',
  'Figures',
  'Icon',
  'IconCoinMarket',
  'Illustration',
  'LineChart',
  'ListEmptyView',
  'LoadingView',
  'PButton',
  'PercentBar',
  'PieChartV2',
  'PriceText',
  'RowJumpView',
  'RowList',
  'SettingItemRow',
  'SheetContentWrap',
  'SortItemView',
  'TabIcon',
  'Text',
  'TickerPairText',
  'TouchableOpacity',
  'useStyle',
  'WeightText',
];

async function open(page: Page, name: string): Promise<(title: string) => Locator> {
  await page.goto(`/?gallery=${name}`);
  await expect(page.getByTestId(galleryIds.page(name))).toBeVisible();
  return (title) => page.getByTestId(galleryIds.state(title));
}

for (const theme of ['light', 'dark'] as const) {
  test.describe(() => {
    test.use({ theme });
    test(`texts, buttons, rows and lists, ${theme} @ui-kit`, async ({ page, shot }) => {
      // All 29 parts are visited in one test, so it gets three times the usual time.
      test.slow();
      await page.goto('/?gallery');
      for (const name of ENTRIES) {
        await page.getByTestId(galleryIds.entry(name)).click();
        await expect(page.getByTestId(galleryIds.page(name))).toBeVisible();
        await shot(`${name}-${theme}`);
        await page.getByTestId(galleryIds.back).last().click();
        // The next entry is on the list beneath, so the walk waits until this page has gone.
        await expect(page.getByTestId(galleryIds.page(name))).toHaveCount(0);
      }
    });
  });
}

test('the gallery finds a part by its purpose and shows it in the other theme @ui-kit', async ({ page }) => {
  await page.goto('/?gallery');
  await page.getByTestId(galleryIds.search).fill('standard button');
  await expect(page.getByTestId(/^gallery-entry-/)).toHaveCount(1);
  await page.getByTestId(galleryIds.entry('PButton')).click();
  const close = page.getByTestId(galleryIds.page('PButton')).getByLabel('Close');
  // Reads the colour anew at each call, which lets the poll below watch it change after the
  // switch.
  const ground = () => close.evaluate((button) => getComputedStyle(button).backgroundColor);
  const light = await ground();
  await page.getByTestId(galleryIds.theme).last().click();
  await expect.poll(ground).not.toBe(light);
});

test('buttons report presses unless they are disabled @ui-kit', async ({ page }) => {
  const state = await open(page, 'PButton');
  await state('counts its presses').getByRole('button').click();
  await expect(state('counts its presses')).toHaveText('Pressed 1');
  await expect(page.getByRole('button', { name: 'Disabled' })).toBeDisabled();
});

test('a labelled field keeps what is typed and hides a password until asked @ui-kit', async ({ page }) => {
  const state = await open(page, 'CustomInput');
  const password = state('password').getByLabel('Password', { exact: true });
  await password.fill('secret words');
  await expect(password).toHaveAttribute('type', 'password');
  await state('password').getByRole('button').click();
  await expect(password).not.toHaveAttribute('type', 'password');
  await expect(password).toHaveValue('secret words');
});

test('a list loads page after page to its end, and anew when it is pulled @ui-kit', async ({ page }) => {
  const state = await open(page, 'CommonRefreshList');
  const list = state('pages');
  await expect(list.getByText('Order 12', { exact: true })).toBeAttached();
  // Pages hold twelve orders: 12 is there at first, 24 and 36 come with the next two.
  for (const last of ['Order 24', 'Order 36']) {
    // Wheel events go to whatever is under the mouse, so it has to be over the list first.
    await list.getByText('Order 1', { exact: true }).hover();
    // A list hears of its end while it moves; one leap right after new rows can come too early.
    await expect(async () => {
      // Going up a little first makes sure that the list moves even if it already stands at its
      // end. The short limit on the check below leaves time for another try.
      await page.mouse.wheel(0, -100);
      await page.mouse.wheel(0, 5000);
      await expect(list.getByText(last, { exact: true })).toBeAttached({ timeout: 2000 });
    }).toPass();
  }
  await page.mouse.wheel(0, 5000);
  await expect(list.getByTestId(listIds.noMore)).toBeVisible();

  await page.mouse.wheel(0, -9000);
  // Only from its top does the pull below refresh the list instead of scrolling it. Which element
  // scrolls isn't known here, so each one is asked.
  const isAtTop = () =>
    list.evaluate((state) => [...state.querySelectorAll('*')].every((each) => each.scrollTop === 0));
  await expect.poll(isAtTop).toBe(true);
  const first = await list.getByText('Order 1', { exact: true }).boundingBox();
  if (!first) throw new Error('The list has no first row');
  await page.mouse.move(first.x + 50, first.y + 5);
  await page.mouse.down();
  // The mouse goes down by 245 pixels, from 5 to 250 below the row's upper edge.
  await page.mouse.move(first.x + 50, first.y + 250, { steps: 8 });
  await page.mouse.up();
  await expect(page.getByTestId(overlayIds.toast)).toHaveText('Updated');
  // A refresh starts again with the first page, so rows of the later ones must be gone.
  await expect(list.getByText('Order 24', { exact: true })).toHaveCount(0);
});

test('a list whose first pages leave room loads the next @ui-kit', async ({ page }) => {
  const state = await open(page, 'CommonRefreshList');
  const list = state('pages that don’t fill it');
  // Nothing is scrolled in this test: the list has to fetch on by itself as long as its rows leave
  // room, until there are no more.
  await expect(list.getByText('Order 9', { exact: true })).toBeAttached();
  await expect(list.getByTestId(listIds.noMore)).toBeVisible();
});

test('a list that failed says so and loads at a tap @ui-kit', async ({ page }) => {
  const state = await open(page, 'CommonRefreshList');
  const list = state('failure at first');
  await expect(page.getByTestId(overlayIds.toast)).toContainText('The service didn’t answer');
  await list.getByTestId(listIds.retry).click();
  await expect(list.getByText('Order 12', { exact: true })).toBeAttached();
  await expect(state('nothing').getByTestId(listIds.empty)).toBeVisible();
});

test('a tick of 200 prices draws the five that changed @ui-kit', async ({ page }) => {
  await open(page, 'PriceText');
  await page.getByTestId(galleryIds.measure).click();
  // The figure must be the number of prices that changed, not the 200 in the tick.
  await expect(page.getByTestId(galleryIds.figure)).toHaveText('5');
});

test('a history tells of the point under the finger, and hides its amount @ui-kit', async ({ page }) => {
  const state = await open(page, 'LineChart');
  const chart = state('history').getByRole('slider', { name: 'Balance history' });
  await chart.click({ position: { x: 180, y: 40 } });
  const balance = state('history').getByText(/^Balance: /);
  // A one and four more digits before the point: from $10000.00 to $19999.99.
  await expect(balance).toHaveText(/\$1\d{4}\.\d\d$/);
  const before = await balance.textContent();
  await chart.press('ArrowRight');
  await expect(balance).not.toHaveText(before ?? '');
  await state('history').getByRole('switch', { name: 'Hide amounts' }).click();
  await expect(balance).toHaveText('Balance: ***');
  // The locator looks for the beginning "Balance: ", so it still finds the line when the amount is
  // hidden.
  await balance.click();
  await expect(balance).toHaveCount(0);
});

test('a coin without an icon shows the default coin @ui-kit', async ({ page }) => {
  // Set before the page loads, or the picture would already be there. The request succeeds but its
  // content can't be drawn, so the fallback has to react to the failed picture and not to a
  // status.
  await page.route('**/coin/eth_3x.png', (route) => route.fulfill({ status: 200, body: 'no picture' }));
  const state = await open(page, 'IconCoinMarket');
  await expect(state('big, middle, small, 56').locator('svg')).toHaveCount(1);
});
