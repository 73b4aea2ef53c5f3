/*
 * Fetches what a user has in several earning products and turns it into dollar totals. An answer
 * passes through `readStatistics`, then `amountsOf` sorts its amounts into one list per total.
 * `coinsOf` tells from these lists which prices are needed, and `financeTotals` values the same
 * lists, so the two can't drift apart. `arbitrageFinance` works on single bots instead.
 */
import { map, type Observable } from 'rxjs';
import { hosts } from '../common/dependency';
import { percentText } from '../common/figures';
import { expecting, listOf, type ReadBy, recordOf, text } from '../common/readers';
import { SafeDecimal } from '../common/SafeDecimal';
import { withSpotToken } from '../trade/api/calls';
import { coinAmountsToUsdt, type FSAmountItem, type PriceOf } from './dollarSums';

/**
 * The names after the shape are the fields that later code uses without a default. The type of the
 * statistics is derived from these readers, so a change here reaches `amountsOf` as well.
 */
const readAmounts = listOf(recordOf({ coin: text, amounts: text }, 'coin', 'amounts'));
const readStatistics = recordOf({
  arbitrage_orders: listOf(
    recordOf({
      qv_order_id: text,
      qv_order_type: text,
      investment: text,
      cur_profit_list: readAmounts,
      all_profit_list: readAmounts,
      pure_profit_list: readAmounts,
    }),
  ),
  lending_coins: listOf(
    recordOf(
      { coin: text, total: text, cur_interest: text, accrue: recordOf({ coin: text, amount: text }, 'coin', 'amount') },
      'coin',
    ),
  ),
  structured_balance: listOf(recordOf({ coin: text, free: text, frozen: text }, 'coin')),
});
/** Money of a user in arbitrage bots, in the fund and in dual investments, with its profits. */
export type FinanceStatistics = ReadBy<typeof readStatistics>;
type ArbitrageInfo = NonNullable<FinanceStatistics['arbitrage_orders']>[number];

export const queryFinanceStatistics = (): Observable<FinanceStatistics> =>
  withSpotToken.get<unknown>(`${hosts().FM_HOST}/statistic/property/`).pipe(map(expecting(readStatistics)));

/** Amounts behind each total, by coin. */
function amountsOf({
  arbitrage_orders: bots = [],
  lending_coins: lent = [],
  structured_balance = [],
}: FinanceStatistics) {
  // Each key becomes the name of a total. `satisfies` checks the lists but keeps the exact keys,
  // from which `Sum` is made. Missing lists count as empty and missing lent sums as 0, while a
  // coin without `accrue` adds no entry at all.
  return {
    arbitrageCurProfitSum: bots.flatMap(({ cur_profit_list = [] }) => cur_profit_list),
    arbitrageAllProfitSum: bots.flatMap(({ all_profit_list = [] }) => all_profit_list),
    arbitragePureProfitSum: bots.flatMap(({ pure_profit_list = [] }) => pure_profit_list),
    lendingInvestSum: lent.map(({ coin, total = '0' }) => ({ coin, amounts: total })),
    lendingCurProfitSum: lent.map(({ coin, cur_interest = '0' }) => ({ coin, amounts: cur_interest })),
    lendingAccrueProfitSum: lent.flatMap(({ accrue }) =>
      accrue ? [{ coin: accrue.coin, amounts: accrue.amount }] : [],
    ),
    structuredInvestSum: structured_balance.map(({ coin, free, frozen }) => ({
      coin,
      amounts: new SafeDecimal(free).add(frozen).toString(),
    })),
  } satisfies Record<string, FSAmountItem[]>;
}

/** Coins whose prices the totals need. */
export const coinsOf = (statistics: FinanceStatistics): string[] =>
  Object.values(amountsOf(statistics)).flatMap((items) => items.map(({ coin }) => coin));

/**
 * Investments are added without any price, so they count as dollars as they stand: 300 and 100
 * make 400.
 */
const investedIn = (bots: readonly ArbitrageInfo[]): SafeDecimal =>
  SafeDecimal.sum(bots.map(({ investment }) => investment));

type Sum = keyof ReturnType<typeof amountsOf>;

/** Totals in dollars. A total is absent as long as a price that it needs isn't known. */
export function financeTotals(statistics: FinanceStatistics, priceOf: PriceOf) {
  // Each list is valued by itself, so an unknown price leaves the other totals as they are.
  const sums = Object.entries(amountsOf(statistics)).map(([name, items]) => [name, coinAmountsToUsdt(items, priceOf)]);
  // `Object.fromEntries` forgets the names, and the cast brings them back. The invested sum is
  // added apart because it needs no price.
  return {
    ...(Object.fromEntries(sums) as Record<Sum, SafeDecimal | undefined>),
    arbitrageInvestSum: investedIn(statistics.arbitrage_orders ?? []),
  };
}

/** Arbitrage bots, each with its profits in dollars and its part of what all of them have invested. */
export function arbitrageFinance({ arbitrage_orders: bots = [] }: FinanceStatistics, priceOf: PriceOf) {
  // The sum over all bots is taken once, before the loop. With 300 of 400 a bot gets 75%; when the
  // sum is 0 the share is a plain "0%", which avoids a division by zero.
  const total = investedIn(bots);
  return bots.map((info) => ({
    info,
    curProfitTotal: coinAmountsToUsdt(info.cur_profit_list ?? [], priceOf),
    allProfitTotal: coinAmountsToUsdt(info.all_profit_list ?? [], priceOf),
    investPercent: total.gt(0) ? percentText(new SafeDecimal(info.investment).div(total).mul(100)) : '0%',
  }));
}
