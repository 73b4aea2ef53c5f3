import { useChannelData } from '@/core/wallet/dollarMoves';
import { percentText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { EChannelType, EOrderStatus, type USDHistoryRecord } from '@/lib/trade/dollarMoves';

/** What part of the last payment by card its fee was: "0.025". */
export function lastFeeRate(deposits: readonly USDHistoryRecord[] = []): string | undefined {
  const last = deposits.find(({ status, fees }) => status === EOrderStatus.Complete && SafeDecimal.known(fees)?.gt(0));
  return last && new SafeDecimal(last.fees).div(last.amount).toString();
}

/** Fees have whole cents: further decimals say nothing of their rate. */
export const cardRateText = (rate: string): string =>
  percentText(new SafeDecimal(rate).mul(100).toDP(1, SafeDecimal.ROUND_HALF_UP), { places: 1 });

/** Nobody tells before a payment by card what its fee will be. This is what it was last time, if there was one. */
export const useCardFeeRate = (isWanted = true): string | undefined =>
  lastFeeRate(useChannelData(isWanted ? EChannelType.card_deposit : undefined).data);
