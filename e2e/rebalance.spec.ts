/*
 * Drives the form for a rebalancing bot in the browser, from signing in to the card of the bot
 * that it starts. Both tests enter through openForm, choose coins, settle the shares and answer a
 * last question before they look at the card. Prices come from sandbox commands, so a test decides
 * when a bot that waits may start. What the page shows is waited for, while the number of create
 * calls is read once, after the card is there.
 */
import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { createBotIds } from '@/features/bots/create/testIds';
import { botIds } from '@/features/bots/testIds';
import { rebalanceIds as ids } from '@/features/rebalance/testIds';
import { servicePath } from '@/lib/common/wireHosts';
import { overlayIds } from '@/ui/overlays/testIds';
import { callsOf, signIn } from './account';
import { atOnce, expect, test } from './fixtures';
import { cardsOf } from './grids';

const CREATE = `${servicePath('tradeServiceHost')}/orders/smart_rebalance/`;
const press = (page: Page, testID: string) => page.getByTestId(testID).click();

/** Presses a button that leaves its page, and waits until the page has gone. */
async function finish(page: Page, testID: string): Promise<void> {
  // last() settles for one match where the id occurs more than once; a plain click would fail on
  // several.
  await page.getByTestId(testID).last().click();
  await expect(page.getByTestId(testID)).toHaveCount(0);
}

/**
 * The order of the presses is the way through the app. No waits stand between them, because a
 * click waits until its button is there.
 */
async function openForm(page: Page): Promise<void> {
  await signIn(page);
  await press(page, navigationIds.tab('TRADE'));
  await press(page, botIds.create);
  await press(page, createBotIds.line('RebalancingBot'));
  await press(page, createBotIds.line('RebalancingBotSubMultiCoins'));
}

test.describe('a portfolio that keeps its balance', { tag: '@rebalance' }, () => {
  test('starts with four coins once their shares are a whole', async ({ page, sandbox }) => {
    await openForm(page);
    await press(page, ids.addCoin);
    for (const coin of ['BTC', 'ETH', 'SOL', 'XRP']) await press(page, ids.choice(coin));
    await finish(page, ids.chosen);
    // Four coins share 100% evenly, so each gets 25.
    await expect(page.getByTestId(ids.share('XRP'))).toHaveValue('25');
    await expect(page.getByTestId(ids.shareSum)).toHaveText('100%');

    await page.getByTestId(ids.invest).fill('1000');
    // A user who types at once still replaces the old share. After a look at another window, they go on with what they
    // have typed.
    await atOnce(page, async () => {
      // The typed 1 replaces the 25, and 2.5 typed after the focus events must be added to it,
      // which gives 12.5. If the return of the focus selected the text again, the field would end
      // at 2.5.
      const share = page.getByTestId(ids.share('BTC'));
      await share.pressSequentially('1');
      for (const event of ['focusout', 'focusin']) await share.dispatchEvent(event);
      await share.pressSequentially('2.5');
    });
    // 12.5 and three times 25 make 87.5.
    await expect(page.getByTestId(ids.shareSum)).toHaveText('87.5% (must be 100%)');
    await press(page, createBotIds.submit);
    await expect(page.getByTestId(overlayIds.toast)).toHaveText('The allocations must add up to exactly 100%.');

    // Another coin takes the place of XRP. The coins that stay keep their shares.
    await press(page, ids.coin('XRP'));
    // XRP is still chosen, so this press takes it out and the next one puts USDT in.
    await press(page, ids.choice('XRP'));
    await press(page, ids.choice('USDT'));
    await finish(page, ids.chosen);
    // Fills the gap: 12.5 + 25 + 25 + 37.5 = 100.
    await page.getByTestId(ids.share('USDT')).fill('37.5');
    await expect(page.getByTestId(ids.shareSum)).toHaveText('100%');

    await press(page, ids.advanced);
    await press(page, ids.mode);
    await page.getByRole('radio', { name: 'By drift' }).click();
    // The next sheet has radio buttons too, so the first one must be gone before they are looked
    // up.
    await expect(page.getByTestId(overlayIds.sheet)).toHaveCount(0);
    await press(page, ids.parameter);
    await page.getByRole('radio', { name: '2%' }).click();
    await expect(page.getByTestId(overlayIds.sheet)).toHaveCount(0);
    await press(page, createBotIds.submit);
    await expect(page.getByTestId(overlayIds.money)).toContainText('USDT37.5%');
    await expect(page.getByTestId(overlayIds.leaves)).toHaveText('1,000 USDT');
    await expect(page.getByTestId(overlayIds.fact('rule'))).toContainText('When an allocation is 2% off');
    // The second click must not create a second bot. The card and the count of calls below prove
    // it.
    await page.getByTestId(overlayIds.action(1)).dblclick();

    await expect(cardsOf(page)).toHaveCount(1);
    await expect(cardsOf(page).getByTestId(ids.cardCoins)).toHaveText('BTC 12.5%ETH 25%SOL 25%USDT 37.5%');
    await expect(cardsOf(page).getByTestId(ids.cardRule)).toHaveText('When an allocation is 2% off');
    expect(await callsOf(sandbox, CREATE)).toBe(1);
  });

  test('is taken from a published one, and waits for the price of a coin', async ({ page, sandbox }) => {
    // The price starts above the later trigger of 2,500, which is why the card says that ETH falls
    // to it.
    await sandbox.command('prices', { symbol: 'ETH/USDT', price: '3000' });
    await openForm(page);
    await press(page, ids.addCoin);
    await page.getByRole('tab', { name: 'Published portfolios' }).click();
    await press(page, ids.publishedIndex('101'));
    await press(page, ids.chooseAll);
    await finish(page, ids.chosen);
    await expect(page.getByTestId(ids.share('ETH'))).toHaveValue('20');

    await press(page, ids.advanced);
    await press(page, ids.triggerPrices);
    await page.getByTestId(ids.triggerPrice('ETH')).fill('2500');
    // The current price tells from which side the trigger price will be reached, so it must be known.
    await expect(page.getByText('Current price: --')).toHaveCount(0);
    await finish(page, ids.saveTriggers);
    // Coins that stay keep their trigger price.
    await press(page, ids.coin('DOT'));
    await press(page, ids.choice('ETH'));
    // The second press puts ETH back in, so it ends as chosen as it was, and its trigger price
    // must still be there.
    await press(page, ids.choice('ETH'));
    await finish(page, ids.chosen);
    // One press up and one press down keep the sum at 100%, without which the form can't be
    // submitted. SOL goes from 20% to 21%.
    await press(page, ids.moreShare('SOL'));
    await press(page, ids.lessShare('ETH'));
    await page.getByTestId(ids.invest).fill('500');
    await press(page, createBotIds.submit);
    await expect(page.getByTestId(overlayIds.money)).toContainText('SOL21%');
    await expect(page.getByTestId(overlayIds.fact('ETH'))).toContainText('2,500 USDT');
    await press(page, overlayIds.action(1));
    await expect(cardsOf(page)).toContainText('Starts when ETH falls to 2,500 USDT');
    // 2,490 is below the trigger of 2,500, so the bot stops waiting and the card drops the line
    // about its start.
    await sandbox.command('prices', { symbol: 'ETH/USDT', price: '2490' });
    await expect(cardsOf(page)).not.toContainText('Starts when ETH');
  });
});
