import { map, type Observable } from 'rxjs';
import { hosts } from '@/lib/common/dependency';
import { expecting, expectingList, flag, listOf, number, type ReadBy, recordOf, text } from '@/lib/common/readers';
import type { TokenPage } from '@/lib/common/useTokenPages';
import { ARBITRAGE_FINANCE_PATHS, ARBITRAGE_PATHS, type ArbitrageOrderType } from '../wireArbitrage';
import { ExchangeOrderType } from '../wireOrderTypes';
import { botUrl, readBot } from './botCalls';
import { authorized, authorizedBare, withSpotToken } from './calls';
import { tokenPage } from './tokenPage';

const readIncome = recordOf(
  {
    qv_order_id: text,
    incomeId: text,
    /** Seconds since the epoch. */
    timestamp: number,
    /** One of `FSAIncomeType`, or a newer word. */
    income_type: text,
    coin: text,
    /** Negative when the bot has paid. */
    amount: text,
    rate: text,
    /** Shared by all payments of one operation. */
    external_id: text,
  },
  'timestamp',
  'income_type',
  'coin',
  'amount',
);
/** A payment that an arbitrage bot has received or made. */
export type OrderIncome = ReadBy<typeof readIncome>;
const readIncomes = recordOf({ next_page_token: text, results: listOf(readIncome) });

/** Reads the state of the risk plan. Exported because the app's store keeps the service's answer unchecked. */
export const readRiskPlan = recordOf({
  is_joined: flag,
  accumulative_investment: text,
  auto_join_investment: text,
});
/**
 * The user's part in the fund that covers losses of arbitrage bots. Investments are in USDT. `is_joined` can be absent
 * until the user has joined.
 */
export type FSARiskPlan = ReadBy<typeof readRiskPlan>;

const readQuota = recordOf({ remain: text });

const readWallet = recordOf({
  invest_list: listOf(recordOf({ swap_base: text, investment: text }, 'investment')),
  day_profit_list: listOf(recordOf({ coin: text, amounts: text }, 'coin', 'amounts')),
});
/** Investments of all the user's arbitrage bots of one type, and their profits of the last 24 hours. */
export type ArbitrageWallet = Required<ReadBy<typeof readWallet>>;

const point = recordOf({ timestamp: number, coin: text, amount: text }, 'timestamp', 'coin', 'amount');
/** Profit from `timestamp`, in seconds since the epoch, until the next point of the line. */
export type ArbitrageProfitPoint = ReadBy<typeof point>;

const share = recordOf({ swap_base: text, investment: text, amount: text }, 'swap_base', 'investment');
/** Investment of running bots in one contract, and their profit (`amount`), in USDT. */
export type ArbitrageShare = ReadBy<typeof share>;

const finance = (name: keyof typeof ARBITRAGE_FINANCE_PATHS, query: object): Observable<unknown> =>
  withSpotToken.get(hosts().FM_HOST + ARBITRAGE_FINANCE_PATHS[name], query);

/** Bots that earn the funding fees between a coin and its perpetual contract. A user without any has empty lists. */
export const arbitrage = {
  /** How much more the user may invest in a coin; without `remain` there is no limit. */
  queryRemainInvestQuota: (base: string, quote: string) =>
    authorized
      .get<unknown>(hosts().TRADE_HOST + ARBITRAGE_PATHS.quota, { base, quote })
      .pipe(map(expecting(readQuota))),

  /** Joins the risk plan. The user has joined only when the answer says so. */
  joinFSARiskPlan: (): Observable<FSARiskPlan> =>
    authorized.post<unknown>(hosts().TRADE_HOST + ARBITRAGE_PATHS.riskPlan, {}).pipe(map(expecting(readRiskPlan))),

  /** A page of a bot's payments, newest first. */
  fetchOrderIncomes: (
    orderId: string,
    orderType: ExchangeOrderType,
    pageToken?: string,
  ): Observable<TokenPage<OrderIncome>> =>
    readBot<unknown>({ orderId, orderType }, 'incomes', { page_token: pageToken || undefined }).pipe(
      map((answer) => tokenPage(expecting(readIncomes)(answer ?? {}), ({ results }) => results)),
    ),

  /** Stops a running change of a bot's position halfway, and answers the bot's id. The bot itself runs on. */
  interruptFsaAdjustPosition: (orderType: ExchangeOrderType, orderId: string): Observable<string> =>
    authorizedBare.post(botUrl({ orderType, orderId }, 'interrupt', false), {}).pipe(map(() => orderId)),

  /** Sets whether a coin-margined bot automatically sells the coins that it earns. */
  patchFSAAutoSettle: (auto_settlement: boolean, orderId: string): Observable<unknown> =>
    authorized.patch(botUrl({ orderType: ExchangeOrderType.cm_fsa, orderId }, '', false), { auto_settlement }),

  queryArbitrageWallet: (type: ArbitrageOrderType): Observable<ArbitrageWallet> =>
    finance('wallet', { qv_order_type: type }).pipe(
      map((answer) => expecting(readWallet)(answer ?? {})),
      map(({ invest_list = [], day_profit_list = [] }) => ({ invest_list, day_profit_list })),
    ),

  /** Profits of all bots of one type: one point a day, oldest first; over 180 days one point for every two days. */
  queryArbitrageProfitLine: (type: ArbitrageOrderType, days: number): Observable<ArbitrageProfitPoint[]> =>
    finance('profitLine', { interval: `${days}day`, qv_order_type: type }).pipe(map(expectingList(point, 'list'))),

  queryArbitrageInvestment: (): Observable<ArbitrageShare[]> =>
    authorizedBare.get<unknown>(hosts().TRADE_HOST + ARBITRAGE_PATHS.shares).pipe(map(expectingList(share))),
};
