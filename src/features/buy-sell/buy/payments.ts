import { useEffect } from 'react';
import { BehaviorSubject } from 'rxjs';
import { useUserVersion } from '@/core/account/useAccount';
import { useWhiteList } from '@/core/account/useWhiteList';
import { useCoinBalance } from '@/core/balances/balanceHooks';
import { usePageFocused } from '@/core/PageFocusManager';
import { useAppSelector } from '@/core/store/AppState';
import { DWPayMethod, getPayMethodStatus, useChannelStatus } from '@/core/wallet/dollarChannels';
import type { CardAccount } from '@/features/cards';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useSubject } from '@/lib/common/streamHooks';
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
  const { data: states = {}, failure, data } = useChannelStatus();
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
    areKnown: !loading && (data !== undefined || failure !== undefined),
  };
}

/** Trades leave fractions of cents, and nobody can pay with those. */
const CENT = '0.01';
export const hasDollars = (available: string | undefined): boolean =>
  available !== undefined && new SafeDecimal(available).gte(CENT);

/** The one chosen, and by whom: the next user begins anew. */
const chosen = new BehaviorSubject<{
  userId?: string;
  channel?: PaymentMethodChannel;
  card?: CardAccount;
  isByHand?: boolean;
}>({});

/** How the user pays, and what there is of dollars to pay with. */
export function usePaymentMethod() {
  const userId = useAppSelector(({ accountInfo }) => accountInfo.userId);
  const { channels, areKnown } = useEnabledChannels();
  const available = useCoinBalance('USD', usePageFocused())?.available;
  const choice = useSubject(chosen);
  const channel = choice.userId === userId ? choice.channel : undefined;
  // Who has dollars pays with them.
  const isFunded = hasDollars(available);
  const isBankFirst = !isFunded && channels.includes(BALANCE_ACH_STRIPE);
  const isDecided = userId !== undefined && available !== undefined && (isFunded || areKnown);
  useEffect(() => {
    if (isDecided && !channel) chosen.next({ userId, channel: isBankFirst ? BALANCE_ACH_STRIPE : BALANCE });
  }, [isDecided, channel, isBankFirst, userId]);
  return {
    /** Nothing until it is known what the user has. A way that has closed isn't chosen any more. */
    channel: channel && (channels.includes(channel) || !areKnown) ? channel : undefined,
    /** It isn't known yet what the user has, and so how they pay unless they say so. */
    isPending: userId !== undefined && !channel,
    channels,
    /** The card that pays, if one does. */
    card: channel === BALANCE_CARD_CHECKOUT ? choice.card : undefined,
    /** Dollars. */
    available,
    choose: (next: PaymentMethodChannel, card?: CardAccount) =>
      chosen.next({ userId, channel: next, card, isByHand: true }),
  };
}

/** A card has paid and nothing was bought: nobody has chosen to be charged once more while those dollars are there. */
export function keepDollars(): void {
  if (chosen.value.channel === BALANCE_CARD_CHECKOUT) chosen.next({ ...chosen.value, isByHand: false });
}

/**
 * Whoever hasn't chosen how to pay does so with their dollars once there are some, and goes on with that when these are spent.
 * Where a card was chosen before, it pays whenever the next purchase takes more than there is. One that is under way keeps
 * the way that it names.
 */
export function useDollarsFirst(available: string | undefined, next: string, isBuying: boolean): void {
  const { channel, card, isByHand } = useSubject(chosen);
  const isOpen = channel !== undefined && !isByHand && !isBuying;
  const isEnough = hasDollars(available) && (!card || new SafeDecimal(available).gte(next));
  const returnsToCard = card !== undefined && available !== undefined;
  const best = isEnough ? BALANCE : returnsToCard ? BALANCE_CARD_CHECKOUT : channel;
  useEffect(() => {
    if (isOpen && best !== channel) chosen.next({ ...chosen.value, channel: best });
  }, [isOpen, best, channel]);
}
