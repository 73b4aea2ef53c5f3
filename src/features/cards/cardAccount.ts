/*
 * Turns a debit card into the account that screens show, and tells whether it can pay. The state
 * comes from the card's own two statuses, while isClosed comes from the deposits of its channel,
 * so canPay has to ask for both.
 */
import type { ChannelStates } from '@/core/wallet/dollarChannels';
import { EBankState, type FundingAccount } from '@/features/funding-accounts';
import type { DebitCard } from '@/lib/trade/cards';

/** A debit card as screens show it. */
export interface CardAccount extends FundingAccount {
  card: DebitCard;
}

const NETWORKS: Readonly<Record<string, string>> = { visa: 'Visa', mastercard: 'Mastercard' };

/**
 * verify_status counts only while status is VERIFY_REQUIRED. A missing or unlisted value of either
 * ends as Rejected.
 */
function stateOf({ status, verify_status }: DebitCard): EBankState {
  if (status === 'PENDING') return EBankState.Pending;
  if (status === 'SUCCESS') return EBankState.Approved;
  if (status !== 'VERIFY_REQUIRED') return EBankState.Rejected;
  if (verify_status === 'NOT_STARTED' || verify_status === 'RESUBMISSION') return EBankState.UploadCard;
  return verify_status === 'PENDING' ? EBankState.Pending : EBankState.Rejected;
}

export function cardAccount(card: DebitCard, channels: ChannelStates): CardAccount {
  // Without card_info the name is just "***". "VISA" and "4242" give "Visa ***4242"; a network
  // that NETWORKS lacks keeps its own spelling.
  const { network = '', last4 = '' } = card.card_info ?? {};
  return {
    id: card.id,
    name: `${NETWORKS[network.toLowerCase()] ?? network} ***${last4}`.trim(),
    icon: 'card',
    state: stateOf(card),
    isVerified: card.verify_status === 'VERIFIED',
    isClosed: channels[`${card.channel}-CARD`]?.deposit !== 'OPEN',
    card,
  };
}

export const canPay = ({ state, isClosed }: CardAccount): boolean => state === EBankState.Approved && !isClosed;
