import { map, type Observable } from 'rxjs';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { parseDisplay } from '../symbolNames';
import type { WireIndexGroup } from '../wireAdvice';
import type { WirePage, WirePortfolioSnapshot, WireRebalanceRecord } from '../wireBotAnswers';
import type { SmartRebalanceMode } from '../wireBotSettings';
import { ExchangeOrderType } from '../wireOrderTypes';
import type { WireAmount } from '../wireRecords';
import { type BotName, botUrl, changeBot } from './botCalls';
import { authorized, authorizedBare, orderService } from './calls';

/** Target allocation of a coin in a portfolio, and the price at which the coin is bought. */
export interface PortfolioShare {
  base: string;
  /** A fraction: 0.05 is 5%. */
  percent: WireAmount;
  condition?: WireAmount;
  condition_direction?: WireAmount;
}

/** Take-profit and stop-loss of a portfolio, as fractions. Null removes one, an absent one stays as it is. */
export interface PortfolioStops {
  profit_stop_percentage?: string | null;
  loss_stop_percentage?: string | null;
}

/** When a bot rebalances. `rebalance_param` is the interval, or how far allocations may drift. */
export type RebalanceRules =
  | { rebalance_enabled: false }
  | { rebalance_enabled: true; rebalance_trigger_type: SmartRebalanceMode; rebalance_param: string };

export interface RebalanceRecordQuery extends BotName {
  nextPageToken?: string;
  status?: string;
  /** Quote coin of the bot, which decides how the names of its coins are read. */
  quote: string;
}

const amountOf = (value: WireAmount | undefined): string | undefined => SafeDecimal.known(value)?.toString();

function toRecord(record: WireRebalanceRecord, quote: string) {
  return {
    recordId: record.rebalance_record_id,
    timestamp: record.create_time,
    status: record.status,
    type: record.type,
    /** Amount that was added or taken out; absent when there was none. */
    adjustInvestmentAmount: amountOf(record.adjust_investment_amount),
    adjustInvestmentNominalAmount: amountOf(record.adjust_investment_nominal_amount),
    /** True when nothing had to be traded. */
    noRecord: !record.detail,
    detail: (record.detail ?? []).map(({ rebalance_record_id, base, side, amount, average }) => ({
      recordId: rebalance_record_id,
      base,
      baseDisplay: parseDisplay(base, quote).baseDisplay,
      side,
      amount: amountOf(amount) ?? '0',
      averagePrice: amountOf(average) ?? '0',
    })),
  };
}

export type RebalanceRecord = ReturnType<typeof toRecord>;

const toSnapshot = ({ snapshot_id, quote, portfolio, ...snapshot }: WirePortfolioSnapshot) => ({
  snapshotId: snapshot_id,
  quote,
  currentQuoteAmount: amountOf(snapshot.current_quote_amount),
  createTime: snapshot.create_time,
  portfolio: portfolio.map((coin) => ({
    snapshotId: coin.snapshot_id,
    base: coin.base,
    baseDisplay: parseDisplay(coin.base, quote).baseDisplay,
    percent: coin.percent,
    price: coin.price,
    currentBaseAmount: amountOf(coin.current_base_amount),
    isDeleted: coin.is_deleted,
  })),
});

export type PortfolioSnapshot = ReturnType<typeof toSnapshot>;

const rebalancer = (orderId: string): BotName => ({ orderType: ExchangeOrderType.SR, orderId });

/** Operations of bots that hold several coins at fixed allocations. */
export const rebalanceOperations = {
  /** Published portfolios, in their groups. */
  fetchSRMultiAdviceGroupIndexs: (): Observable<WireIndexGroup[]> =>
    authorized.get<WireIndexGroup[] | null>(orderService('rebalanceIndices')).pipe(map((groups) => groups ?? [])),

  smartRebalanceUpdatePortfolio: (
    orderId: string,
    shares: readonly PortfolioShare[],
    returnsSmallRests: boolean,
  ): Observable<unknown> =>
    changeBot(rebalancer(orderId), 'portfolio', { portfolio: shares, return_small_coins: returnsSmallRests }),

  modifySRPriceInfo: (stops: PortfolioStops, orderId: string): Observable<true> =>
    changeBot(rebalancer(orderId), 'stop_percentages', stops).pipe(map(() => true)),

  querySROrderRecords: ({ nextPageToken, status, quote, ...bot }: RebalanceRecordQuery) =>
    authorizedBare
      .get<WirePage<WireRebalanceRecord> | undefined>(botUrl(bot, 'rebalance_records', false), {
        page_token: nextPageToken || undefined,
        status,
      })
      .pipe(
        map((page) => ({
          nextPageToken: page?.next_page_token || undefined,
          records: (page?.results ?? []).map((record) => toRecord(record, quote)),
        })),
      ),

  /** Renames a bot and answers the name as the service keeps it. */
  modifySRBotName: (name: string, orderType: ExchangeOrderType, orderId: string): Observable<string> =>
    authorizedBare
      .post<{ user_order_name: string }>(botUrl({ orderType, orderId }, 'rename', false), { user_order_name: name })
      .pipe(map(({ user_order_name }) => user_order_name)),

  modifySRRules: (rules: RebalanceRules, orderType: ExchangeOrderType, orderId: string): Observable<unknown> =>
    authorizedBare.post(botUrl({ orderType, orderId }, 'update_rebalance_param', false), rules),

  /** Portfolios of a bot, each as it was before a change of its coins. */
  querySRModifyCoinRecord: (orderId: string): Observable<PortfolioSnapshot[]> =>
    authorizedBare
      .get<WirePortfolioSnapshot[] | null>(botUrl(rebalancer(orderId), 'snapshots', false))
      .pipe(map((snapshots) => (snapshots ?? []).map(toSnapshot))),

  /** Returns leftovers of all coins that are too small to be traded. */
  allocateSRSmallBalance: (orderId: string): Observable<true> =>
    authorizedBare
      .post(botUrl(rebalancer(orderId), 'transfer', false), { type: 'allocate_out', direction: 'out', coin: '_' })
      .pipe(map(() => true)),
};
