import { useEffect, useMemo } from 'react';
import { BehaviorSubject, map } from 'rxjs';
import { signedInUserId } from '@/core/account/signedInUser';
import { useUserVersion } from '@/core/account/useAccount';
import { useWhiteList } from '@/core/account/useWhiteList';
import { useCoinBalance } from '@/core/balances/balanceHooks';
import { usePageFocused } from '@/core/PageFocusManager';
import { useAppSelector } from '@/core/store/AppState';
import { DWPayMethod, getPayMethodStatus, useChannelStatus } from '@/core/wallet/dollarChannels';
import type { CardAccount } from '@/features/cards';
import { BalanceProvider } from '@/lib/balances/BalanceProvider';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useLatest, useSubject } from '@/lib/common/streamHooks';
import { PaymentMethodChannel } from '@/lib/trade/wireOneStep';
import type { MessageKey } from '@/locales/en';
import type { IconName } from '@/ui/icons/Icon';

/** Every screen calls a way to pay by the same name. */
export const PAYMENT_NAMES: Readonly<Record<PaymentMethodChannel, MessageKey>> = {
  [PaymentMethodChannel.BALANCE]: 'buy_crypto_pay_balance',
  [PaymentMethodChannel.BALANCE_ACH_STRIPE]: 'dollar_way_bank_once',
  [PaymentMethodChannel.ACH]: 'dollar_way_bank_saved',
  [PaymentMethodChannel.BALANCE_CARD_CHECKOUT]: 'buy_crypto_pay_card',
  [PaymentMethodChannel.WIRE_TRANSFER]: 'buy_crypto_pay_wire',
};

export const PAYMENT_ICONS: Readonly<Record<PaymentMethodChannel, IconName>> = {
  [PaymentMethodChannel.BALANCE]: 'wallet',
  [PaymentMethodChannel.BALANCE_ACH_STRIPE]: 'bank',
  [PaymentMethodChannel.ACH]: 'bank',
  [PaymentMethodChannel.BALANCE_CARD_CHECKOUT]: 'card',
  [PaymentMethodChannel.WIRE_TRANSFER]: 'globe',
};

const { BALANCE, BALANCE_ACH_STRIPE, BALANCE_CARD_CHECKOUT, WIRE_TRANSFER } = PaymentMethodChannel;

/** The ways to pay that are open to the user now. While the states of the others aren't known, that is the balance. */
export function useEnabledChannels(): { channels: readonly PaymentMethodChannel[]; areKnown: boolean } {
  const { data: states = {}, data } = useChannelStatus();
  const { isV1 } = useUserVersion();
  const isBankOpen = states['STRIPE-ACH']?.deposit === 'OPEN';
  // Some users were let in before all others.
  const { state: isAdmitted, loading } = useWhiteList(data && !isBankOpen ? 'Stripe-ACH' : undefined);
  const isOpen = (method: DWPayMethod) => getPayMethodStatus(method, states, 'deposit') === 'OPEN';
  const open = {
    [BALANCE]: true,
    [BALANCE_ACH_STRIPE]: isBankOpen || isAdmitted,
    [BALANCE_CARD_CHECKOUT]: !isV1 && isOpen(DWPayMethod.DEBIT),
    [WIRE_TRANSFER]: isOpen(DWPayMethod.WIRE),
  };
  return {
    channels: [BALANCE, BALANCE_ACH_STRIPE, BALANCE_CARD_CHECKOUT, WIRE_TRANSFER].filter((channel) => open[channel]),
    areKnown: !loading && data !== undefined,
  };
}

/** Trades leave fractions of cents, and nobody can pay with those. */
const CENT = '0.01';
export const hasDollars = (available: string | undefined): boolean =>
  available !== undefined && new SafeDecimal(available).gte(CENT);

interface Choice {
  userId?: string;
  channel?: PaymentMethodChannel;
  card?: CardAccount;
  /** Dollars that a card has paid for nothing: they can pay for the next purchase, or are about to. */
  cardDollars?: 'kept' | 'next';
}
const chosen = new BehaviorSubject<Choice>({});

/** What the signed-in user has chosen: the next one begins anew. */
function useChoice(): Choice {
  const userId = useAppSelector(({ accountInfo }) => accountInfo.userId);
  const choice = useSubject(chosen);
  return choice.userId === userId ? choice : { userId };
}

/** How the user pays, and what there is of dollars to pay with. */
export function usePaymentMethod() {
  const { userId, channel: own, card, cardDollars } = useChoice();
  const channel = cardDollars === 'next' ? BALANCE : own;
  const { channels, areKnown } = useEnabledChannels();
  const isFocused = usePageFocused();
  const available = useCoinBalance('USD', isFocused)?.available;
  // The first balance decides how people pay, and its later changes don't: whoever has dollars pays with them. That
  // waits for a fresh balance, since the one at hand can be that of an earlier run.
  const isOpen = isFocused && userId !== undefined && !channel;
  const answer = useMemo(
    () => (isOpen ? BalanceProvider.instance.refreshed().pipe(map(() => true)) : undefined),
    [isOpen],
  );
  const isFresh = useLatest(answer, `${userId}`);
  const isFunded = hasDollars(available);
  const isBankFirst = !isFunded && channels.includes(BALANCE_ACH_STRIPE);
  const isDecided = isFresh && available !== undefined && (isFunded || areKnown);
  useEffect(() => {
    if (isDecided && !channel) chosen.next({ userId, channel: isBankFirst ? BALANCE_ACH_STRIPE : BALANCE });
  }, [isDecided, channel, isBankFirst, userId]);
  return {
    /** Nothing until it is known what the user has. A way that has closed isn't chosen any more. */
    channel: channel && (channels.includes(channel) || !areKnown) ? channel : undefined,
    /** How the user pays isn't decided yet: it depends on their balance, unless they choose. */
    isPending: userId !== undefined && !channel,
    channels,
    /** The card that pays, if one does. */
    card: channel === BALANCE_CARD_CHECKOUT ? card : undefined,
    /** Dollars. */
    available,
    choose: (next: PaymentMethodChannel, by?: CardAccount) => chosen.next({ userId, channel: next, card: by }),
  };
}

/**
 * Call it when a card has paid and nothing was bought: the next purchase takes those dollars rather than charge the
 * card again.
 */
export function keepDollars(): void {
  if (chosen.value.userId === signedInUserId()) chosen.next({ ...chosen.value, cardDollars: 'kept' });
}

/** Call it when a purchase from the balance has succeeded: the user pays again as chosen. */
export function payAsChosen(): void {
  // Dollars that have arrived during that purchase are still to pay for one.
  if (chosen.value.cardDollars === 'next') chosen.next({ ...chosen.value, cardDollars: undefined });
}

/**
 * Lets dollars that a card has paid for nothing pay for the next purchase, unless that takes more. A purchase that is under way
 * keeps the way that it names.
 */
export function useDollarsOfCard(available = '', amount: string, least: string, isBuying: boolean): void {
  const choice = useChoice();
  const { cardDollars } = choice;
  const isOpen = cardDollars !== undefined && available !== '' && !isBuying;
  const has = (dollars: string) => new SafeDecimal(available || 0).gte(dollars || 0);
  const now = has(least) && has(amount) ? 'next' : 'kept';
  useEffect(() => {
    if (isOpen && now !== cardDollars) chosen.next({ ...choice, cardDollars: now });
  }, [isOpen, now, cardDollars, choice]);
}
