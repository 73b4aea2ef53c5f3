import { join } from 'node:path';
import type { Page } from '@playwright/test';
import { uploadIds } from '@/features/uploads/testIds';
import { verificationIds } from '@/features/verification/testIds';
import { TRANSACTION_PATHS } from '@/lib/account/wireTransactions';
import { servicePath } from '@/lib/common/wireHosts';
import { identityWindowIds } from '@/platform/testIds';
import { codesOf } from './account';
import { expect, holdAnswers, type TestSandbox } from './fixtures';

/** Opens the confirmation link that has come by mail, in another window. */
export async function openLink(page: Page, sandbox: TestSandbox, account: string): Promise<void> {
  await page.getByTestId(verificationIds.sendLink).click();
  await expect(page.getByText('Waiting for you to open the link')).toBeVisible();
  const { path } = await sandbox.command('link', { account });
  const mail = await page.context().newPage();
  await mail.goto(path);
  await mail.getByRole('button').click();
  await expect(mail.getByRole('status')).toContainText('Confirmed');
  await mail.close();
}

/** Types the codes that confirm a withdrawal: those that were sent, or a wrong one of the authenticator. */
export async function typeCodes(page: Page, sandbox: TestSandbox, account: string, wrong?: string): Promise<void> {
  // A code has been sent, perhaps a minute ago.
  await expect(page.getByTestId(verificationIds.sendCode('email_code'))).toContainText(/Resend in|Send again/);
  const { code, authenticatorCode } = await codesOf(sandbox, account);
  await page.getByTestId(verificationIds.code('email_code')).fill(code);
  await page.getByTestId(verificationIds.code('verify_otp')).fill(wrong ?? authenticatorCode);
  await page.getByTestId(verificationIds.confirmCodes).click();
}

/**
 * Shows the face to the camera. `look` runs while the app tells that the face is being checked, which takes a moment
 * only.
 */
export async function showFace(page: Page, look = async () => {}): Promise<void> {
  const letGo = await holdAnswers(page, servicePath('accountServiceHost') + TRANSACTION_PATHS.face);
  await page.getByTestId(identityWindowIds.handIn).click();
  await expect(page.getByTestId(verificationIds.faceCheck)).toBeInViewport();
  await look();
  letGo();
}

/** Chooses a file on a page where the user has to prove something. */
export async function attachDocument(page: Page): Promise<void> {
  await page.getByTestId(uploadIds.upload).click();
  const [chooser] = await Promise.all([
    page.waitForEvent('filechooser'),
    page.getByTestId(uploadIds.kind('doc')).click(),
  ]);
  await chooser.setFiles(join(__dirname, 'files', 'addressCode.png'));
  // The file has arrived.
  await expect(page.getByText('Choose another')).toBeVisible();
}
