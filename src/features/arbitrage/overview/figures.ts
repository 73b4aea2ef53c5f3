import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { ArbitrageShare, ArbitrageWallet } from '@/lib/trade/api/arbitrage';
import type { ArbitrageOrderType } from '@/lib/trade/wireArbitrage';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { ChartSlice } from '@/ui/charts/slices';

/**
 * Contract whose profits stand for those of all coin-margined bots: each bot earns its own coin, and different coins
 * can't be added up.
 */
const ETH_CONTRACT = 'ETH.CMSWAP';

export const isCoinMargined = (type: ArbitrageOrderType): boolean => type === ExchangeOrderType.cm_fsa;
/** Coin of the profits that are shown. */
export const unitOf = (type: ArbitrageOrderType): string => (isCoinMargined(type) ? 'ETH' : 'USDT');

export const walletFigures = (type: ArbitrageOrderType, { invest_list, day_profit_list }: ArbitrageWallet) => ({
  investment: SafeDecimal.sum(
    invest_list
      .filter(({ swap_base }) => !isCoinMargined(type) || swap_base === ETH_CONTRACT)
      .map(({ investment }) => investment),
  ),
  dayProfit: SafeDecimal.sum(day_profit_list.filter(({ coin }) => coin === unitOf(type)).map(({ amounts }) => amounts)),
});

/** Coin of a contract, such as "BTC" of "BTC.SWAP". */
const coinOf = (contract: string): string => contract.split('.')[0] ?? contract;

/** Share of each coin in the investment, and in the profit. Coins without a profit are left out of the latter. */
export function investmentShares(shares: readonly ArbitrageShare[]) {
  const coins = shares.map(({ swap_base, ...amounts }) => ({ coin: coinOf(swap_base), ...amounts }));
  return {
    investCoinList: coins.map(({ coin }) => coin),
    invested: slicesOfCoins(coins.map(({ coin, investment }) => [coin, investment])),
    profits: slicesOfCoins(coins.map(({ coin, amount }) => [coin, amount])),
  };
}

const PALETTE = [
  ...['#FFA16C', '#F7D623', '#5FE464', '#67D5ED', '#F89E36', '#FF837B'],
  ...['#BFEB42', '#7CA9ED', '#FF92B9', '#DB84E9', '#A882F8', '#64C7FF'],
];
const OTHER_COLOR = '#614dc5';

/**
 * Shares in percent that add up to 100, the largest first. Amounts that aren't above 0 are left out. Each coin keeps
 * its colour.
 */
export function slicesOfCoins(amounts: readonly (readonly [coin: string, amount: string | undefined])[]): ChartSlice[] {
  const parts = amounts
    .map(([key, amount], index) => ({ key, amount: new SafeDecimal(amount), color: PALETTE[index] ?? OTHER_COLOR }))
    .filter(({ amount }) => amount.gt(0));
  const total = SafeDecimal.sum(parts.map(({ amount }) => amount));
  let rest = new SafeDecimal(100);
  return parts
    .map(({ key, amount, color }, index) => {
      const share = amount.div(total).mul(100).toDecimalPlaces(2, SafeDecimal.ROUND_DOWN);
      // The last share takes what rounding has left over.
      const percent = index === parts.length - 1 ? rest : share;
      rest = rest.sub(percent);
      return { key, value: percent.toString(), color: [color, color] as const };
    })
    .sort((one, other) => new SafeDecimal(other.value).comparedTo(one.value));
}

interface CoinRate {
  coin: string;
  /** Funding rate as a fraction. */
  rate: SafeDecimal;
}

const LEAST_BAR = 5;

/**
 * Bars for funding rates, the highest first, in percent of the width. All begin at one zero point: positive rates reach
 * to the right, negative ones to the left.
 */
export function rateBars(rates: readonly CoinRate[]): (CoinRate & { left: number; width: number })[] {
  const sorted = [...rates].sort((one, other) => other.rate.comparedTo(one.rate));
  const [highest, lowest] = [sorted[0]?.rate, sorted.at(-1)?.rate];
  if (!highest || !lowest) return [];
  const sizes = [SafeDecimal.max(highest, 0), SafeDecimal.max(new SafeDecimal(0).sub(lowest), 0)] as const;
  const scale = sizes[0].add(sizes[1]);
  const widthOf = (rate: SafeDecimal) => {
    const width = scale.isZero() ? 0 : rate.abs().div(scale).mul(100).toDP(2).toNumber();
    return width > 0 ? Math.max(width, LEAST_BAR) : 0;
  };
  const [right, left] = sizes.map(widthOf) as [number, number];
  // Tiny bars were widened to be visible, so all bars shrink a bit to fit.
  const fit = 100 / Math.max(100, right + left);
  return sorted.map(({ coin, rate }) => {
    const width = widthOf(rate) * fit;
    return { coin, rate, width, left: rate.lt(0) ? left * fit - width : left * fit };
  });
}
