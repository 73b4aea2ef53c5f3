import { SafeDecimal } from '../../common/SafeDecimal';
import { SymbolDataProvider } from '../../quotation/SymbolDataProvider';
import type { SymbolRecord } from '../../quotation/symbolRecord';
import { botData } from '../../trade/orderModel/botFacts';
import type { OrderOf } from '../../trade/orderModel/ExchangeOrder';

/** Coin that pays for every portfolio. */
export const SR_QUOTE = 'USDT';

/** Smallest investment for each coin, in the quote coin. */
export const SmartRebalanceMinInvestPerCoin = 10;

export const LEAST_COINS = 2;

/** A coin that a portfolio can hold. The quote coin has no market of its own. */
export type SRSymbol = Partial<SymbolRecord> &
  Pick<SymbolRecord, 'symbol' | 'base' | 'baseDisplay' | 'quote' | 'quoteDisplay' | 'isLeverage'>;

/** Lets the quote coin itself be a coin of a portfolio. */
export const USDTSymbol: SRSymbol = {
  symbol: 'USDT/USDT',
  base: 'USDT',
  baseDisplay: 'USDT',
  quote: 'USDT',
  quoteDisplay: 'USDT',
  isLeverage: false,
};

/** A place in a portfolio that the user puts together; empty until it has a symbol. */
export interface SRCoinEntry {
  /** Number by which the place is found again. */
  index: number;
  symbol?: SRSymbol;
  /** Allocation of the coin as a fraction: "0.5" for half. */
  percent: string;
  /**
   * Price at which the coin is bought; `condition_direction` tells whether the market reaches it from below ("1") or
   * from above ("-1").
   */
  condition?: string;
  condition_direction?: string;
}

/** Market of a coin; undefined for a coin that isn't traded, and until the markets are known. */
export const symbolOfCoin = (base: string): SRSymbol | undefined =>
  base === USDTSymbol.base ? USDTSymbol : SymbolDataProvider.spot.list.value.map.get(`${base}/${SR_QUOTE}`);

/** Exact sum of all allocations. A portfolio may be sent when it is 1. */
export const sumOfShares = (coins: readonly Pick<SRCoinEntry, 'percent'>[]): SafeDecimal =>
  SafeDecimal.sum(coins.map(({ percent }) => percent));

export const isWhole = (coins: readonly Pick<SRCoinEntry, 'percent'>[]): boolean => sumOfShares(coins).eq(1);

/** Coins whose part of an investment is too small for an order on their markets: no bot can buy them. */
export const coinsWithTooLittle = <T extends SRCoinEntry>(coins: readonly T[], invest: string): T[] =>
  coins.filter(({ symbol, percent }) => SafeDecimal.mul(invest, percent).lt(symbol?.limit?.cost.min));

/** Even allocations that add up to 1: that of all coins but the last, and that of the last coin. For up to 10 coins. */
export function calculateAvgPercent(count: number): [each: string, last: string] {
  const each = new SafeDecimal(1).div(count).toDP(2, SafeDecimal.ROUND_HALF_UP);
  return [each.toString(), new SafeDecimal(1).sub(each.mul(count - 1)).toString()];
}

/** Coins that a bot has now, with the trigger prices that it still waits for. */
export function coinsOfOrder({ exchangeSROrder, originOrderData }: OrderOf<'SR'>): SRCoinEntry[] {
  const coins = botData(originOrderData).portfolio ?? [];
  return coins
    .filter(({ is_deleted }) => !is_deleted)
    .map(({ base, percent, condition, condition_direction }, index) => ({
      index,
      symbol: symbolOfCoin(base ?? ''),
      percent: new SafeDecimal(percent).toString(),
      ...(exchangeSROrder.isConditionAndNotTriggered &&
        SafeDecimal.known(condition) && {
          condition: String(condition),
          condition_direction: String(condition_direction),
        }),
    }));
}
