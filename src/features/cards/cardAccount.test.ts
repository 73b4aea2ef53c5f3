/*
 * Runs a table of cards through cardAccount and canPay and compares the state, whether the card
 * can pay, and its name. Each row overrides a few fields of one approved card, so it names just
 * what differs.
 */
import type { ChannelStates } from '@/core/wallet/dollarChannels';
import type { DebitCard } from '@/lib/trade/cards';
import { canPay, cardAccount } from './cardAccount';

/**
 * CIRCLE-CARD is the one channel open for deposits here, so the row with CHECKOUT stays approved
 * and still can't pay.
 */
const channels: ChannelStates = {
  'CIRCLE-CARD': { deposit: 'OPEN', withdraw: 'CLOSE' },
  'CHECKOUT-CARD': { deposit: 'MAINTAIN', withdraw: 'CLOSE' },
};
const CARD: DebitCard = {
  id: 'card1',
  status: 'SUCCESS',
  verify_status: 'NOT_STARTED',
  channel: 'CIRCLE',
  card_info: { last4: '4242', network: 'VISA' },
};

test.each<[Partial<DebitCard>, state: string, pays: boolean]>([
  [{}, 'Approved', true],
  [{ verify_status: 'REJECTED' }, 'Approved', true],
  // Each processor has its own maintenance.
  [{ channel: 'CHECKOUT' }, 'Approved', false],
  [{ status: 'PENDING' }, 'Pending', false],
  [{ status: 'VERIFY_REQUIRED' }, 'UploadCard', false],
  [{ status: 'VERIFY_REQUIRED', verify_status: 'RESUBMISSION' }, 'UploadCard', false],
  [{ status: 'VERIFY_REQUIRED', verify_status: 'PENDING' }, 'Pending', false],
  [{ status: 'VERIFY_REQUIRED', verify_status: 'REJECTED' }, 'Rejected', false],
  [{ status: 'REAUTHENTICATION' }, 'Rejected', false],
  [{ status: undefined }, 'Rejected', false],
])('a card with %j is %s', (fields, state, pays) => {
  // The row's fields come last in the spread, so an explicit undefined also replaces the value of
  // CARD.
  const account = cardAccount({ ...CARD, ...fields }, channels);
  expect([account.state, canPay(account), account.name]).toEqual([state, pays, 'Visa ***4242']);
});
