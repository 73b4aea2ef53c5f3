import { useTickerWithExchangeInterval } from '@/core/market/tickerHooks';
import { useOrderProfit } from '@/core/orders/useOrderProfit';
import { useFeeRate, useSwapFee } from '@/lib/bot-trading/grid/serviceHooks';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { TradeAPI } from '@/lib/trade/api/TradeAPI';
import { type ArbitrageBot, isUsdtMargined, recordOf } from '../arbitrageBot';

/** Profit that the user has taken out so far, in the quote coin. */
function takenOut(bot: ArbitrageBot): SafeDecimal {
  const { profitWithdrawn } = recordOf(bot);
  if (isUsdtMargined(bot) || !profitWithdrawn) return new SafeDecimal(profitWithdrawn);
  // Coins that were taken out count for what they were worth when the bot earned them.
  const { realizedFundingFee, realizedFundingFeeValue } = bot.exchangeCMFSAOrder;
  return SafeDecimal.mul(profitWithdrawn, realizedFundingFeeValue).div(realizedFundingFee);
}

/** Money that comes back if the bot stops now, in the quote coin. Nothing while a price or a fee isn't known. */
export function useMoneyBack(bot: ArbitrageBot, api: TradeAPI): SafeDecimal | undefined {
  const { base, quote } = bot;
  const { totalProfit } = useOrderProfit(bot).profit;
  const price = useTickerWithExchangeInterval(base, quote, 1000)?.latest;
  const { fee: coinFee } = useFeeRate(bot, api);
  const contractFee = useSwapFee(api);
  if (totalProfit === undefined || !price || !coinFee || !contractFee) return undefined;
  const { investment, spotPosition, swapPosition, swapOpenPrice } = recordOf(bot);
  // Coin-margined contracts are worth fixed dollars.
  const contracts = SafeDecimal.mul(swapPosition, isUsdtMargined(bot) ? price : swapOpenPrice).abs();
  const fees = SafeDecimal.mul(spotPosition, price).mul(coinFee).add(contracts.mul(contractFee));
  return new SafeDecimal(investment).add(totalProfit).sub(takenOut(bot)).sub(fees);
}
