/*
 * Pushes messages to a signed-in phone through the sandbox and checks where a press on them leads,
 * what becomes of the forms and questions that were open, and who gets them. `allowMessages` comes
 * first in each test's messaging: it signs in, turns messages on and waits until the sandbox has
 * tied the phone to the account. After that `push`, or a price that fills an order, makes the
 * message, and the test presses open or leave in its window. `phoneOf` shows from the sandbox's
 * side whose phone it is, which the page itself doesn't tell.
 */
import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { botIds } from '@/features/bots/testIds';
import { securityIds } from '@/features/security/testIds';
import { settingsIds } from '@/features/settings/testIds';
import { signInIds } from '@/features/sign-in/testIds';
import { tradingIds } from '@/features/trading/testIds';
import { transferIds } from '@/features/transfers/testIds';
import { walletIds } from '@/features/wallet/testIds';
import { messageIds } from '@/platform/testIds';
import { coinIds } from '@/ui/coins/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { OUTSIDE_ADDRESS } from '../sandbox/outsideAddress';
import { READY_ACCOUNT } from '../sandbox/readyAccount';
import { expectSignedIn, openByHand, signIn, signOut, typePassword } from './account';
import { expect, type TestSandbox, test } from './fixtures';

/**
 * The last test makes this account in the sandbox and signs it in on the same phone after
 * READY_ACCOUNT.
 */
const OTHER = { email: 'ben@zorvik.test', password: 'Sunflower7' };

const press = (page: Page, id: string) => page.getByTestId(id).click();
const message = (page: Page) => page.getByTestId(messageIds.window);
/**
 * `selected: true` matches the tab just while it is the chosen one, so one check shows both that
 * the page is open and that it stands on the orders.
 */
const manualOrders = (page: Page) => page.getByRole('tab', { name: 'Manual', selected: true });

/** The user whose messages this phone gets. */
async function phoneOf(sandbox: TestSandbox): Promise<string | null | undefined> {
  // Looks at the first phone alone. The result is undefined when no phone is registered, and null
  // when one is there without an account; a test that waits for null isn't content with a missing
  // phone.
  const phones = await (await fetch(`${sandbox.url}/sandbox/phones`)).json();
  return phones[0]?.account;
}

/**
 * The answer counts the phones that the message went to. With the default `data` the message names
 * no page.
 */
const push = (sandbox: TestSandbox, account: string, data: object = {}): Promise<{ phones: number }> =>
  sandbox.command('push', { account, title: 'News', body: 'Something for you', data });

const setPrice = (sandbox: TestSandbox, price: string) => sandbox.command('prices', { symbol: 'BTC/USD', price });

/** Places orders that wait for the price to fall. */
async function placeOrders(page: Page, prices: readonly string[]): Promise<void> {
  await openByHand(page);
  // `count` starts at 0: after the price 59000 the list must have 1 order, after 58000 it must
  // have 2. So the account may have no open order before the call.
  for (const [count, price] of prices.entries()) {
    await page.getByTestId(tradingIds.priceField).fill(price);
    await page.getByTestId(tradingIds.quantity).fill('0.01');
    await press(page, tradingIds.submit);
    await expect(page.getByTestId(tradingIds.openOrder)).toHaveCount(count + 1);
    // The list can be sooner than the answer, which empties the form.
    await expect(page.getByTestId(tradingIds.priceField)).toHaveValue('');
  }
}

/** Signs in, and turns messages on in the settings. */
async function allowMessages(page: Page, sandbox: TestSandbox): Promise<void> {
  await signIn(page);
  await press(page, walletIds.settings);
  await press(page, settingsIds.entry('settings'));
  await press(page, settingsIds.reminders);
  await press(page, settingsIds.allowNotifications);
  // The press returns before the sandbox knows the phone. A push sent earlier could find no phone,
  // and the test would then wait for a message that never comes.
  await expect.poll(() => phoneOf(sandbox)).toBe(READY_ACCOUNT.email);
}

test.describe('messages', { tag: '@push' }, () => {
  test('an order is filled, and a tap on the message leads to it, also when it starts the app', async ({
    page,
    sandbox,
    shot,
  }) => {
    // At 60000 both orders, at 59000 and 58000, lie below the market and stay open until the price
    // falls.
    await setPrice(sandbox, '60000');
    await allowMessages(page, sandbox);
    await placeOrders(page, ['59000', '58000']);
    // Reaches the first order's price and not the second's, which is kept for the start of the app
    // further down.
    await setPrice(sandbox, '59000');
    await expect(message(page)).toHaveText(/Order filled: Bought 0.01 BTC/);
    await shot('push');
    await press(page, messageIds.open);
    await expect(manualOrders(page)).toBeInViewport();
    // The next message leads back to the orders, although the user has changed to the list of bots.
    await page.getByRole('tab', { name: 'Bots' }).click();
    await push(sandbox, READY_ACCOUNT.email, { page: 'HistoryOrder', position: '1' });
    await press(page, messageIds.open);
    await expect(manualOrders(page)).toBeInViewport();

    // The app's page is gone before the price falls to 58000, so the second order is filled while
    // nothing runs. Its message has to be there when the app is loaded again.
    await page.goto('about:blank');
    await setPrice(sandbox, '58000');
    await page.goto('/');
    await press(page, messageIds.open);
    await expect(manualOrders(page)).toBeInViewport();
  });

  test('a message leads only where links may lead, and can be left alone', async ({ page, sandbox }) => {
    await allowMessages(page, sandbox);
    await push(sandbox, READY_ACCOUNT.email, { page: 'DevPage' });
    await press(page, messageIds.open);
    await push(sandbox, READY_ACCOUNT.email, { page: 'Security' });
    await press(page, messageIds.leave);
    await expect(message(page)).toHaveCount(0);
    // One check for both messages: neither the opened one for DevPage nor the one for Security
    // that was left may have led away from here.
    await expect(page.getByTestId(navigationIds.tab('ACCOUNT'))).toBeInViewport();
    const ether = page.getByRole('button', { name: 'ETH - Ethereum' });
    // The message opens the page for deposits of ETH, even if the user has changed that page to BTC since: an address
    // for BTC isn't one for ETH.
    for (const again of [true, false]) {
      await push(sandbox, READY_ACCOUNT.email, { page: 'Deposit', currentCoin: 'ETH' });
      await press(page, messageIds.open);
      await expect(ether).toBeInViewport();
      // The first round goes on to change the coin to BTC, so that the second starts from the
      // wrong coin. The second ends with its check.
      if (!again) continue;
      await ether.click();
      await press(page, transferIds.choice('BTC'));
      // Without this wait the next round could find the old ETH button and pass before the change
      // to BTC has shown.
      await expect(ether).toHaveCount(0);
    }
  });

  test('a question waits with its page, and goes when the message leads to another one in its place', async ({
    page,
    sandbox,
  }) => {
    const bots = { account: READY_ACCOUNT.email, running: 2, symbols: ['BTC/USDT', 'ETH/USDT'] };
    // The sandbox answers with the ids of the two bots, and `toBot` picks one by its place.
    const { running } = await sandbox.command('bots', bots);
    const openByMessage = async (data: object) => {
      await push(sandbox, READY_ACCOUNT.email, data);
      await press(page, messageIds.open);
    };
    const toBot = (place: number) =>
      openByMessage({ page: 'BotDetail', orderId: running[place], orderType: 'grid_v4' });
    const question = page.getByTestId(overlayIds.dialog);
    await allowMessages(page, sandbox);
    await press(page, navigationIds.tab('BUY_SELL'));
    await placeOrders(page, ['10000']);
    await press(page, tradingIds.cancel);
    await expect(question).toBeInViewport();
    await toBot(0);
    // The question is out of the way: what stands here can be pressed.
    await press(page, botIds.pageMore);
    await expect(page.getByTestId(overlayIds.sheet)).toBeInViewport();
    await toBot(1);
    // The sheet belongs to the first bot's page and has to go with it when the second bot's page
    // comes.
    await expect(page.getByTestId(overlayIds.sheet)).toHaveCount(0);
    // One step back is enough to reach the order's question, because the second bot's page took
    // the place of the first instead of lying on top of it.
    await page.goBack();
    // A trial click checks that the button could be pressed and doesn't press it, so the question
    // is still open for the next message.
    await question.getByTestId(overlayIds.action(0)).click({ trial: true });
    await openByMessage({ page: 'main.MARKET' });
    await expect(question).toHaveCount(0);
  });

  test('a withdrawal stays as it was typed when a message is about its coin, and is off when it is about another', async ({
    page,
    sandbox,
  }) => {
    await allowMessages(page, sandbox);
    const openByMessage = async (data: object) => {
      await push(sandbox, READY_ACCOUNT.email, data);
      await press(page, messageIds.open);
    };
    // On a screen this small the form of a withdrawal scrolls.
    await page.setViewportSize({ width: 360, height: 560 });
    await openByMessage({ page: 'withdraw', currentCoin: 'USDT' });
    await page.getByTestId(coinIds.address).fill(OUTSIDE_ADDRESS);
    await page.getByTestId(transferIds.amount).fill('50');
    await press(page, transferIds.submit);
    const question = page.getByTestId(overlayIds.money);
    await expect(question).toBeInViewport();
    // The first round closes the open question; the other two, one of them without a coin, check
    // that it stays closed and that the form keeps its amount.
    for (const coin of [{ currentCoin: 'USDT' }, {}, { currentCoin: 'USDT' }]) {
      await openByMessage({ page: 'withdraw', ...coin });
      await expect(question).toHaveCount(0);
      await expect(page.getByTestId(transferIds.amount)).toHaveValue('50');
    }
    // The question comes up again without any typing, so the form is still complete.
    await press(page, transferIds.submit);
    await expect(question).toBeInViewport();
    await openByMessage({ page: 'Security' });
    await expect(page.getByTestId(securityIds.factors)).toBeInViewport();
    await openByMessage({ page: 'withdraw', currentCoin: 'ETH' });
    await expect(page.getByRole('button', { name: 'ETH - Ethereum' })).toBeInViewport();
    await expect(question).toHaveCount(0);
  });

  test('nobody gets the messages of the user before', async ({ page, sandbox }) => {
    await sandbox.command('accounts', OTHER);
    await allowMessages(page, sandbox);
    await push(sandbox, READY_ACCOUNT.email);
    await press(page, messageIds.leave);
    await press(page, navigationIds.tab('ACCOUNT'));
    await signOut(page);
    // Signing out on the page and letting go of the phone in the sandbox are two events; the push
    // below counts on the second.
    await expect.poll(() => phoneOf(sandbox)).toBeNull();
    expect(await push(sandbox, READY_ACCOUNT.email)).toEqual({ phones: 0 });

    await press(page, signInIds.promptSignIn);
    await typePassword(page, OTHER);
    await expectSignedIn(page, OTHER.email);
    await expect.poll(() => phoneOf(sandbox)).toBe(OTHER.email);
    // The phone has a user again, but a message for the former one must still reach no phone.
    expect(await push(sandbox, READY_ACCOUNT.email)).toEqual({ phones: 0 });
    await push(sandbox, OTHER.email);
    await expect(message(page)).toHaveCount(1);
  });
});
