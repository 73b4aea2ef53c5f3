/*
 * Opens the gallery's overlay parts in a browser and checks how they take focus, move, close and
 * report their answers. `gallery` loads the page of one part and hands back a function that turns
 * a state's title into its opener and its written answers; a test clicks the opener, acts on the
 * overlay and then reads the answers. The rows of `dialogs` become one test per row and theme,
 * while the tests written out by hand deal with dragging, growing, scrolling, pages above sheets,
 * toasts and the busy indicator. Positions only mean something once an overlay is at rest, so
 * `settled` comes before measuring and dragging.
 */
import type { Locator, Page } from '@playwright/test';
import { galleryIds } from '@/features/gallery/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { popoverIds } from '@/ui/popovers/testIds';
import { expect, test } from './fixtures';

/** Opens a part's page; answers how to open one of its states, and where that state's answers are written. */
async function gallery(page: Page, name: string) {
  await page.goto(`/?gallery=${name}`);
  await expect(page.getByTestId(galleryIds.page(name))).toBeVisible();
  // Locators are looked up anew at each use, so one call of this function serves for opening a
  // state several times. The opener has to be the first button inside the state: a button placed
  // before it would be clicked instead.
  return (title: string) => {
    const state = page.getByTestId(galleryIds.state(title));
    const opener = state.getByRole('button').first();
    return { opener, open: () => opener.click(), answers: state.getByTestId(galleryIds.answers) };
  };
}

/**
 * Playwright answers null for an element that isn't visible. Turning that into an error lets
 * callers compare plain numbers.
 */
async function topOf(locator: Locator): Promise<number> {
  const box = await locator.boundingBox();
  if (!box) throw new Error('It has gone');
  return box.y;
}

/** Waits until a sheet or dialog stands still. */
async function settled(locator: Locator): Promise<void> {
  // NaN equals nothing, not even itself, so the first reading can't pass as still. With tops of
  // 500, 430, 422 and 422 the poll answers false three times and then true.
  let before = Number.NaN;
  await expect
    .poll(async () => {
      const now = await topOf(locator);
      const still = now === before;
      before = now;
      return still;
    })
    .toBe(true);
}

/** Records where an element's upper edge is, each time that anything around it is drawn anew. */
async function placesOf(element: Locator, around: Locator): Promise<() => Promise<number[]>> {
  // The handle pins the very node found now, whereas a locator would search again. If the button
  // were replaced by a new node, the detached old one would measure 0 and so show up as a second
  // place.
  const node = await element.elementHandle();
  // The set stays in the page, and only a handle to it comes back here. That way the observer can
  // go on filling it while the test clicks.
  const seen = await around.evaluateHandle((area, moving) => {
    const tops = new Set<number>();
    // Rounding keeps fractions of a pixel from counting as movement. A set keeps each place once,
    // so a single member means that no other place was seen.
    const look = () => tops.add(Math.round(moving?.getBoundingClientRect().top ?? Number.NaN));
    look();
    // Looking after each batch of changes to nodes or attributes also catches a jump that is over
    // before the test would measure again.
    new MutationObserver(look).observe(area, { subtree: true, childList: true, attributes: true });
    return tops;
  }, node);
  // Spread into an array, because the members of a Set don't survive the way from the page to the
  // test.
  return () => seen.evaluate((tops) => [...tops]);
}

/** Drags a sheet by its handle. It lets go without speed: a flick goes further than the hand. */
async function dragByHandle(page: Page, distance: number): Promise<void> {
  const sheet = page.getByTestId(overlayIds.sheet);
  // While the sheet still slides in, the handle's box is out of date by the time the mouse gets
  // there, and the press would miss it.
  await settled(sheet);
  const box = await page.getByTestId(overlayIds.sheetHandle).boundingBox();
  if (!box) throw new Error('The sheet has no handle');
  const [x, y] = [box.x + box.width / 2, box.y + box.height / 2];
  await page.mouse.move(x, y);
  await page.mouse.down();
  // Eight moves in between make this a drag and not one leap: a distance of 260 goes in moves of
  // 32.5 pixels.
  await page.mouse.move(x, y + distance, { steps: 8 });
  // The rest before letting go takes the speed away. Without it, the quick moves just before would
  // count as a flick.
  await page.waitForTimeout(150);
  await page.mouse.up();
}

/** Drags with one finger, slowly: it lets go without speed. */
async function dragByFinger(page: Page, from: number, to: number): Promise<void> {
  // Playwright's own touchscreen only taps, so the touches are sent through the browser's
  // protocol. Such a session exists in Chromium-based browsers only.
  const browser = await page.context().newCDPSession(page);
  // A touch that ends has no points left, hence the empty list when no height is given. The finger
  // keeps to x 120, so the drag is purely vertical.
  const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', y?: number) =>
    browser.send('Input.dispatchTouchEvent', { type, touchPoints: y === undefined ? [] : [{ x: 120, y }] });
  await send('touchStart', from);
  // Each move is awaited, which keeps them in order. From 700 to 380 the finger passes 660, 620
  // and so on, 40 pixels at a time.
  for (let step = 1; step <= 8; step++) await send('touchMove', from + ((to - from) * step) / 8);
  await page.waitForTimeout(150);
  await send('touchEnd');
}

/**
 * Called with a position it gives back an action for later, so that the table can hold it before
 * there is a page. Positions count from 0: in a question of two buttons, 1 is the second.
 */
const press = (position: number) => (page: Page) => page.getByTestId(overlayIds.action(position)).click();
const back = (page: Page) => page.keyboard.press('Escape');
/**
 * The point has to lie outside the overlay. It is near the upper left corner, well above a sheet
 * whose top is at 422.
 */
const beside = (page: Page) => page.mouse.click(20, 60);
/**
 * Far enough to close a sheet that may be dragged away; the 40 pixels used further down are too
 * few and let it return.
 */
const dragAway = (page: Page) => dragByHandle(page, 260);

/** Dialogs: their part and state, then ways to close them with the answer that each one adds. */
const dialogs: [name: string, state: string, ways: [(page: Page) => Promise<unknown>, string][]][] = [
  [
    'NormalAlert',
    'question',
    [
      [press(0), 'left'],
      [press(1), 'right'],
      [back, 'left'],
    ],
  ],
  ['NormalAlert', 'long text', [[press(1), 'right']]],
  ['NormalAlert', 'replaced by the next', [[press(1), 'first left, second right']]],
  ['showConfirm', 'closes after its work', [[press(1), 'deleted']]],
  [
    'ZorvikBasicAlert',
    'question',
    [
      [press(1), 'yes'],
      [back, 'no'],
    ],
  ],
  [
    'ZorvikBasicAlert',
    'as a stream',
    [
      [press(1), 'Stop'],
      [back, ''],
    ],
  ],
  [
    'ZorvikAlert',
    'own view, no buttons',
    [
      [beside, 'closed'],
      [back, 'closed'],
    ],
  ],
  [
    'commonAlertShow',
    'question',
    [
      [press(1), '1'],
      [back, '0'],
      [beside, '0'],
      [dragAway, '0'],
    ],
  ],
  ['commonAlertShow', 'single button', [[press(0), '0']]],
  ['commonAlertShow', 'replaced by the next', [[press(1), 'first 0, second 1']]],
  [
    'CommonAlertSheet',
    'question',
    [
      [press(1), '1'],
      [back, '0'],
      [dragAway, '0'],
    ],
  ],
  ['openBaseTextSheet', 'two buttons', [[press(1), 'try']]],
  ['useSheetWithUI', 'three buttons', [[press(1), 'ok']]],
  ['GeneralSheetView', 'tick and two buttons', [[press(1), 'copy']]],
  [
    'ShowRootSheetSingleAlert',
    'two buttons',
    [
      [press(1), 'verify'],
      [back, 'cancel'],
      [dragAway, 'cancel'],
    ],
  ],
  ['ShowRootSheetSingleAlert', 'picture', [[press(0), 'cancel']]],
];

test('what lies behind a sheet or a hint is no stop of the keyboard', { tag: '@ui-kit' }, async ({ page }) => {
  const parts = [
    ['useAppSheet', 'height in points', overlayIds.backdrop],
    ['Popover', 'hint with a tip', popoverIds.outside],
  ] as const;
  // Each part is loaded afresh, so the overlay of the former can't hold the focus. The inner await
  // yields the function for the titles, the outer one the click.
  for (const [name, title, behind] of parts) {
    await (await gallery(page, name))(title).open();
    await settled(page.getByRole('dialog'));
    // The focus is checked after each Tab, since a stop in passing would go unnoticed by one check
    // at the end.
    for (let stop = 0; stop < 4; stop++) {
      await page.keyboard.press('Tab');
      await expect(page.getByTestId(behind)).not.toBeFocused();
    }
  }
});

test('keys scroll the list of what has just opened, but turn no wheel', { tag: '@ui-kit' }, async ({ page }) => {
  await (await gallery(page, 'useAppSheet'))('scrolls, two stops').open();
  // Keys go to whatever has the focus, so pressing them earlier could leave the list untouched.
  await expect(page.getByRole('dialog')).toBeFocused();
  // Without `exact` the text would also match Coin 10 and the like, and the locator would be
  // ambiguous.
  const first = page.getByRole('dialog').getByText('Coin 1', { exact: true });
  await expect(first).toBeInViewport();
  // A key held together with Control must not scroll the list; the plain PageDown after it must.
  await page.keyboard.press('Control+End');
  await expect(first).toBeInViewport();
  await page.keyboard.press('PageDown');
  await expect(first).not.toBeInViewport();
  await page.keyboard.press('Home');
  await expect(first).toBeInViewport();
  await gallery(page, 'WheelPicker');
  // Here nothing has been opened, so the key must leave the wheel at the value it shows.
  await page.keyboard.press('PageDown');
  await expect(page.getByRole('radio', { checked: true })).toHaveText('09');
});

for (const theme of ['light', 'dark'] as const) {
  test.describe(theme, { tag: '@ui-kit' }, () => {
    test.use({ theme });

    // Name and state together make the title, so a pair may stand in the table only once:
    // Playwright refuses two tests of the same title.
    for (const [name, title, ways] of dialogs) {
      test(`${name}, ${title}: one answer for each way out`, async ({ page, shot }) => {
        const { open, opener, answers } = (await gallery(page, name))(title);
        const heard: string[] = [];
        for (const [leave, answer] of ways) {
          await open();
          // The suffix match finds both `dialog` and `alertdialog`. Should a replaced one still be
          // there, `last` takes the later in the document, and the count of zero below makes sure
          // that neither remains.
          const dialog = page.locator('[role$="dialog"]');
          await expect(dialog.last()).toBeFocused();
          await settled(dialog.last());
          // Only the first opening is pictured, as `heard` gets its first entry after this line.
          // Runs of other characters become one hyphen: "own view, no buttons" ends up as
          // "own-view-no-buttons".
          if (heard.length === 0) await shot(`${name}-${title}-${theme}`.replace(/\W+/g, '-'));
          await leave(page);
          heard.push(answer);
          // The whole text is compared, so a way out that answered twice would fail here. After
          // two ways of the first row it reads "left, right".
          await expect(answers).toHaveText(heard.join(', '));
          await expect(dialog).toHaveCount(0);
          // Closing has to give the focus back, or someone at the keyboard would lose their place
          // in the page.
          await expect(opener).toBeFocused();
        }
      });
    }

    test('a button that waits for a tick', async ({ page, shot }) => {
      const { open, answers } = (await gallery(page, 'SecondEnterAlert'))('waits for the tick');
      await open();
      await expect(page.getByTestId(overlayIds.action(1))).toBeDisabled();
      await page.getByTestId(overlayIds.tick).click();
      await shot(`SecondEnterAlert-${theme}`);
      await press(1)(page);
      await expect(answers).toHaveText('true');

      const sheet = (await gallery(page, 'ShowRootSheetSingleAlert'))('tick');
      await sheet.open();
      await expect(page.getByTestId(overlayIds.action(1))).toBeDisabled();
      // The same drag cancels this part's state with two buttons. Here the sheet has to stay, as
      // the tick and the button are still needed and "verify" must be the only answer.
      await dragByHandle(page, 260);
      await page.getByTestId(overlayIds.tick).click();
      await press(1)(page);
      await expect(sheet.answers).toHaveText('verify');
    });

    test('a typed note', async ({ page, shot }) => {
      const { open, answers } = (await gallery(page, 'SingleInputAlert'))('note');
      await open();
      const field = page.getByTestId(overlayIds.input);
      await expect(field).toBeFocused();
      await field.fill('Sells the tops');
      await shot(`SingleInputAlert-${theme}`);
      await press(1)(page);
      await expect(answers).toHaveText('Sells the tops');
    });

    test('choices in a sheet', async ({ page, shot }) => {
      const marked = (await gallery(page, 'SelectorSheet'))('choice');
      await marked.open();
      await page.getByRole('radio', { name: 'USDT' }).click();
      await shot(`SelectorSheet-${theme}`);
      // Choosing only marks an option here, and the answer comes with Confirm. In
      // SingleChooseSheet below, the choice itself answers and closes.
      await page.getByRole('dialog').getByRole('button', { name: 'Confirm' }).click();
      await expect(marked.answers).toHaveText('quote');

      const chosen = (await gallery(page, 'SingleChooseSheet'))('options');
      await chosen.open();
      await page.getByRole('radio', { name: 'BTC/USDT' }).click();
      await expect(chosen.answers).toHaveText('current');
      await expect(page.getByRole('dialog')).toHaveCount(0);
    });

    test('the app sheet: dragged, left open, two in a row', async ({ page, shot }) => {
      const state = await gallery(page, 'useAppSheet');
      const sheet = page.getByTestId(overlayIds.sheet);
      const plain = state('height in points');
      await plain.open();
      await settled(sheet);
      const top = await topOf(sheet);
      // Too short a drag to close: the sheet has to come back to exactly the top it had before.
      await dragByHandle(page, 40);
      await settled(sheet);
      await expect.poll(() => topOf(sheet)).toBe(top);
      // The finger starts 40 pixels below the upper edge, on the sheet itself, and takes it down
      // almost to 840.
      await dragByFinger(page, top + 40, 840);
      await expect(plain.answers).toHaveText('closed');

      const fixed = state('closes by its button only');
      await fixed.open();
      await dragByHandle(page, 260);
      await back(page);
      await beside(page);
      await expect(fixed.answers).toHaveText('');
      // Neither the drag, nor Escape, nor the click beside may have closed the sheet, or this
      // button would be gone.
      await sheet.getByRole('button', { name: 'Close' }).click();
      await expect(fixed.answers).toHaveText('closed');

      const two = state('two in a row');
      await two.open();
      await expect(sheet).toContainText('Second');
      // The first answer is written while the second sheet is open, so the two don't wait for each
      // other.
      await expect(two.answers).toHaveText('first');
      await shot(`useAppSheet-${theme}`);
      await back(page);
      await expect(two.answers).toHaveText('first, second');
    });

    test('a sheet that scrolls and has two stops', async ({ page, shot }) => {
      const { open, answers } = (await gallery(page, 'useAppSheet'))('scrolls, two stops');
      const sheet = page.getByTestId(overlayIds.sheet);
      const first = sheet.getByText('Coin 1', { exact: true });
      await open();
      await settled(sheet);
      await expect.poll(() => topOf(sheet)).toBe(422);
      // The finger goes up by 320, which would bring the top from 422 to 102; from there the sheet
      // goes on to its upper stop at 84.
      await dragByFinger(page, 700, 380);
      await settled(sheet);
      // With 0 digits the comparison allows less than half a pixel either way, here 83.5 to 84.5.
      await expect.poll(() => topOf(sheet)).toBeCloseTo(84, 0);
      await shot(`useAppSheet-scrolls-${theme}`);
      // Now the finger scrolls the content, and only from its top does it take the sheet along.
      await dragByFinger(page, 700, 500);
      await expect(first).not.toBeInViewport();
      await expect.poll(() => topOf(sheet)).toBeCloseTo(84, 0);
      await first.scrollIntoViewIfNeeded();
      // Bringing the first row into view needn't scroll all the way to 0. The element that scrolls
      // isn't known here, so each one inside is set back; on those that don't scroll this does
      // nothing.
      await sheet.evaluate((element) => {
        for (const inner of element.querySelectorAll('*')) inner.scrollTop = 0;
      });
      // 300 pixels down from 84 gives 384, near enough to the lower stop for the sheet to settle
      // at 422 instead of closing.
      await dragByFinger(page, 300, 600);
      await settled(sheet);
      await expect.poll(() => topOf(sheet)).toBe(422);
      await beside(page);
      await expect(answers).toHaveText('closed');
    });

    test('a sheet grows with its content; then that scrolls, and the buttons stay in sight', async ({ page, shot }) => {
      // On a screen this low a dozen lines are enough to bring the sheet to its greatest height.
      await page.setViewportSize({ width: 320, height: 568 });
      const sheet = page.getByTestId(overlayIds.sheet);
      const button = sheet.getByRole('button', { name: 'One more' });
      await (await gallery(page, 'useAppSheet'))('grows with its content').open();
      await settled(sheet);
      await expect(button).toBeInViewport({ ratio: 1 });
      // A press on a button that moves is lost.
      const places = await placesOf(button, sheet);
      for (const line of ['Line 2', 'Line 3', 'Line 4']) {
        await button.click();
        await settled(sheet);
        await expect(sheet.getByText(line)).toBeInViewport({ ratio: 1 });
        await expect(button).toBeInViewport({ ratio: 1 });
      }
      expect(await places()).toHaveLength(1);
      await shot(`useAppSheet-grows-${theme}`);
      // These presses follow each other without a pause, so the button has to take them while the
      // sheet is still growing.
      for (let line = 5; line <= 12; line++) await button.click();
      await settled(sheet);
      await expect.poll(() => topOf(sheet)).toBe(48);
      await expect(button).toBeInViewport({ ratio: 1 });
      await expect(sheet.getByText('Line 12')).not.toBeInViewport();
      await sheet.getByText('Line 12').scrollIntoViewIfNeeded();
      await expect(sheet.getByText('Line 12')).toBeInViewport({ ratio: 1 });
    });

    test('a sheet ends where its content ends, also that of a short list', async ({ page, shot }) => {
      const state = await gallery(page, 'useAppSheet');
      const sheet = page.getByTestId(overlayIds.sheet);
      await state('a short list').open();
      await settled(sheet);
      const last = await sheet.getByText('Coin 4').boundingBox();
      // If the row isn't visible, `last` is null and the comparison fails, as it takes numbers
      // only.
      expect(last && last.y + last.height).toBeCloseTo(844, 0);
      await shot(`useAppSheet-short-${theme}`);
    });

    test('a page opens above a sheet, which is there again on the way back', async ({ page, shot }) => {
      const state = (await gallery(page, 'useAppSheet'))('opens a page');
      const sheet = page.getByTestId(overlayIds.sheet);
      await state.open();
      await settled(sheet);
      await sheet.getByRole('button', { name: 'Read more' }).click();
      const above = page.getByTestId(galleryIds.page('Text'));
      // Clicks reach the page: nothing lies over it.
      await above.getByTestId(galleryIds.theme).click();
      await shot(`useAppSheet-page-${theme}`);
      await above.getByTestId(galleryIds.back).click();
      await expect(above).toHaveCount(0);
      await expect(state.answers).toHaveText('');
      await settled(sheet);
      await shot(`useAppSheet-page-back-${theme}`);
      // Opening the page and coming back isn't an answer; only this Escape closes the sheet and
      // writes one.
      await back(page);
      await expect(state.answers).toHaveText('closed');
    });

    test("a screen's own sheet follows its state", async ({ page, shot }) => {
      await (await gallery(page, 'SingleBottomSheetModal'))('counts with its screen').open();
      const sheet = page.getByTestId(overlayIds.sheet);
      await sheet.getByRole('button', { name: 'One more' }).click();
      await expect(sheet).toContainText('Pressed 1 times');
      await shot(`SingleBottomSheetModal-${theme}`);
      await back(page);
      await expect(sheet).toHaveCount(0);
    });

    test('the centred sheet', async ({ page, shot }) => {
      const state = await gallery(page, 'useAppCenterSheet');
      const dialog = page.getByTestId(overlayIds.dialog);
      await state('closes by a tap beside it').open();
      await settled(dialog);
      await shot(`useAppCenterSheet-${theme}`);
      await beside(page);
      await expect(dialog).toHaveCount(0);
      await state('closes by its button only').open();
      await back(page);
      await expect(dialog).toBeVisible();
      // A locator that matches several elements can't be clicked, so this also holds the dialog to
      // a single button.
      await dialog.getByRole('button').click();
      await expect(dialog).toHaveCount(0);
    });

    test('toasts go by themselves, by a tap, and one for another', async ({ page, shot, advance }) => {
      const state = await gallery(page, 'toast');
      const toast = page.getByTestId(overlayIds.toast);
      await state('long text').open();
      await expect(toast).toContainText('Your order was not placed');
      await shot(`toast-${theme}`);
      await toast.click();
      await expect(toast).toHaveCount(0);
      // The four are opened one straight after the other. The check of the text takes a single
      // element, so it also fails if an earlier toast is still there.
      for (const title of ['toast', 'toastBottom', 'toastPosition', 'toastError']) await state(title).open();
      await expect(toast).toHaveText('Try again in a minute.\nCode: -4');
      await advance(2500);
      await expect(toast).toHaveCount(0);
    });

    test('the busy indicator in each of its forms', async ({ page, shot, advance }) => {
      const state = await gallery(page, 'ProgressHud');
      const busy = page.getByTestId(overlayIds.busy);
      for (const title of ['busy', 'dark mask', 'status', 'progress', 'success', 'error']) {
        await state(title).open();
        await expect(busy).toBeVisible();
        if (title === 'progress' || title === 'status') await shot(`ProgressHud-${title}-${theme}`);
        await advance(2000);
        // All forms share one test id, so each must have gone before the next opens, or the next
        // check could see the old one.
        await expect(busy).toHaveCount(0);
      }
    });

    test('the parts that sheets are made of', async ({ page, shot }) => {
      await gallery(page, 'CheckboxGroup');
      const futures = page.getByRole('checkbox', { name: 'Futures' });
      await futures.click();
      await expect(futures).toBeChecked();
      // Ticking one box must leave the other as it was.
      await expect(page.getByRole('checkbox', { name: 'Spot' })).toBeChecked();
      await futures.click();
      await expect(futures).not.toBeChecked();
      await shot(`CheckboxGroup-${theme}`);
      for (const name of ['SheetTitle', 'ActionSheetFooter']) {
        await gallery(page, name);
        await shot(`${name}-${theme}`);
      }
      // A long label goes on in the next line.
      const label = page.getByText('Close the bot and sell all of its coins');
      // Text that runs out at the side makes `scrollWidth` larger than `clientWidth`; a label that
      // wraps keeps within it.
      expect(await label.evaluate(({ scrollWidth, clientWidth }) => scrollWidth <= clientWidth)).toBe(true);
    });
  });
}
