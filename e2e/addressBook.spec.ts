/*
 * Drives the address book through the browser, from an empty list to a withdrawal that uses a
 * saved address. Tests start with openBook, except the one that begins at a coin's own page; it
 * creates the account, signs in and reaches the book through the send form, which stays in the
 * page below. fillAddress then fills in a new entry without saving it, and send takes over once a
 * chosen address is back in the form. ANN is shared by the account setup, the sign-in and the
 * typing of codes, so these have to agree.
 */
import type { Page } from '@playwright/test';
import { addressIds } from '@/features/address-book/testIds';
import { historyIds, transferIds } from '@/features/transfers/testIds';
import { walletIds } from '@/features/wallet/testIds';
import { servicePath } from '@/lib/common/wireHosts';
import { WALLET_SERVICE_PATHS } from '@/lib/trade/wirePaths';
import { coinIds } from '@/ui/coins/testIds';
import { headerIds } from '@/ui/headers/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { OUTSIDE_ADDRESS } from '../sandbox/outsideAddress';
import { signInWithCode } from './account';
import { typeCodes } from './confirmations';
import { expect, type TestSandbox, test } from './fixtures';

const ANN = { email: 'ann@zorvik.test', password: 'Sunflower7' };
/**
 * The mix of upper and lower case is a checksum. Changing the case of one letter therefore spoils
 * the address, while writing it all in lower case merely drops the checksum.
 */
const ETHER = '0x5aAeb6053F3E94C9b9A09f33669435E7Ef1BeAed';
const SHARED = `rShared${'a1'.repeat(13)}`;
const FRIEND = 'TSG5MMxrio1h8wT7D4XGz4XuxJGXwPhZBj';

/** The form from which the book was opened stays below, with its own fields. */
const onTop = (page: Page, id: string) => page.getByTestId(id).last();

/**
 * The account has to exist before the sign-in. Going through the send form gives a chosen address
 * a form to return to, and it is also why later steps need onTop: that form's fields share test
 * ids with those of a new address.
 */
async function openBook(page: Page, sandbox: TestSandbox): Promise<void> {
  await sandbox.command('accounts', { ...ANN, phone: '', authenticator: true, balances: { USDT: '5000', XRP: '300' } });
  await signInWithCode(page, sandbox, ANN);
  await page.getByTestId(walletIds.action('send')).click();
  await page.getByTestId(transferIds.send).click();
  await page.getByTestId(transferIds.addressBook).click();
}

/**
 * Leaves the form filled but unsaved, so that a caller can look at it first, or press save twice.
 * The wait for the name field matters: until the new form is there, onTop would find the address
 * field of the send form below and fill that one.
 */
async function fillAddress(page: Page, address: string, name: string): Promise<void> {
  await page.getByTestId(addressIds.add).click();
  await expect(page.getByTestId(addressIds.name)).toBeInViewport();
  await onTop(page, coinIds.address).fill(address);
  await page.getByTestId(addressIds.name).fill(name);
}

/** Sends coins to the address that has been chosen for the form. */
async function send(page: Page, sandbox: TestSandbox, address: string): Promise<void> {
  // The choice in the book has to reach the form before the amount is typed, or the rest would
  // test a withdrawal to some other address.
  await expect(onTop(page, coinIds.address)).toHaveValue(address);
  await page.getByTestId(transferIds.amount).fill('100');
  await page.getByTestId(transferIds.submit).click();
  await expect(page.getByTestId(overlayIds.fact('address'))).toContainText(address);
  // Button 1 of a sheet goes ahead and button 0 goes back. The address is checked before this
  // press, as it is the last look at it before the codes.
  await page.getByTestId(overlayIds.action(1)).click();
  await typeCodes(page, sandbox, ANN.email);
  await page.getByTestId(transferIds.followWithdrawal).click();
  await expect(page.getByTestId(historyIds.record)).toContainText(address);
}

for (const theme of ['light', 'dark'] as const) {
  test.describe(theme, { tag: '@address-book' }, () => {
    // The setting holds for this describe block alone, which is why each theme gets a block of its
    // own.
    test.use({ theme });

    test('an address is saved, and coins are sent to it', async ({ page, sandbox, shot }) => {
      await openBook(page, sandbox);
      await expect(page.getByText("You haven't saved an address yet")).toBeVisible();
      await shot(`address-book-empty-${theme}`);
      await fillAddress(page, OUTSIDE_ADDRESS, 'My wallet');
      await shot(`address-add-${theme}`);
      await page.getByTestId(addressIds.save).click();
      await page.getByTestId(addressIds.saved('My wallet')).click();
      await shot(`address-settings-${theme}`);
      await page.getByTestId(addressIds.action('withdraw')).click();

      await send(page, sandbox, OUTSIDE_ADDRESS);
    });
  });
}

test.describe('address book', { tag: '@address-book' }, () => {
  test('what is wrong with a field that is left leaves the button below it where it is pressed', async ({
    page,
    sandbox,
  }) => {
    await openBook(page, sandbox);
    await fillAddress(page, OUTSIDE_ADDRESS, 'A name that is longer than any address may have');
    // The name is too long already, but its field still has the focus, so nothing is said yet.
    await expect(page.getByRole('alert')).toHaveCount(0);
    const joins = page.getByTestId(addressIds.joins);
    // Pressing here takes the focus from the name field, which brings up the alert. The point is 4
    // pixels below the top edge of the control, so even a small shift of the layout during the
    // press would make it miss, and the box would stay unchecked.
    await joins.click({ position: { x: 40, y: 4 } });
    await expect(joins).toBeChecked();
    await expect(page.getByRole('alert')).toBeVisible();
  });

  test('a new address is for the coin that people were about to send', async ({ page, sandbox }) => {
    // openBook is not used here, because the coin and the chain must be picked before the book is
    // opened: ETH from the wallet, then BEP20.
    await sandbox.command('accounts', { ...ANN, phone: '', authenticator: true, balances: { ETH: '2' } });
    await signInWithCode(page, sandbox, ANN);
    await page.getByTestId(walletIds.coin('ETH')).click();
    await page.getByTestId(walletIds.coinAction('send')).click();
    await page.getByTestId(coinIds.chain('BEP20(BSC)')).click();
    await page.getByTestId(transferIds.addressBook).click();
    // 0x5aAeb… becomes 0x5aaeb…: the same hexadecimal digits, but the case no longer fits the
    // checksum, so the save is refused. The form stays open with the name in it, and just the
    // address is filled in again below.
    await fillAddress(page, ETHER.replace('5aA', '5aa'), 'My wallet');
    await page.getByTestId(addressIds.save).click();
    await expect(page.getByText('A letter or digit in this address is wrong. Copy it again.')).toBeVisible();
    await onTop(page, coinIds.address).fill(ETHER);
    await page.getByTestId(addressIds.save).click();
    // Neither coin nor chain was touched in the form for the new address, so both can only have
    // come from the send form.
    await expect(page.getByTestId(addressIds.saved('My wallet'))).toContainText('BNB Smart Chain (BEP20)');
    await expect(page.getByTestId(addressIds.saved('My wallet'))).toContainText('ETH');
  });

  test('coins go to the whitelist alone, once that is switched on with codes', async ({ page, sandbox, shot }) => {
    const toast = page.getByTestId(overlayIds.toast);
    const whitelistOnly = page.getByTestId(addressIds.whitelistOnly);
    // The whitelist beside the list can have the address, too.
    const saved = (name: string) => page.getByTestId(addressIds.saved(name)).first();
    // Opens the settings of a saved address and presses one of the actions there.
    const choose = async (name: string, action: string) => {
      await saved(name).click();
      await page.getByTestId(addressIds.action(action)).click();
    };
    await openBook(page, sandbox);
    await fillAddress(page, OUTSIDE_ADDRESS, 'My wallet');
    await page.getByTestId(addressIds.save).click();
    await page.getByRole('tab', { name: 'Whitelist' }).click();
    await whitelistOnly.click();
    await shot('whitelist-question');
    await page.getByTestId(overlayIds.action(1)).click();
    // A wrong authenticator code must leave the switch off. The entry of codes stays open after
    // it, so the right codes can follow without a new start.
    await typeCodes(page, sandbox, ANN.email, '000000');
    await expect(toast).toContainText('authenticator');
    await expect(whitelistOnly).not.toBeChecked();
    await typeCodes(page, sandbox, ANN.email);
    await expect(whitelistOnly).toBeChecked();
    await shot('whitelist-on');

    await page.getByRole('tab', { name: 'All addresses' }).click();
    await choose('My wallet', 'withdraw');
    // The refusal leaves the settings of the address open, and the next step presses another
    // action there without choosing the address again.
    await expect(toast).toHaveText('You can only withdraw to addresses on your whitelist.');
    await page.getByTestId(addressIds.action('whitelist')).click();
    await shot('whitelist-join');
    await page.getByTestId(overlayIds.action(1)).click();
    await typeCodes(page, sandbox, ANN.email);
    await expect(saved('My wallet')).toContainText('Whitelist');
    await choose('My wallet', 'withdraw');
    await send(page, sandbox, OUTSIDE_ADDRESS);
  });

  test('an address of the whitelist is the same in lower case, and leaves as it was saved', async ({
    page,
    sandbox,
    shot,
  }) => {
    await openBook(page, sandbox);
    await page.getByRole('tab', { name: 'Whitelist' }).click();
    await page.getByTestId(addressIds.whitelistOnly).click();
    await page.getByTestId(overlayIds.action(1)).click();
    await typeCodes(page, sandbox, ANN.email);
    await expect(page.getByTestId(addressIds.whitelistOnly)).toBeChecked();
    // fillAddress does not fit, since the chain has to be chosen before the address is typed. The
    // box for joining the whitelist is not pressed either: added from this tab with the switch on,
    // the address joins anyway, and saving it asks for codes.
    await page.getByTestId(addressIds.add).click();
    await expect(page.getByTestId(addressIds.name)).toBeInViewport();
    await onTop(page, coinIds.chain('ERC20')).click();
    await onTop(page, coinIds.address).fill(ETHER);
    await page.getByTestId(addressIds.name).fill('My wallet');
    await page.getByTestId(addressIds.save).click();
    await typeCodes(page, sandbox, ANN.email);
    await expect(page.getByTestId(addressIds.saved('My wallet')).first()).toContainText('Whitelist');

    await page.getByTestId(headerIds.back).last().click();
    await page.getByTestId(coinIds.chain('ERC20')).click();
    // The book is closed by now, so a single address field is left and onTop is not needed.
    await page.getByTestId(coinIds.address).fill(ETHER.toLowerCase());
    await page.getByTestId(transferIds.amount).fill('100');
    await shot('whitelist-lower-case');
    await page.getByTestId(transferIds.submit).click();
    // The comparison minds the case, so this passes only if the sheet shows the address as it was
    // saved, not as it was typed.
    await expect(page.getByTestId(overlayIds.fact('address'))).toContainText(ETHER);
    await page.getByTestId(overlayIds.action(1)).click();
    await typeCodes(page, sandbox, ANN.email);
    await page.getByTestId(transferIds.followWithdrawal).click();
    await expect(page.getByTestId(historyIds.record)).toContainText(ETHER);
  });

  test('an address gets another name, and brings its memo into the form', async ({ page, sandbox, shot }) => {
    await openBook(page, sandbox);
    await page.getByTestId(addressIds.add).click();
    await expect(page.getByTestId(addressIds.name)).toBeInViewport();
    await onTop(page, coinIds.choose).click();
    await page.getByTestId(transferIds.choice('XRP')).click();
    await onTop(page, coinIds.address).fill(SHARED);
    await page.getByTestId(addressIds.name).fill('Other exchange');
    await page.getByTestId(addressIds.joins).click();
    await page.getByTestId(addressIds.save).click();
    // An XRP address without a memo raises a question first, and its button for going ahead cannot
    // be pressed yet. Button 0 leads back to the form, which has kept its fields.
    await expect(page.getByTestId(overlayIds.action(1))).toBeDisabled();
    await shot('address-without-memo');
    await page.getByTestId(overlayIds.action(0)).click();
    // The spaces around the number must be dropped: the card shows "Tag: 77", and the form later
    // holds exactly "77".
    await page.getByTestId(addressIds.memo).fill(' 77 ');
    await page.getByTestId(addressIds.save).click();
    await typeCodes(page, sandbox, ANN.email);
    const card = page.getByTestId(addressIds.saved('Other exchange'));
    await expect(card).toContainText('Tag: 77');
    await expect(card).toContainText('Whitelist');
    await shot('address-saved');

    await card.click();
    await page.getByTestId(addressIds.action('rename')).click();
    await page.getByTestId(addressIds.name).fill('Exchange');
    await shot('address-rename');
    await page.getByTestId(overlayIds.action(1)).click();
    // Test ids of saved addresses contain the name, so the card has to be looked up anew after the
    // change.
    await page.getByTestId(addressIds.saved('Exchange')).click();
    await page.getByTestId(addressIds.action('withdraw')).click();
    await expect(onTop(page, coinIds.address)).toHaveValue(SHARED);
    await expect(page.getByTestId(transferIds.memo)).toHaveValue('77');
    // An address that is chosen again replaces what was typed since.
    await page.getByTestId(coinIds.address).fill(FRIEND);
    await page.getByTestId(transferIds.addressBook).click();
    await page.getByTestId(addressIds.saved('Exchange')).click();
    await page.getByTestId(addressIds.action('withdraw')).click();
    await expect(onTop(page, coinIds.address)).toHaveValue(SHARED);
    // The form from which the book was opened is the one that people come back to.
    await page.getByTestId(headerIds.back).click();
    await expect(page.getByTestId(walletIds.action('send'))).toBeInViewport();
  });

  test('after a lost answer, or two quick presses, an address is saved once', async ({
    page,
    sandbox,
    expectError,
    shot,
  }) => {
    // The same path serves for losing an answer and for counting the saves, so both mean the same
    // call.
    const path = servicePath('walletApiHost') + WALLET_SERVICE_PATHS.addresses;
    const save = page.getByTestId(addressIds.save);
    await openBook(page, sandbox);
    await fillAddress(page, OUTSIDE_ADDRESS, 'My wallet');
    await save.dblclick();
    await expect(page.getByTestId(addressIds.saved('My wallet'))).toBeInViewport();

    // The lost answer makes the browser report an error, which has to be announced before it
    // happens.
    expectError(/ERR_|Failed to load/);
    // Set after the first address is stored, so that the single fault hits the save of "Ben".
    await sandbox.command('faults', { method: 'POST', path, kind: 'lose', times: 1 });
    await fillAddress(page, FRIEND, 'Ben');
    await save.click();
    await expect(page.getByTestId(overlayIds.dialog)).toContainText('Look at it before you try again');
    await page.getByTestId(overlayIds.action(0)).click();
    await expect(page.getByTestId(overlayIds.dialog)).toHaveCount(0);
    await expect(onTop(page, coinIds.address)).toHaveValue(FRIEND);
    const saves = (await sandbox.requests()).filter((request) => request.method === 'POST' && request.path === path);
    // One request for "My wallet" despite the double press, and one for "Ben": the app has not
    // repeated the lost one by itself.
    expect(saves).toHaveLength(2);
    await save.click();
    // The lost save did reach the book, so pressing again is answered with the name it has there
    // instead of a second entry.
    await expect(page.getByText('You have saved this address already, as "Ben".')).toBeVisible();
    await page.getByTestId(headerIds.back).last().click();
    await expect(page.getByTestId(addressIds.saved('Ben'))).toHaveCount(1);

    await page.getByTestId(addressIds.saved('Ben')).click();
    await page.getByTestId(addressIds.action('delete')).click();
    await shot('address-delete');
    await page.getByTestId(overlayIds.action(1)).click();
    await expect(page.getByTestId(addressIds.saved('Ben'))).toHaveCount(0);
    await expect(page.getByTestId(addressIds.saved('My wallet'))).toBeInViewport();
  });
});
