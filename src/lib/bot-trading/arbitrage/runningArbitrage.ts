import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import { LiquidationCalculator } from '../../futures/LiquidationCalculator';
import type { ArbitrageRecord } from '../../trade/orderModel/arbitrage';
import { isSet } from '../isSet';
import { CM_Per_Contract_Price } from './coinMargined';
import { type LeverageLevels, levelsOf } from './leverageLevels';

const { ROUND_DOWN } = SafeDecimal;

type Short = Pick<ArbitrageRecord, 'swapInitMargin' | 'swapPosition' | 'swapOpenPrice' | 'leverage'>;

/** Margin of the short leg beyond what it needs; below 0 it needs more. */
function spareMargin(bot: Short, price: DecimalInput): SafeDecimal {
  const { swapInitMargin, swapPosition, swapOpenPrice, leverage } = bot;
  const profit = new SafeDecimal(price).sub(swapOpenPrice).mul(swapPosition);
  const needed = SafeDecimal.mul(price, swapPosition).abs().div(leverage);
  return new SafeDecimal(swapInitMargin).add(profit).sub(needed);
}

const wholePart = (sum: SafeDecimal): string =>
  sum.isFinite() && sum.gt(0) ? sum.toDecimalPlaces(0, ROUND_DOWN).toString() : '0';

/**
 * Margin that can be taken out at a price of the contract. To be called once the price is known: without one it is 0.
 */
export const queryFSAMaxMarginWithDrawn = (bot: Short, price: DecimalInput): string =>
  isSet(price) ? wholePart(spareMargin(bot, price)) : '0';

/** Funding fees that can be taken out. They also serve as margin, which limits the sum. */
export function queryMaxProfitWithDrawn(
  bot: Short & Pick<ArbitrageRecord, 'totalFundingFee' | 'profitWithdrawn'>,
  price: DecimalInput,
): string {
  if (!isSet(price)) return '0';
  const earned = new SafeDecimal(bot.totalFundingFee).sub(bot.profitWithdrawn);
  return wholePart(SafeDecimal.min(earned, spareMargin(bot, price)));
}

/** Price at which the contract is closed by force once the bot has this margin; empty when there is none. */
export function calcLiquidatePriceAfterMargin(
  bot: Pick<ArbitrageRecord, 'swapBase' | 'swapQuote' | 'swapPosition' | 'swapOpenPrice' | 'liquidatedPrice'>,
  margin: DecimalInput,
  levels: LeverageLevels,
): string {
  const { swapBase = '', swapQuote = '', swapPosition, swapOpenPrice, liquidatedPrice } = bot;
  const tiers = levelsOf({ base: swapBase, quote: swapQuote }, levels);
  if (!tiers?.length) return isSet(liquidatedPrice) ? String(liquidatedPrice) : '';
  const positions = [{ quantity: swapPosition, avgPrice: swapOpenPrice }];
  return LiquidationCalculator.calcuLiquidationPrice({ positions, margin, tiers })?.toString() ?? '';
}

/** Price at which the bot makes both legs smaller, so as to be left with margin; "0" without a position. */
export function nextReducePositionPrice(bot: Short | undefined): string {
  if (!bot || !isSet(bot.swapPosition)) return '0';
  const { swapInitMargin, swapPosition, swapOpenPrice, leverage } = bot;
  const perCoin = new SafeDecimal(swapInitMargin).div(SafeDecimal.abs(swapPosition));
  return perCoin
    .add(swapOpenPrice)
    .mul(new SafeDecimal(leverage).add(1))
    .div(new SafeDecimal(leverage).add(2))
    .toString();
}

/** Rounds an amount of US dollars down to whole contracts on a coin: no bot holds a part of one. */
export function wholeContracts(dollars: DecimalInput, coin: string): SafeDecimal {
  const each = CM_Per_Contract_Price(coin);
  return new SafeDecimal(dollars).divToInt(each).mul(each);
}

/** Value of a coin-margined bot's contracts in US dollars. The bot's record counts them in coins. */
export function heldContracts(
  { swapPosition, swapOpenPrice }: Pick<ArbitrageRecord, 'swapPosition' | 'swapOpenPrice'>,
  coin: string,
): SafeDecimal {
  // Position times price can be slightly off the whole number, since the position is rounded.
  return wholeContracts(SafeDecimal.mul(swapPosition, swapOpenPrice).abs().toDecimalPlaces(2), coin);
}
