/*
 * Plays the life of a stake in the browser: coins are staked, rewards come and are claimed, and
 * the stake is renewed, runs out or is taken out early. A test makes an account with known
 * balances in the sandbox, goes to the staking pages and moves the clock by days with `advance`.
 * The amounts expected later follow from those balances. Money moves only after two steps,
 * `fillIn` for the form and `confirm` for the sheet that sums it up, and tests look at that sheet
 * or change it in between.
 */
import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { assetsIds } from '@/features/assets/testIds';
import { botIds } from '@/features/bots/testIds';
import { buyIds } from '@/features/buy-sell/buy/testIds';
import { buySellIds } from '@/features/buy-sell/testIds';
import { homeIds } from '@/features/home/testIds';
import { stakingIds } from '@/features/staking/testIds';
import { walletIds } from '@/features/wallet/testIds';
import { DAY } from '@/lib/common/durations';
import { servicePath } from '@/lib/common/wireHosts';
import { STAKING_PATHS, StakingOpType } from '@/lib/earn/wireStaking';
import { headerIds } from '@/ui/headers/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { callsOf, signIn } from './account';
import { expect, type TestSandbox, test, textOf } from './fixtures';

// The browser shows local time while the days of staking turn at midnight, UTC. With a zone behind
// UTC, the two disagree on the date for some hours of each day.
test.use({ timezoneId: 'America/New_York' });

/** Longest time that a test may take, in milliseconds. */
const LONGEST = 180_000;
/** Product that stakes ETH without a term. */
const FLEXIBLE = 1;
/** Product that stakes SOL for 30 days. */
const LOCKED = 5;
/** Product that stakes ETH for 90 days. */
const SOLD_OUT = 3;
const STAKER = { email: 'staker@zorvik.test', password: 'Staker2024' };
/**
 * Used twice for the lost answer: to place the fault, and to count the requests that reached the
 * sandbox.
 */
const stakePath = servicePath('stakingHost') + STAKING_PATHS.stake;

/**
 * The account has to exist before the sign-in. Its balances are the base of later sums: 100 SOL,
 * and 2 ETH of which 0.5 stay available once 1.5 are staked.
 */
async function enter(page: Page, sandbox: TestSandbox): Promise<void> {
  await sandbox.command('accounts', { ...STAKER, balances: { SOL: '100', ETH: '2', USD: '500' } });
  await signIn(page, STAKER);
}

async function openEarn(page: Page, sandbox: TestSandbox): Promise<void> {
  await enter(page, sandbox);
  await page.getByTestId(navigationIds.tab('ZORVIK')).click();
  await page.getByTestId(homeIds.entry('Earn')).click();
}

const money = (page: Page) => page.getByTestId(overlayIds.money);
const operation = (page: Page, type: StakingOpType) => page.getByTestId(stakingIds.operation(type));
/**
 * Takes the last line of a fact, so that a label above the value falls away. A text with a single
 * line comes back whole.
 */
const factOf = async (page: Page, name: string) =>
  (await textOf(money(page).getByTestId(overlayIds.fact(name)))).split('\n').at(-1);

/** Fills in a stake, up to the last press. */
async function fillIn(page: Page, amount: string): Promise<void> {
  // Ends with the confirming sheet open and nothing staked yet. The caller can still switch the
  // renewal there before calling `confirm`.
  await page.getByTestId(stakingIds.stake).click();
  await page.getByTestId(botIds.amount).fill(amount);
  const policy = page.getByTestId(stakingIds.policy);
  // The box may be ticked already, and a click would then clear it.
  if (!(await policy.isChecked())) await policy.click();
  await page.getByTestId(overlayIds.sheet).getByText('Continue').click();
}

/** Lets weeks pass, with a visit in each: a user who never asks for anything is signed out before a term is over. */
async function passWeeks(sandbox: TestSandbox, advance: (ms: number) => Promise<void>, weeks: number): Promise<void> {
  // One jump over the whole time would leave no visit in between. Each round therefore moves a
  // single week and waits until the page has asked for the active stakes again, so four rounds are
  // 28 days with four visits.
  for (let week = 0; week < weeks; week++) {
    // Counted before the clock moves, since the page may ask as soon as it does. A later count
    // could include that call, and the poll would wait for one more.
    const visits = await callsOf(sandbox, STAKING_PATHS.active);
    await advance(7 * DAY);
    await expect.poll(() => callsOf(sandbox, STAKING_PATHS.active)).toBeGreaterThan(visits);
  }
}

/**
 * An exact match keeps the click off longer texts on the sheet that merely contain the word.
 */
const confirm = (page: Page, action: string) => money(page).getByText(action, { exact: true }).click();

test.describe('staking', { tag: '@staking' }, () => {
  // At midnight, UTC, rewards come and terms change, which people are told before they go on. Tests begin after it.
  test.beforeEach(async ({ advance }) => {
    // Milliseconds until the next midnight, UTC. At 23:58 that is 120,000, less than the longest
    // test, so the clock jumps to midnight; at noon it is 43,200,000 and nothing happens.
    const left = DAY - (Date.now() % DAY);
    if (left < LONGEST) await advance(left);
  });

  test('one stake renews itself, the other is redeemed early for the fee that was shown', async ({
    page,
    sandbox,
    advance,
    shot,
  }) => {
    await openEarn(page, sandbox);
    // Taken after the account got its balances, which would otherwise count as a difference. The
    // last line compares with it: stakes, rewards and the fee may move coins about but must not
    // change the totals.
    const before = await sandbox.totals();
    await expect(page.getByTestId(stakingIds.product(LOCKED))).toBeVisible();
    await shot('staking-earn');
    await page.getByTestId(stakingIds.product(LOCKED)).click();
    await expect(page.getByTestId(stakingIds.staked)).toHaveText('0 SOL');
    await shot('staking-product-new');

    await page.getByTestId(stakingIds.stake).click();
    await expect(page.getByTestId(botIds.amount)).toBeVisible();
    await shot('staking-form');
    await page.getByTestId(overlayIds.action(0)).click();
    // Closing the form gives the focus back to the button that opened it, which matters to people
    // who use the keyboard.
    await expect(page.getByTestId(stakingIds.stake)).toBeFocused();
    await fillIn(page, '40');
    // Renewal is off until it is switched on here. The 40 SOL will renew and the 10 SOL staked
    // next will not, which tells the two apart for the rest of the test.
    await page.getByTestId(stakingIds.renewsNow).click();
    await shot('staking-confirm');
    await confirm(page, 'Stake');
    await expect(page.getByTestId(stakingIds.staked)).toHaveText('40 SOL');
    await fillIn(page, '10');
    await confirm(page, 'Stake');
    await expect(page.getByTestId(stakingIds.staked)).toHaveText('50 SOL');

    await advance(3 * DAY);
    await expect(operation(page, StakingOpType.ISSUE_PROFIT)).not.toHaveCount(0);
    await shot('staking-rewards');
    await page.getByTestId(stakingIds.claim).click();
    await expect(operation(page, StakingOpType.CLAIM_PROFIT)).toHaveCount(1);
    await expect(page.getByTestId(stakingIds.claim)).toHaveCount(0);

    await page.getByTestId(stakingIds.renewals).click();
    // The newest stake comes first: index 0 is the 10 SOL without renewal, index 1 the 40 SOL with
    // it.
    await expect(page.getByTestId(stakingIds.renews(1))).toBeChecked();
    await expect(page.getByTestId(stakingIds.renews(0))).not.toBeChecked();
    await shot('staking-renewals');
    await page.getByTestId(overlayIds.sheet).getByLabel('Close').click();

    await page.getByTestId(stakingIds.redeem).click();
    await expect(page.getByTestId(stakingIds.penalty)).toContainText('SOL');
    // The fee shown on the form is kept to compare it with the one on the confirming sheet, where
    // the user agrees to it.
    const fee = (await textOf(page.getByTestId(stakingIds.penalty))).split('\n').at(-1);
    await shot('staking-redeem');
    await page.getByTestId(overlayIds.sheet).getByText('Take out', { exact: true }).click();
    expect(await factOf(page, 'fee')).toBe(fee);
    // The promised time of arrival must stay the same in the entry for the coins on their way and
    // in the one for their return.
    const arrives = await factOf(page, 'arrives');
    await shot('staking-redeem-confirm');
    await confirm(page, 'Take out');
    await page.getByText('Stakes', { exact: true }).click();
    await expect(operation(page, StakingOpType.UNDER_REDEEM)).toContainText(String(arrives));
    await shot('staking-stakes');

    await advance(2 * DAY);
    await expect(operation(page, StakingOpType.UNSTAKE)).toContainText(String(arrives));
    await expect(page.getByTestId(stakingIds.staked)).toHaveText('40 SOL');
    // With the 3 and 2 days before, 28 more make 33, which is past the term of 30 days. The 40 SOL
    // have then been staked anew.
    await passWeeks(sandbox, advance, 4);
    await expect(operation(page, StakingOpType.RESTAKE)).toContainText('40 SOL');
    expect(await sandbox.totals()).toEqual(before);
  });

  test('a stake whose term is over says that it earns nothing, and its rewards count in the wallet', async ({
    page,
    sandbox,
    advance,
    shot,
  }) => {
    await openEarn(page, sandbox);
    await page.getByTestId(stakingIds.product(LOCKED)).click();
    await fillIn(page, '33.3');
    await expect(money(page)).toContainText('the coins earn nothing');
    // Switched on and off again, to see the warning go and come back. The stake is made without
    // renewal, so its term can run out.
    await page.getByTestId(stakingIds.renewsNow).click();
    await expect(money(page)).not.toContainText('the coins earn nothing');
    await page.getByTestId(stakingIds.renewsNow).click();
    await shot('staking-confirm-without-renewal');
    await confirm(page, 'Stake');
    await expect(page.getByTestId(stakingIds.staked)).toHaveText('33.3 SOL');
    await expect(page.getByTestId(stakingIds.ended)).toHaveCount(0);
    // Five weeks are 35 days, five more than the term.
    await passWeeks(sandbox, advance, 5);
    await expect(page.getByTestId(stakingIds.ended)).toContainText('33.3 SOL no longer earns rewards');
    await shot('staking-ended');
    // The first number in the entry is the reward. Without a match it is the empty string, which
    // counts as 0 in the sum below.
    const [reward = ''] = /[\d.]+/.exec(await textOf(operation(page, StakingOpType.UNCLAIM_PROFIT))) ?? [];

    await page.getByTestId(headerIds.back).last().click();
    await expect(page.getByTestId(stakingIds.product(LOCKED))).toContainText('Term over');
    await expect(page.getByTestId(stakingIds.product(LOCKED))).toContainText('SOL of rewards to claim');
    await shot('staking-list-ended');
    await page.getByTestId(headerIds.back).last().click();
    await page.getByTestId(navigationIds.tab('ACCOUNT')).click();
    // Staked coins still belong to the user, so the wallet shows the full 100 SOL and the reward
    // on top. Seven characters are compared, which leaves three decimals: 100.1234567 is looked
    // for as 100.123, whatever the wallet does with the digits behind.
    const all = String(100 + Number(reward));
    await expect(page.getByTestId(walletIds.coin('SOL'))).toContainText(all.slice(0, 7));
    await expect(page.getByText('so are coins that wait for you to collect them')).toBeVisible();
    await shot('staking-wallet-rewards');
  });

  test('after a lost answer exactly one stake exists', async ({ page, sandbox, expectError }) => {
    expectError(/ERR_EMPTY_RESPONSE|Failed to load resource/);
    await openEarn(page, sandbox);
    await expect(page.getByTestId(stakingIds.product(SOLD_OUT))).toBeVisible();
    await page.getByTestId(stakingIds.product(LOCKED)).click();
    await fillIn(page, '7');
    // Placed just before the stake is confirmed, and for one request only, so that the calls that
    // follow get their answers.
    await sandbox.command('faults', { method: 'POST', path: stakePath, times: 1, kind: 'lose' });
    await confirm(page, 'Stake');
    await page.getByTestId(overlayIds.dialog).getByTestId(overlayIds.action(0)).click();
    // The stake took effect although its answer was lost. The page must find that out by asking,
    // not by sending the stake again, and the single POST counted below proves it.
    await expect(page.getByTestId(stakingIds.staked)).toHaveText('7 SOL');
    const sent = (await sandbox.requests()).filter(
      ({ method, path }) => method === 'POST' && path.startsWith(stakePath),
    );
    expect(sent).toHaveLength(1);
  });

  test('the way to staking begins where coins are bought, and what is staked is found in the wallet', async ({
    page,
    sandbox,
    advance,
    shot,
  }) => {
    await enter(page, sandbox);
    await page.getByTestId(navigationIds.tab('BUY_SELL')).click();
    await page.getByTestId(buyIds.coin).click();
    await expect(page.getByTestId(buyIds.option('ETH'))).toContainText('Staked: 3.20% a year');
    await shot('staking-buy-coins');
    await page.getByTestId(buyIds.option('ETH')).click();
    await expect(page.getByTestId(buySellIds.staking)).toBeVisible();
    await shot('staking-buy');
    await page.getByTestId(buySellIds.staking).click();
    await page.getByTestId(stakingIds.product(FLEXIBLE)).click();
    await fillIn(page, '1.5');
    await confirm(page, 'Stake');
    await expect(page.getByTestId(stakingIds.staked)).toHaveText('1.5 ETH');
    await page.getByTestId(headerIds.back).last().click();
    // The product page has to be gone before the list is looked at.
    await expect(page.getByTestId(stakingIds.staked)).toHaveCount(0);
    await expect(page.getByTestId(stakingIds.total)).not.toHaveText('$0');
    await shot('staking-earn-staked');
    await page.getByTestId(headerIds.back).last().click();

    await page.getByTestId(navigationIds.tab('ACCOUNT')).click();
    const row = page.getByTestId(walletIds.coin('ETH'));
    await expect(row).toContainText('Available 0.5');
    // Available and staked coins together, 0.5 and 1.5. The exact match keeps other numbers with a
    // 2 in them from passing.
    await expect(row.getByText('2', { exact: true })).toBeVisible();
    await shot('staking-wallet');
    await row.click();
    await page.getByTestId(walletIds.coinAction('frozen')).click();
    await expect(page.getByTestId(assetsIds.holder(`staking ${FLEXIBLE}`))).toContainText('1.5');
    await shot('staking-holders');
    await page.getByTestId(assetsIds.holder(`staking ${FLEXIBLE}`)).click();
    await expect(page.getByTestId(stakingIds.staked)).toHaveText('1.5 ETH');

    // Three days bring rewards, so the sheet now advises claiming them first. The test goes on
    // without doing so.
    await advance(3 * DAY);
    await page.getByTestId(stakingIds.redeem).click();
    await page.getByTestId(overlayIds.sheet).getByText('Take out', { exact: true }).click();
    await expect(money(page)).toContainText('claim them first');
    await confirm(page, 'Take out');
    await expect(page.getByText('1.5 ETH of it is on its way')).toBeVisible();
    await advance(2 * DAY);
    await expect(page.getByTestId(stakingIds.staked)).toHaveText('0 ETH');
    await page.getByTestId(headerIds.back).last().click();
    // The stake is down to 0 ETH, yet its row must remain while rewards are unclaimed, for it
    // leads to the button that claims them.
    await expect(page.getByTestId(assetsIds.holder(`staking ${FLEXIBLE}`))).toContainText('with rewards to claim');
    await shot('staking-holders-rewards');
    await page.getByTestId(assetsIds.holder(`staking ${FLEXIBLE}`)).click();
    await expect(page.getByTestId(stakingIds.claim)).toBeEnabled();
  });
});
