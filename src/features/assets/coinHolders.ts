import { type CoinsInBots, strategyTagMap } from '@/core/balances/strategyBalances';
import type { StakedProduct } from '@/core/staking/useStakedCoins';
import type { BalanceRow } from '@/lib/balances/balanceRecords';
import { IN_USE, PRODUCT_PLACES } from '@/lib/balances/holdings';
import { MainGroupTypeEnum } from '@/lib/balances/wireHoldings';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { StrategyBalance } from '@/lib/trade/api/strategyBalances';

/** Bot, product or group of orders that holds a part of the user's amount of a coin. */
export interface CoinHolder {
  id: string;
  /** Type of the place that holds the coin, such as "trading_bot". */
  place: string;
  /** Decimal text. */
  amount: string;
  /** Staking product that holds the coin, if it is staked. */
  product?: StakedProduct;
  /** Bot that holds the coin. `type` comes from the bot's tag, and is less exact than the type of a running bot. */
  bot?: { id: string; type?: string; coins: readonly string[] };
}

export interface CoinHolders {
  /**
   * `available` is free to use. `total` is the user's whole amount of the coin, with what bots, orders and products
   * hold.
   */
  available: string;
  total: string;
  holders: readonly CoinHolder[];
}

function botHolder({ strategyId, strategyTag, balances }: StrategyBalance, coin: string): CoinHolder {
  const own = balances.filter((each) => each.coin === coin);
  const amount = SafeDecimal.sum(own.flatMap(({ free, frozen }) => [free, frozen]));
  const bot = { id: strategyId, type: strategyTagMap[strategyTag], coins: balances.map((each) => each.coin) };
  return { id: strategyId, place: MainGroupTypeEnum.trading_bot, amount: amount.toString(), bot };
}

const amountOf = (rows: readonly BalanceRow[], coin: string, field: 'available' | 'frozen' | 'balance') =>
  rows.find(({ currency }) => currency === coin)?.[field] ?? '0';

/** What holds the user's amount of a coin: first bots of every type, then orders and withdrawals, then products. */
export function coinHolders(
  coin: string,
  { balance, strategies }: CoinsInBots,
  staked: readonly StakedProduct[] = [],
): CoinHolders {
  const { exchangeBalances, assetExcludeBot } = balance;
  const inProducts = exchangeBalances.flatMap(({ balanceType, currency, balance: amount }): CoinHolder[] => {
    const place = PRODUCT_PLACES[balanceType];
    return place && currency === coin ? [{ id: balanceType, place, amount }] : [];
  });
  const holders = [
    ...strategies.map((strategy) => botHolder(strategy, coin)),
    { id: IN_USE, place: IN_USE, amount: amountOf(assetExcludeBot, coin, 'frozen') },
    ...inProducts,
    ...staked.map((product) => ({
      id: `staking ${product.productId}`,
      place: MainGroupTypeEnum.staking,
      amount: product.amount,
      product,
    })),
  ].filter(({ amount }) => new SafeDecimal(amount).gt(0));
  const available = amountOf(assetExcludeBot, coin, 'available');
  const total = holders.reduce((sum, { amount }) => sum.add(amount), new SafeDecimal(available));
  return { available, total: total.toString(), holders };
}
