import { useChannelData } from '@/core/wallet/dollarMoves';
import { percentText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { EChannelType, EOrderStatus, type USDHistoryRecord } from '@/lib/trade/dollarMoves';

/** Fee of the last payment by card, as a part of its amount, such as "0.025". */
export function lastFeeRate(deposits: readonly USDHistoryRecord[] = []): string | undefined {
  const last = deposits.find(
    ({ status, fees, amount }) => status === EOrderStatus.Complete && amount && SafeDecimal.known(fees)?.gt(0),
  );
  return last && new SafeDecimal(last.fees).div(last.amount).toString();
}

/** Writes a fee rate with one decimal. Fees are in whole cents, so further decimals say nothing of the rate. */
export const cardRateText = (rate: string): string =>
  percentText(new SafeDecimal(rate).mul(100).toDP(1, SafeDecimal.ROUND_HALF_UP), { places: 1 });

/**
 * Fee rate of the last payment by card, if there was one. Nobody tells beforehand what the fee of a payment will be.
 */
export const useCardFeeRate = (isWanted = true): string | undefined =>
  lastFeeRate(useChannelData(isWanted ? EChannelType.card_deposit : undefined).data);
