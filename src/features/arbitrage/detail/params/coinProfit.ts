import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import type { CoinArbitrage } from '../../arbitrageBot';

type Fees = Pick<
  CoinArbitrage['exchangeCMFSAOrder'],
  'totalFundingFee' | 'realizedFundingFee' | 'realizedFundingFeeValue'
>;

/** Funding fees that the bot still has as coins. Below 0 if the bot had to pay more than it got. */
const keptCoins = ({ totalFundingFee, realizedFundingFee }: Fees): SafeDecimal =>
  new SafeDecimal(totalFundingFee).sub(realizedFundingFee);

/** Coins that the user can take out now; never less than 0. */
export const withdrawableFee = (fees: Fees): SafeDecimal =>
  NumberCommonUtils.toDecimalPlaces(SafeDecimal.max(0, keptCoins(fees)), 8);

/** Profit from funding fees: in coins, in the quote coin, and both together at the current price, once it is known. */
export function fundingProfit(fees: Fees, price: DecimalInput) {
  const base = keptCoins(fees);
  const quote = new SafeDecimal(fees.realizedFundingFeeValue);
  const known = SafeDecimal.known(price);
  return { base, quote, total: base.isZero() ? quote : known && quote.add(base.mul(known)) };
}
