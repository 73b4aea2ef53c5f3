import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import type { CoinArbitrage } from '../../arbitrageBot';

type Fees = Pick<
  CoinArbitrage['exchangeCMFSAOrder'],
  'totalFundingFee' | 'realizedFundingFee' | 'realizedFundingFeeValue'
>;

/** Funding fees that the bot still has as coins. After funding that it had to pay this can be below 0. */
const keptCoins = ({ totalFundingFee, realizedFundingFee }: Fees): SafeDecimal =>
  new SafeDecimal(totalFundingFee).sub(realizedFundingFee);

/** What its owner can take out now, in coins: never more than there is. */
export const withdrawableFee = (fees: Fees): SafeDecimal =>
  NumberCommonUtils.toDecimalPlaces(SafeDecimal.max(0, keptCoins(fees)), 8);

/** What the funding fees have brought: in coins, in the quote coin, and both together at today's price, once it is known. */
export function fundingProfit(fees: Fees, price: DecimalInput) {
  const base = keptCoins(fees);
  const quote = new SafeDecimal(fees.realizedFundingFeeValue);
  const known = SafeDecimal.known(price);
  return { base, quote, total: base.isZero() ? quote : known && quote.add(base.mul(known)) };
}
