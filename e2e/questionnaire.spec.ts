/*
 * Walks through the questions about the source of money that stand between a user and a withdrawal
 * when the sandbox marks the account's questionnaire as required. The first test answers them to
 * the end, with steps back on the way, and then tries to send coins again while the answers are
 * being read and after that. The second leaves from the second question once the sign-in has
 * ended. Both have to set the status before signing in and reach the questions from the wallet's
 * send action.
 */
import { navigationIds } from '@/core/navigation/testIds';
import { identityIds } from '@/features/identity/testIds';
import { walletIds } from '@/features/wallet/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { READY_ACCOUNT } from '../sandbox/readyAccount';
import { backAfterSignInEnded, signIn } from './account';
import { expect, test } from './fixtures';

test('who wants to withdraw tells first where the money is from', { tag: '@identity' }, async ({
  page,
  sandbox,
  advance,
  shot,
}) => {
  const id = (name: string) => page.getByTestId(name);
  await sandbox.command('questionnaire', { account: READY_ACCOUNT.email, status: 'required' });
  await signIn(page);
  // Called three times with three outcomes: the request for answers, the notice that they are
  // being read, and the way out of the wallet.
  const send = async () => {
    await id(walletIds.coin('BTC')).click();
    await id(walletIds.coinAction('send')).click();
  };
  await send();
  await id(overlayIds.action(1)).click();

  await id(identityIds.option('savings')).click();
  await id(identityIds.next).click();
  await id(identityIds.option('up_to_50_000')).click();
  await id(identityIds.next).click();
  // From the third question back to the second and the first. The pattern wants the number at the
  // start, as in "2/".
  for (const step of ['2', '1']) {
    await page.goBack();
    await expect(id(identityIds.step)).toHaveText(new RegExp(`^${step}/`));
  }
  // Nothing is chosen anew: going on twice works because the first two answers were kept.
  await id(identityIds.next).click();
  await id(identityIds.next).click();
  await id(identityIds.option('trading')).click();
  await id(identityIds.option('payments')).click();
  await shot('questionnaire-several');
  await id(identityIds.next).click();
  await id(identityIds.answer).fill('Baker');
  await id(identityIds.next).click();
  await expect(page.getByText('We may send an email')).toBeVisible();
  await shot('questionnaire-files');
  // The second press of a double click must not disturb the sending.
  await id(identityIds.next).dblclick();
  await expect(page.getByText('We have your answers')).toBeVisible();
  await shot('questionnaire-done');
  await id(identityIds.done).click();

  await send();
  await expect(id(overlayIds.sheet).last()).toContainText('We are reading your answers');
  await id(overlayIds.action(0)).click();
  await expect(id(overlayIds.sheet)).toHaveCount(0);
  // Moves the clock on, so that the answers have been read by the third try.
  await advance(30_000);
  await send();
  await expect(id(walletIds.coin('BTC'))).toBeHidden();
});

test('whoever goes back from its second question after their sign-in has ended leaves it at once', {
  tag: '@identity',
}, async ({ page, sandbox, advance }) => {
  await sandbox.command('questionnaire', { account: READY_ACCOUNT.email, status: 'required' });
  await signIn(page);
  await page.getByTestId(walletIds.coin('BTC')).click();
  await page.getByTestId(walletIds.coinAction('send')).click();
  await page.getByTestId(overlayIds.action(1)).click();
  await page.getByTestId(identityIds.option('savings')).click();
  await page.getByTestId(identityIds.next).click();
  await backAfterSignInEnded(page, sandbox, advance);
  await page.getByTestId(navigationIds.back).last().click();
  await expect(page.getByTestId(identityIds.step)).toHaveCount(0);
});
