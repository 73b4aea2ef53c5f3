/*
 * Tries out input controls, pickers, pagers, menus and headers, each on a gallery page of its own
 * that is opened by name. Such a page can hold several named states of a control, and some pages
 * also print the answers that the control has given, which the tests read back. Number fields are
 * tested per locale, as the same text can mean different amounts. The tests within the theme loop
 * run once in light and once in dark. Several depend on timing: on focus that comes and goes, on a
 * drag that is let go later, or on a pause between two presses.
 */
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import type { Locator, Page } from '@playwright/test';
import { galleryIds } from '@/features/gallery/testIds';
import { toolIds } from '@/features/tools/testIds';
import { headerIds } from '@/ui/headers/testIds';
import { inputIds } from '@/ui/inputs/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { popoverIds } from '@/ui/popovers/testIds';
import { atOnce, expect, test } from './fixtures';

/**
 * Used in two ways: uploaded as a file, and turned into a data URL for the pretended camera. Both
 * tests expect the same text from it.
 */
const CODE = join(__dirname, 'files/addressCode.png');

/** Runs in the page: a camera that sees a grey wall, and the picture once the page hears "show-code". */
function showToCamera(picture: string): void {
  // Playwright sends this function to the page as source text, so it can use its argument and what
  // the browser offers, but nothing else from this module. It has to be in place before the app
  // asks for a camera.
  navigator.mediaDevices.getUserMedia = async () => {
    const code = new Image();
    code.src = picture;
    await code.decode();
    const canvas = document.createElement('canvas');
    [canvas.width, canvas.height] = [480, 640];
    const view = canvas.getContext('2d');
    let isShown = false;
    // The listener exists only after the camera has been asked for and the picture decoded; an
    // event sent earlier is lost.
    window.addEventListener('show-code', () => {
      isShown = true;
    });
    // Paints anew for each frame of the screen, as the stream of a canvas gets new frames only
    // when something is painted. The grey goes first, so that the code lies on top of it.
    const draw = () => {
      if (!view) return;
      view.fillStyle = '#8A8F99';
      view.fillRect(0, 0, canvas.width, canvas.height);
      if (isShown) view.drawImage(code, 140, 200);
      requestAnimationFrame(draw);
    };
    draw();
    return canvas.captureStream();
  };
}

/**
 * Loads the gallery page anew, which drops what an earlier control was left with, and waits until
 * it is visible. It returns a function that finds one named state, so a test can look into several
 * states after a single load.
 */
async function open(page: Page, name: string): Promise<(state: string) => Locator> {
  await page.goto(`/?gallery=${name}`);
  await expect(page.getByTestId(galleryIds.page(name))).toBeVisible();
  return (state) => page.getByTestId(galleryIds.state(state));
}

const openButton = (page: Page): Locator => page.getByRole('button', { name: 'Open', exact: true });

/** Drags an element, and doesn't let go. Begins in its middle, or as far beside that as `from` says. */
async function pull(page: Page, dragged: Locator, distance: number, from = 0): Promise<void> {
  // An invisible element has no box. The middle is worked out once, before the press, as the
  // element may move along with the mouse.
  const box = await dragged.boundingBox();
  if (!box) throw new Error('There is nothing to drag.');
  const [x, y] = [box.x + box.width / 2 + from, box.y + box.height / 2];
  await page.mouse.move(x, y);
  await page.mouse.down();
  // Ten small moves rather than one jump, as gestures are recognised from the moves between press
  // and release.
  await page.mouse.move(x + distance / 2, y, { steps: 5 });
  await page.mouse.move(x + distance, y, { steps: 5 });
}

async function drag(page: Page, dragged: Locator, distance: number): Promise<void> {
  await pull(page, dragged, distance);
  await page.mouse.up();
}

// The first three locales read the comma as a separator of thousands, the last three as the
// decimal sign, so that 60,000 is sixty with three decimals.
for (const [locale, amount] of [
  ['en-US', '60000'],
  ['es-MX', '60000'],
  ['ar-EG', '60000'],
  ['de-DE', '60'],
  ['de-CH', '60'],
  ['fr-FR', '60'],
] as const) {
  test.describe(locale, { tag: '@ui-kit' }, () => {
    test.use({ locale });

    test(`a typed 60,000 is ${amount}`, async ({ page }) => {
      const field = (await open(page, 'NumberInput'))('normal').getByTestId(inputIds.number);
      await field.clear();
      await field.pressSequentially('60,000');
      // While the field has the focus, the text stays as typed; it turns into the plain amount
      // once the field is left.
      await expect(field).toHaveValue('60,000');
      await field.blur();
      await expect(field).toHaveValue(amount);
    });
  });
}

test('whoever looks at another window types on where they were @ui-kit', async ({ page }) => {
  const field = (await open(page, 'NumberInput'))('two decimals with a unit').getByTestId(inputIds.number);
  await field.pressSequentially('0.0');
  // The field hears that the window has lost the focus, and still has it within the page.
  await field.dispatchEvent('focusout');
  // If the field had tidied up at that event, 0.0 would have become 0 before this key, and the 5
  // would no longer make 0.05.
  await field.press('5');
  await field.blur();
  await expect(field).toHaveValue('0.05');
});

test('a field that the page leaves meanwhile is left once people are back @ui-kit', async ({ page }) => {
  const field = (await open(page, 'NumberInput'))('two decimals with a unit').getByTestId(inputIds.number);
  await field.pressSequentially('0.0');
  await field.dispatchEvent('focusout');
  // Browsers tell nothing of the focus while the window doesn't have it.
  await field.evaluate((element: HTMLElement) => {
    // Swallows the one focusout of the blur below. The listener sits on the window in the capture
    // phase, so it stops the event before handlers further down in the page hear of it; with once,
    // later events pass again.
    const hush = (event: Event) => event.stopImmediatePropagation();
    window.addEventListener('focusout', hush, { capture: true, once: true });
    element.blur();
  });
  await expect(field).toHaveValue('0.0');
  // The return to the window makes the field look again whether it has the focus; as it doesn't,
  // 0.0 is tidied to 0.
  await page.evaluate(() => window.dispatchEvent(new Event('focus')));
  await expect(field).toHaveValue('0');
});

for (const theme of ['light', 'dark'] as const) {
  test.describe(theme, { tag: '@ui-kit' }, () => {
    test.use({ theme });

    test('an amount field keeps the text and the cursor while people type and paste', async ({ page, shot }) => {
      const state = await open(page, 'NumberInput');
      const field = state('normal').getByTestId(inputIds.number);
      // Presses the keys in turn and reads the text at once, without the waiting that an expect on
      // a locator would do, so each key has to take effect directly.
      const edit = async (...keys: string[]) => {
        for (const key of keys) await page.keyboard.press(key);
        return field.inputValue();
      };
      await field.click();
      // The field starts with 12.5. The cursor goes behind the 1, the x is refused and the 0 lands
      // there, which gives 102.5.
      expect(await edit('Home', 'ArrowRight', 'x', '0')).toBe('102.5');
      // Backspace removes the 0 just typed, which works only if the cursor has stayed behind it.
      // The new point then makes 1.2.5: a second point is let in while people type.
      expect(await edit('Backspace', '.')).toBe('1.2.5');
      expect(await edit('Delete', '7')).toBe('1.7.5');
      await page.keyboard.press('Enter');
      // Enter settles the text: the first point counts and the later one is dropped, so 1.7.5 is
      // 1.75.
      await expect(field).toHaveValue('1.75');
      await field.click();
      // Digits before the point are replaced one after the other.
      expect(await edit('Home', 'Delete')).toBe('.75');
      expect(await edit('3')).toBe('3.75');
      // Each row holds the pasted text, what the field keeps of it and the amount after Enter.
      // Letters and the dollar sign go at once, while commas and spaces stay until the end: $2
      // 000.10 USD becomes 2 000.10 with a space behind it, and then 2000.1.
      for (const [pasted, kept, amount] of [
        ['.5', '.5', '0.5'],
        ['1,234', '1,234', '1234'],
        ['$2 000.10 USD', '2 000.10 ', '2000.1'],
      ] as const) {
        await field.click();
        await page.keyboard.press('ControlOrMeta+a');
        await page.keyboard.insertText(pasted);
        await expect(field).toHaveValue(kept);
        await page.keyboard.press('Enter');
        await expect(field).toHaveValue(amount);
      }
      const capped = state('no more than 100').getByTestId(inputIds.number);
      await capped.pressSequentially('1234');
      await expect(capped).toHaveValue('100');
      const cut = state('two decimals with a unit').getByTestId(inputIds.number);
      // Here the comma is read as the decimal sign, and the third decimal is cut off, not rounded:
      // 0,129 gives 0.12 rather than 0.13.
      await cut.pressSequentially('0,129');
      await cut.blur();
      await expect(cut).toHaveValue('0.12');
      await shot(`NumberInput-${theme}`);
    });

    test('a labelled amount steps, explains itself and hints at the balance', async ({ page, shot }) => {
      const state = await open(page, 'LabelInput');
      const stepped = state('step buttons');
      await stepped.getByTestId(inputIds.plus).click();
      await expect(stepped.getByTestId(inputIds.number)).toHaveValue('0.03');
      // One press per entry. The third reaches zero and still shows two decimals; the fourth
      // doesn't go below it and leaves a plain 0.
      for (const amount of ['0.02', '0.01', '0.00', '0']) {
        await stepped.getByTestId(inputIds.minus).click();
        await expect(stepped.getByTestId(inputIds.number)).toHaveValue(amount);
      }
      await state('chips').getByTestId(inputIds.tag(1)).click();
      await expect(state('chips').getByTestId(inputIds.number)).toHaveValue('10');

      const explained = state('explanation while it is edited');
      await expect(explained.getByTestId(inputIds.tip)).toHaveCount(0);
      await explained.getByTestId(inputIds.number).click();
      await explained.getByTestId(inputIds.tip).click();
      await expect(page.getByTestId(overlayIds.dialog)).toContainText('The bot starts');
      await page.getByTestId(overlayIds.action(0)).click();
      await expect(page.getByTestId(overlayIds.dialog)).toHaveCount(0);
      // The same way by keys: Tab leaves the number for the button, which has to stay although the
      // number has lost the focus.
      await explained.getByTestId(inputIds.number).press('Tab');
      await explained.getByTestId(inputIds.tip).press('Enter');
      await page.getByTestId(overlayIds.action(0)).press('Enter');
      // Once the dialog is closed, the focus has to be on the button that opened it, or people
      // with a keyboard would lose their place.
      await expect(explained.getByTestId(inputIds.tip)).toBeFocused();
      await page.keyboard.press('Tab');
      await expect(explained.getByTestId(inputIds.tip)).toHaveCount(0);

      await state('balance hint').getByTestId(inputIds.plus).click();
      await shot(`LabelInput-${theme}`);
      await page.getByTestId(inputIds.gotIt).click();
      await expect(page.getByTestId(inputIds.gotIt)).toHaveCount(0);
    });

    test('the slider and its amount follow each other', async ({ page, shot }) => {
      const state = await open(page, 'TradeSlider');
      const amount = state('with its amount').getByTestId(inputIds.number);
      const slider = state('with its amount').getByTestId(inputIds.slider);
      await amount.fill('100');
      // 100 is half of the range, so the amount runs from 0 to 200 and one percent is worth 2.
      await expect(slider).toHaveAttribute('aria-valuenow', '50');
      await drag(page, slider, 60);
      const percent = async () => Number(await slider.getAttribute('aria-valuenow'));
      // The value may follow the mouse with a delay, so it is polled. The exact percentage depends
      // on the width of the slider; that it has grown is enough, and the amount is then worked out
      // from it.
      await expect.poll(percent).toBeGreaterThan(60);
      await expect(amount).toHaveValue(String((await percent()) * 2));
      await slider.press('End');
      await expect(amount).toHaveValue('200');
      await slider.press('ArrowLeft');
      await expect(amount).toHaveValue('198');
      await shot(`TradeSlider-${theme}`);
    });

    test('an amount is emptied with one press', async ({ page, shot }) => {
      const state = await open(page, 'ClearInput');
      const filled = state('filled');
      await filled.getByTestId(inputIds.clear).click();
      await expect(filled.getByTestId(inputIds.number)).toHaveValue('');
      await expect(filled.getByTestId(inputIds.clear)).toHaveCount(0);
      await shot(`ClearInput-${theme}`);
    });

    test('a text is emptied with one press and can be typed anew', async ({ page }) => {
      await open(page, 'ClearButtonTextInput');
      const field = page.getByPlaceholder('Type here');
      await field.fill('BTC');
      await page.getByTestId(inputIds.clear).click();
      await expect(field).toHaveValue('');
      await expect(field).toBeFocused();
    });

    for (const [name, role, choice] of [
      ['CheckBox', 'checkbox', 'Don’t ask again'],
      ['CheckBoxItem', 'checkbox', 'Don’t show this again'],
      ['RadioList', 'radio', 'Market order'],
      ['CheckItemView', 'radio', 'Recurring buy'],
      ['ZorvikSwitch', 'switch', 'Price alerts'],
    ] as const) {
      test(`${name} reports a press`, async ({ page, shot }) => {
        await open(page, name);
        const chosen = page.getByRole(role, { name: choice }).first();
        // Read first, so that the test asks only for a change and doesn't depend on how the
        // gallery page begins.
        const before = await chosen.isChecked();
        await chosen.click();
        await expect(chosen).toBeChecked({ checked: !before });
        await shot(`${name}-${theme}`);
      });
    }

    test('keys press whatever can be pressed, and arrows lead from choice to choice', async ({ page, shot }) => {
      await open(page, 'CheckBox');
      const tick = page.getByRole('checkbox', { name: 'Don’t ask again' });
      await tick.press('Space');
      await expect(tick).toBeChecked();

      await open(page, 'RadioList');
      const [limit, market] = [page.getByRole('radio', { name: 'Limit' }), page.getByRole('radio', { name: 'Market' })];
      // An arrow moves the focus alone, unlike in the browser's own radio buttons, where it would
      // also choose. Space makes the choice.
      await limit.press('ArrowDown');
      await expect(market).toBeFocused();
      await expect(limit).toBeChecked();
      await shot(`RadioList-focus-${theme}`);
      await market.press('Space');
      await expect(market).toBeChecked();
      await market.press('Tab');
      await expect(market).not.toBeFocused();

      await open(page, 'SheetContentWrap');
      await page.getByRole('link', { name: 'All fees' }).press('Enter');
      await expect(page.getByText('The page with all fees')).toBeVisible();
    });

    test('one of several choices holds, and can be taken back', async ({ page, shot }) => {
      await open(page, 'RadioGroup');
      const week = page.getByRole('radio', { name: 'Every week' });
      await week.click();
      await expect(week).toBeChecked();
      await expect(page.getByRole('radio', { name: 'Every day' })).not.toBeChecked();
      // A second press takes the choice back, which a radio button of the browser wouldn't do.
      await week.click();
      await expect(week).not.toBeChecked();
      await expect(page.getByRole('radio', { name: 'Every month' })).toBeDisabled();
      await shot(`RadioGroup-${theme}`);
    });

    test('a sheet asks one question', async ({ page, shot }) => {
      await open(page, 'CheckItemSheet');
      await openButton(page).click();
      await expect(page.getByRole('radio', { name: 'The price rises' })).toBeChecked();
      await shot(`CheckItemSheet-${theme}`);
      await page.getByRole('radio', { name: 'The price falls' }).click();
      await expect(page.getByTestId(galleryIds.answers)).toHaveText('down');
      await expect(page.getByTestId(overlayIds.sheet)).toHaveCount(0);
    });

    test('a page with one question closes with its answer', async ({ page, shot }) => {
      await open(page, 'CheckItemPage');
      await shot(`CheckItemPage-${theme}`);
      // This choice leaves the page open; the next one ends it.
      await page.getByRole('radio', { name: 'Neither' }).click();
      await expect(page.getByTestId(galleryIds.page('CheckItemPage'))).toBeVisible();
      await page.getByRole('radio', { name: 'The price falls' }).click();
      await expect(page.getByTestId(galleryIds.page('CheckItemPage'))).toHaveCount(0);
    });

    for (const [name, tab] of [
      ['SwitchTabBar', 'Sell'],
      ['SliderBar', 'Set myself'],
      ['SliderTopBar', 'History'],
      ['TitleSelector', '90 days'],
    ] as const) {
      test(`${name} switches`, async ({ page, shot }) => {
        await open(page, name);
        const chosen = page.getByRole('tab', { name: tab }).first();
        await chosen.click();
        await expect(chosen).toHaveAttribute('aria-selected', 'true');
        await shot(`${name}-${theme}`);
      });
    }

    for (const [name, first, second] of [
      ['TwoTabPager', 'Open orders', 'History'],
      ['IndicatorViewPager', 'Placed', 'Trades'],
      ['TopTabBar', 'Summary', 'Detail'],
    ] as const) {
      test(`${name} draws a page when it is first shown, and turns by title and swipe`, async ({ page, shot }) => {
        await open(page, name);
        const [firstPage, secondPage] = [page.getByText(`${first} page`), page.getByText(`${second} page`)];
        await expect(firstPage).toBeInViewport();
        // Not merely out of view: the second page isn't in the document at all before its title is
        // pressed.
        await expect(secondPage).toHaveCount(0);
        await page.getByRole('tab', { name: second }).click();
        await expect(secondPage).toBeInViewport();
        await expect(firstPage).not.toBeInViewport();
        // Starts 130 left of the middle and ends 130 right of it, which is 260 towards the first
        // page. The mouse stays down, as the release belongs to the next step.
        await pull(page, secondPage, 260, -130);
        // The page can be used before it stands still.
        await atOnce(page, async () => {
          await page.mouse.up();
          // What is inert takes no presses, so the mark has to be gone from around the first page
          // soon after the release, not only when the movement ends.
          await expect(page.locator('[inert]', { has: firstPage })).toHaveCount(0);
        });
        await expect(firstPage).toBeInViewport();
        await expect(page.getByRole('tab', { name: first })).toHaveAttribute('aria-selected', 'true');
        await shot(`${name}-${theme}`);
      });
    }

    test('an owner turns the pages of a title strip', async ({ page, shot }) => {
      await open(page, 'SingleTitleViewPager');
      await page.getByText('Second').click();
      await expect(page.getByRole('tab', { name: 'Withdraw' })).toHaveAttribute('aria-selected', 'true');
      await shot(`SingleTitleViewPager-${theme}`);
    });

    test('the current filter opens a menu of finer choices', async ({ page, shot, advance }) => {
      await open(page, 'TopSelectorBar');
      const chip = page.getByTestId('top_select_grid');
      // The first press only picks the filter, with spot as its finer choice; the one after the
      // pause finds it picked and opens the menu.
      await chip.click();
      await expect(page.getByTestId(galleryIds.answers)).toHaveText('grid, spot');
      // Lets a moment pass. A press that comes sooner is the second tap of a double tap, which opens nothing.
      await advance(400);
      await chip.click();
      await shot(`TopSelectorBar-${theme}`);
      await page.getByRole('menuitem', { name: 'Futures grid bots' }).click();
      await expect(page.getByTestId(galleryIds.answers)).toHaveText('grid, futures');
      await expect(chip).toContainText('Futures grid');
    });

    test('a menu closes by its entries, by a tap beside it and by the back button', async ({ page, shot }) => {
      await open(page, 'DropDownView');
      const anchor = page.getByText('2 decimals');
      await anchor.click();
      await shot(`DropDownView-${theme}`);
      await page.keyboard.press('Escape');
      await expect(page.getByRole('menu')).toHaveCount(0);
      await anchor.click();
      // Near the corner, as the middle of this layer may lie under the menu.
      await page.getByTestId(popoverIds.outside).click({ position: { x: 5, y: 5 } });
      await expect(page.getByRole('menu')).toHaveCount(0);
      await anchor.click();
      await page.getByRole('menuitem', { name: '0 decimals' }).click();
      await expect(page.getByRole('menu')).toHaveCount(0);
      await expect(page.getByText('0 decimals')).toBeVisible();
    });

    test('a hint stands beside what it explains', async ({ page, shot }) => {
      await open(page, 'Popover');
      await openButton(page).click();
      await expect(page.getByText('Addresses that you save')).toBeInViewport();
      await shot(`Popover-${theme}`);
      await page.keyboard.press('Escape');
      await expect(page.getByText('Addresses that you save')).toHaveCount(0);
    });

    test('an area without a look of its own takes presses', async ({ page }) => {
      await open(page, 'TouchableNoFeedBack');
      await page.getByText('Pressed 0').click();
      await expect(page.getByText('Pressed 1')).toBeVisible();
    });

    test('a chip lights up', async ({ page, shot }) => {
      await open(page, 'SelectText');
      await page.getByText('Savings').click();
      await expect(page.getByRole('button', { name: 'Savings' })).toHaveAttribute('aria-pressed', 'true');
      await shot(`SelectText-${theme}`);
    });

    test('a header gives its place to a search and takes it back', async ({ page, shot, advance }) => {
      await open(page, 'NavSearchBar');
      const field = page.getByTestId(headerIds.searchField);
      // The taps may be quick: typing between them makes each one count.
      await atOnce(page, async () => {
        await page.getByTestId(headerIds.search).click();
        await expect(field).toBeFocused();
        await page.keyboard.type('btc');
        await expect(page.getByTestId(galleryIds.answers)).toHaveText('btc');
        await shot(`NavSearchBar-${theme}`);
        await page.getByTestId(headerIds.cancelSearch).click();
        await expect(page.getByTestId(galleryIds.answers)).toHaveText('');
      });
      // Lets a moment pass. A press that comes sooner is the second tap of a double one.
      await advance(300);
      await page.getByTestId(headerIds.search).click();
      await expect(field).toHaveValue('');
    });

    test('a header has room for a button', async ({ page, shot }) => {
      await open(page, 'NavigationHeader');
      await page.getByLabel('Share').click();
      await expect(page.getByText('Shared 1')).toBeVisible();
      await shot(`NavigationHeader-${theme}`);
    });

    test('a long list answers with its choice', async ({ page, shot }) => {
      await open(page, 'Selector');
      await page.getByTestId('selector').click();
      await page.getByTestId(headerIds.search).click();
      await page.getByTestId(headerIds.searchField).fill('x');
      await expect(page.getByTestId(toolIds.noOption)).toBeVisible();
      await page.getByTestId(headerIds.searchField).fill('co');
      await expect(page.getByTestId(toolIds.option('alaska'))).toHaveCount(0);
      await shot(`SelectorPage-${theme}`);
      await page.getByTestId(toolIds.option('colorado')).click();
      await expect(page.getByTestId('selector')).toHaveText('Colorado');
      await shot(`Selector-${theme}`);
    });

    test('a code is read from a picture, or typed where there is no camera', async ({ page, shot }) => {
      await open(page, 'RQScanner');
      await openButton(page).click();
      // The spaces around the text are cut off before it is given as the answer.
      await page.getByTestId(toolIds.scanText).fill(' bc1qtyped ');
      await shot(`RQScanner-${theme}`);
      await page.getByTestId(toolIds.scanUse).click();
      await expect(page.getByTestId(galleryIds.answers)).toHaveText('bc1qtyped');

      await openButton(page).click();
      await expect(page.getByTestId(toolIds.scanText)).toBeVisible();
      // The wait has to begin before the press, or the chooser might open unheard.
      const [chooser] = await Promise.all([
        page.waitForEvent('filechooser'),
        page.getByTestId(toolIds.scanPicture).click(),
      ]);
      await chooser.setFiles(CODE);
      // The answers add up on the page: the typed one stays in front, and the code is passed on
      // whole, with its amount.
      await expect(page.getByTestId(galleryIds.answers)).toHaveText('bc1qtyped, bitcoin:bc1qpicture?amount=0.5');
    });

    test('the camera answers with the first code that it sees', async ({ page, shot }) => {
      // Init scripts run before the scripts of the page, so this comes before open. The picture
      // travels as a data URL, because the function in the page can't read files.
      await page.addInitScript(showToCamera, `data:image/png;base64,${await readFile(CODE, 'base64')}`);
      await open(page, 'RQScanner');
      await openButton(page).click();
      await expect(page.getByText('Point the camera at a QR code')).toBeVisible();
      await shot(`RQScanner-camera-${theme}`);
      await page.evaluate(() => window.dispatchEvent(new Event('show-code')));
      await expect(page.getByTestId(galleryIds.answers)).toHaveText('bitcoin:bc1qpicture?amount=0.5');
      await expect(page.getByTestId(toolIds.scanner)).toHaveCount(0);
    });

    test('a video plays in a frame as wide as the screen', async ({ page, shot }) => {
      // The player is answered from here, so the test doesn't need the real one; the rule must be
      // set before the frame loads.
      await page.route('https://www.youtube.com/**', (route) => route.fulfill({ body: '<p>The player</p>' }));
      await open(page, 'useYoutubePlayer');
      await openButton(page).click();
      const frame = page.getByTestId(toolIds.video).locator('iframe');
      await expect(frame).toHaveAttribute('width', '390');
      await expect(frame.contentFrame().getByText('The player')).toBeVisible();
      await shot(`YoutubePlayer-${theme}`);
    });

    for (const name of [
      'TextInput',
      'FormField',
      'LabelInput2',
      'HairLineDivider',
      'TradeGuideTipBar',
      'SearchHeader',
    ]) {
      test(`${name} is drawn`, async ({ page, shot }) => {
        await open(page, name);
        await shot(`${name}-${theme}`);
      });
    }

    test('an explanation answers also when the back button closes it', async ({ page }) => {
      await open(page, 'SingleAlert');
      await openButton(page).click();
      await expect(page.getByTestId(overlayIds.dialog)).toBeVisible();
      await page.keyboard.press('Escape');
      // Escape counts as an answer as well; without one, whoever waits for the alert would wait
      // on.
      await expect(page.getByTestId(galleryIds.answers)).toHaveText('true');
    });
  });
}

test.describe('where points group thousands', { tag: '@ui-kit' }, () => {
  test.use({ locale: 'de-DE' });

  test('a field tells which number it reads, at the lower edge of the window too', async ({ page }) => {
    const state = await open(page, 'NumberInput');
    const field = state('negative allowed').getByTestId(inputIds.number);
    const box = await field.boundingBox();
    if (!box) throw new Error('There is no field.');
    // Puts the lower edge of the window at that of the field, so a line below the field would be
    // out of view unless the page makes room for it.
    const height = Math.round(box.y + box.height);
    await page.setViewportSize({ width: 390, height });
    // The app follows the window a moment later.
    await page.waitForFunction((low) => document.documentElement.scrollHeight === low, height);
    // In this locale 10.000 could be meant as ten thousand, but the field reads it as 10 and says
    // so. For 10.5 below there is no such doubt, and the line goes away.
    await field.fill('10.000');
    await expect(page.getByText('= 10', { exact: true })).toBeInViewport({ ratio: 1 });
    await field.fill('10.5');
    await expect(page.getByText(/^= /)).toHaveCount(0);

    // A user who scrolls on right after typing isn't taken back to the field: a button would move away under the
    // finger.
    await page.setViewportSize({ width: 390, height: 300 });
    await field.fill('20.000');
    // Brings the field into view and the mouse over it, as the wheel acts where the mouse is.
    await field.hover();
    await page.mouse.wheel(0, -2000);
    await expect(field).not.toBeInViewport();
    // The line has come, and the field is checked again after it, because showing the line is what
    // could scroll the page back.
    await expect(page.getByText('= 20', { exact: true })).toBeAttached();
    await expect(field).not.toBeInViewport();
  });
});
