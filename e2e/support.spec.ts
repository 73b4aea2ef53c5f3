/*
 * Follows users who look for help, from the list of questions to the pages on fees and on to the
 * chat. The chat runs in a frame and repeats the user's address in its answer, so `talk` shows
 * both that it works and that it was told who is asking. A guest has to type an address first,
 * while a signed-in user goes straight to the chat.
 */
import type { Page } from '@playwright/test';
import { homeIds } from '@/features/home/testIds';
import { settingsIds } from '@/features/settings/testIds';
import { supportIds } from '@/features/support/testIds';
import { walletIds } from '@/features/wallet/testIds';
import { listIds } from '@/ui/lists/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { READY_ACCOUNT } from '../sandbox/readyAccount';
import { signIn } from './account';
import { expect, test } from './fixtures';

const press = (page: Page, id: string) => page.getByTestId(id).click();

/** Asks a question in the chat. The answer names the address of the user. */
async function talk(page: Page, email: string): Promise<void> {
  // Locators of the page don't reach into a frame, so those of the chat start from here.
  const chat = page.frameLocator('iframe');
  await chat.getByRole('textbox').fill('Where is my withdrawal?');
  await chat.getByRole('button', { name: 'Send' }).click();
  await expect(chat.getByRole('listitem').last()).toContainText(`You find each one in your history. (${email})`);
}

for (const theme of ['light', 'dark'] as const) {
  test.describe(theme, { tag: '@support' }, () => {
    test.use({ theme });

    test('questions lead to what things cost', async ({ page, sandbox, shot, expectError }) => {
      expectError(/503/);
      // All attempts of the first visit fail.
      await sandbox.command('faults', {
        method: 'GET',
        path: '/support_FAQ.json',
        kind: 'status',
        status: 503,
        times: 3,
      });
      await page.goto('/');
      await press(page, homeIds.support);
      // The three failures are used up by now, so this press gets the real answer.
      await page.getByTestId(listIds.retry).click();
      // A guest is not offered this question. The last test finds it for a signed-in user.
      await expect(page.getByTestId(supportIds.question('How do I protect my account?'))).toHaveCount(0);
      await shot(`support-${theme}`);
      await press(page, supportIds.question('What does a trade cost?'));
      // A list demands exactly these five rows in this order. The pairs stick to the words before
      // them because the text of nested elements is joined without spaces.
      await expect(page.getByTestId(supportIds.fee)).toHaveText([
        '0.10% if your order trades at once',
        '0.05% if your order waits in the order book first',
        '0.50% when you buy, sell or convert',
        '0.30% when you convert one of these pairsBTC/USDTETH/USDT',
        '0.05% when you convert small balances',
      ]);
      await shot(`support-trading-fees-${theme}`);
      await page.goBack();
      await press(page, supportIds.question('What does a withdrawal cost?'));
      // Two amounts stand side by side without a space: 0.0005 and 0.001 read as '0.00050.001',
      // which the pattern takes apart at the second '0.'.
      await expect(page.getByTestId(supportIds.coinFee('BTC'))).toContainText(/BTC.*0\.\d+0\.\d+/);
      await shot(`support-withdrawal-fees-${theme}`);
      await page.goBack();
      await press(page, supportIds.question('My deposit is missing'));
      await press(page, supportIds.question('I sent coins'));
      await expect(page.getByRole('heading', { name: 'Missing coins' })).toBeVisible();
    });
  });
}

test('a guest gets an answer in the chat once there is an address for it', { tag: '@support' }, async ({
  page,
  shot,
}) => {
  await page.goto('/');
  await press(page, homeIds.support);
  await press(page, supportIds.chat);
  await shot('support-chat-question');
  await press(page, supportIds.chatWay('guest'));
  const email = page.getByTestId(supportIds.email);
  // This is no address, so a message comes up and the same field can be filled again.
  await email.fill('abc');
  await email.press('Enter');
  await expect(page.getByTestId(overlayIds.toast)).toBeVisible();
  // Three times 17 characters and an 'x' make 52 before the @, a long but valid address that puts
  // the layout to the test. The 'x' is needed because that part must not end with a dot.
  const long = `${'a.very.long.name.'.repeat(3)}x@zorvik.test`;
  await email.fill(long);
  await shot('support-chat-email');
  await email.press('Enter');
  await talk(page, long);
  await shot('support-chat');
});

test('support knows a signed-in user by name and address', { tag: '@support' }, async ({ page, shot }) => {
  // No account is named, and the address expected in the chat at the end is that of the ready
  // account.
  await signIn(page);
  await press(page, walletIds.settings);
  await press(page, settingsIds.entry('support'));
  await shot('support-menu');
  await press(page, supportIds.entry('contact'));
  await shot('support-contact');
  await page.goBack();
  await press(page, supportIds.entry('online'));
  await expect(page.getByTestId(supportIds.question('How do I protect my account?'))).toBeVisible();
  await press(page, supportIds.chat);
  await talk(page, READY_ACCOUNT.email);
});
