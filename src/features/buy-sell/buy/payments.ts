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

/** Names of the ways to pay, the same on every screen. */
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

/**
 * Ways to pay that are open to the user now. Until the states of the other ways are known, only the balance is open.
 */
export function useEnabledChannels(): { channels: readonly PaymentMethodChannel[]; areKnown: boolean } {
  const { data: states = {}, data } = useChannelStatus();
  const { isV1 } = useUserVersion();
  const isBankOpen = states['STRIPE-ACH']?.deposit === 'OPEN';
  // Some users may pay from their bank before this way is open to all.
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
  /**
   * Set after a card has paid, unless the purchase surely went through, until its dollars are spent. "kept": they are
   * still to come to the balance, or back to it. "next": they pay for the next purchase. "short": they don't suffice for
   * it.
   */
  cardDollars?: 'kept' | 'next' | 'short';
  /** Whether a purchase may still give these dollars back: they then don't count as spent if the balance lacks them. */
  mayReturn?: boolean;
}
const chosen = new BehaviorSubject<Choice>({});

/** How the signed-in user has chosen to pay. The choice doesn't count for the next user. */
function useChoice(): Choice {
  const userId = useAppSelector(({ accountInfo }) => accountInfo.userId);
  const choice = useSubject(chosen);
  return choice.userId === userId ? choice : { userId };
}

/** How the user pays, and the dollars that they have for it. */
export function usePaymentMethod() {
  const { userId, channel: own, card, cardDollars } = useChoice();
  const channel = cardDollars === 'next' ? BALANCE : own;
  const { channels, areKnown } = useEnabledChannels();
  const isFocused = usePageFocused();
  const available = useCoinBalance('USD', isFocused)?.available;
  // The first balance decides how the user pays: with dollars if they have some. Later changes of the balance don't.
  // The decision waits for a fresh balance, since the one at hand can be that of an earlier run.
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
    /** Way to pay; undefined until the user's balance is known. A way that has closed is no longer chosen. */
    channel: channel && (channels.includes(channel) || !areKnown) ? channel : undefined,
    /** How the user pays isn't decided yet: it depends on their balance, unless they choose. */
    isPending: userId !== undefined && !channel,
    channels,
    /** The card that pays, if one does. */
    card: channel === BALANCE_CARD_CHECKOUT ? card : undefined,
    /** Dollars in the user's balance. */
    available,
    choose: (next: PaymentMethodChannel, by?: CardAccount) => chosen.next({ userId, channel: next, card: by }),
  };
}

/**
 * Called when a card has paid and its dollars may be left: the next purchase takes them, if they suffice, rather than
 * charge the card again.
 */
export function keepDollars(): void {
  if (chosen.value.userId === signedInUserId()) chosen.next({ ...chosen.value, cardDollars: 'kept' });
}

/**
 * Called after a purchase from the balance, unless it was refused. If it has succeeded, the user then pays again as they
 * have chosen. Otherwise the dollars of a card may come back from it.
 */
export function noteBalancePurchase(isBought: boolean): void {
  // Dollars of a card that have arrived during this purchase weren't spent by it, and still have to pay for another
  // one.
  if (chosen.value.cardDollars !== 'next') return;
  chosen.next({ ...chosen.value, cardDollars: isBought ? undefined : 'kept', mayReturn: !isBought });
}

/**
 * Lets the next purchase take the dollars of a card payment with which nothing was bought, if they suffice. Once they
 * are spent, on whatever, the user pays again in the way that they have chosen. A purchase that is under way keeps the
 * way to pay that it names.
 */
export function useDollarsOfCard(available = '', amount: string, least: string, isBuying: boolean): void {
  const choice = useChoice();
  const { cardDollars, mayReturn } = choice;
  const isOpen = cardDollars !== undefined && available !== '' && !isBuying;
  const has = (dollars: string) => new SafeDecimal(available || 0).gte(dollars || 0);
  // Dollars that the balance had and no longer has are spent.
  const missing = cardDollars === 'kept' || mayReturn ? 'kept' : undefined;
  const now = has(least) ? (has(amount) ? 'next' : 'short') : missing;
  useEffect(() => {
    if (isOpen && now !== cardDollars) chosen.next({ ...choice, cardDollars: now });
  }, [isOpen, now, cardDollars, choice]);
}
