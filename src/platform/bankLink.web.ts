import type { BankLinkEnd, BankLinkRequest, NewBankLink } from './bankLink';

export type { BankLinkEnd, BankLinkRequest, NewBankLink };

const ONLY_ON_PHONES = 'Please link your bank account in the app on your phone';

export const canLinkBank: boolean = process.env.EXPO_PUBLIC_USE_BETA === '1';

/** The vendor's kit is for phones. In the test build a window stands in for it, and the sandbox exchange for the vendor. */
export async function prepareBankLink(request: BankLinkRequest): Promise<() => Promise<BankLinkEnd>> {
  if (process.env.EXPO_PUBLIC_USE_BETA === '1') {
    const { openLinkWindow } = await import('./bankLinkWindow.web');
    return () => openLinkWindow(request);
  }
  throw new Error(ONLY_ON_PHONES);
}
