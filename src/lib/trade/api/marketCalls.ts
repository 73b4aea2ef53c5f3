import { catchError, map, type Observable, of } from 'rxjs';
import { hosts } from '@/lib/common/dependency';
import { getDataWithCache } from '@/lib/common/localStorage';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import { listOf, mapOf, number, type ReadBy, recordOf } from '@/lib/common/readers';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import { readEach } from '@/lib/quotation/readEach';
import type { MarketPair } from '@/lib/quotation/SubsPairMgr';
import type { PairName } from '@/lib/quotation/symbolRecord';
import { readIndexTicker, type TickerRecord } from '@/lib/quotation/ticker';
import { parseDisplay, TransferToSymbol, toSymbol } from '../symbolNames';
import { type CoinTransferStatus, SymbolStatus } from '../wireFunds';
import type { WireCoinTransfers, WireSymbolState, WireUserFee } from '../wireMarketAnswers';
import { ask, authorized, authorizedBare, orderService, succeeds } from './calls';
import type { ExchangeApiKey } from './ExchangeApiKey';
import { futureApi } from './futureApi';

export interface SymbolState extends PairName {
  baseDisplay: string;
  status: SymbolStatus;
}

/** Coins that can be moved between the spot and the futures account. */
export interface CoinTransferInfo {
  futureCoins: { coin: string; futureCoinStatus: CoinTransferStatus; futureUsdtStatus: CoinTransferStatus }[];
  spotCoins: (PairName & { baseDisplay: string; status: CoinTransferStatus })[];
}

/** The user's trading fees: fractions, as decimal texts. */
export interface UserFeeRate {
  makerFeeRate: string;
  takerFeeRate: string;
}

export interface FundingFee {
  /** Funding rate: a fraction, as decimal text. */
  funding_rate: string;
  /** Time of the next payment, in milliseconds since the epoch. */
  time: number;
}

function withState<T>({ symbol, state }: { symbol: string; state: T }) {
  const pair = TransferToSymbol(symbol);
  return { ...pair, baseDisplay: parseDisplay(pair.base, pair.quote).baseDisplay, status: state };
}

/** A ticker with price 1. A coin has no market against itself, but bots that hold their quote coin ask for one. */
const againstItself = ({ base, quote, market }: MarketPair): TickerRecord => ({
  exchange: market,
  fullName: base,
  symbol: toSymbol(base, quote),
  base,
  quote,
  latest: 1,
  fiat: Number.NaN,
  changePercent: 0,
  high: '1',
  low: '1',
  baseVol: '0',
  quoteVol: '0',
});

/** Tickers from the ticker service, for places without live prices. A pair without a ticker is left out. */
export function queryTickerWithSymbolList(pairs: readonly MarketPair[]): Observable<TickerRecord[]> {
  const known = pairs.filter(({ base, quote }) => base === quote).map(againstItself);
  const mbq = pairs.filter(({ base, quote }) => base !== quote);
  if (mbq.length === 0) return of(known);
  return ask<unknown>(`${hosts().tickerHost}/get_tickers_index`, { mbq }).pipe(
    map((list) => [...known, ...(Array.isArray(list) ? readEach(list, readIndexTicker) : [])]),
    catchError(() => of(known)),
  );
}

const readLeveragePairs = mapOf(recordOf({ leverage_ratios: listOf(number) }, 'leverage_ratios'));
/** Leverage that a grid on a pair may have. */
type LeveragePairConfig = ReadBy<typeof readLeveragePairs>[string];

/** States, fees and prices of markets. */
export const marketCalls = ({ market, cloudKeyId }: ExchangeApiKey) => ({
  queryTickerWithSymbolList,

  queryTickerByRest: (base: string, quote: string): Observable<TickerRecord | null> =>
    queryTickerWithSymbolList([{ base: base.toUpperCase(), quote: quote.toUpperCase(), market }]).pipe(
      map(([ticker = null]) => ticker),
    ),

  /**
   * State of a market. Never fails: a market whose state is unknown counts as open, and refuses orders itself if it
   * isn't.
   */
  querySymbolStatus: ({ base, quote }: PairName): Observable<SymbolState> => {
    const symbol = toSymbol(base, quote);
    return ObservableUtils.get<WireSymbolState>(`${hosts().publicApiHost}/symbol_status/`, { symbol }).pipe(
      map(withState),
      catchError(() => of(withState({ symbol, state: SymbolStatus.normal }))),
    );
  },

  querySymbolsStatus: (): Observable<SymbolState[]> =>
    ObservableUtils.get<WireSymbolState[]>(`${hosts().publicApiHost}/symbols_status/`).pipe(
      map((list) => (Array.isArray(list) ? list.map(withState) : [])),
    ),

  /** Coins that can be moved between the accounts. Never fails: without an answer none can be moved. */
  queryCoinTransferInfo: (): Observable<CoinTransferInfo> =>
    ObservableUtils.get<WireCoinTransfers>(`${hosts().publicApiHost}/spot_futures_coins/`).pipe(
      map(({ futures_coins, spot_coins }) => ({
        futureCoins: (futures_coins ?? []).map(({ coin, futures_coin, futures_usdt }) => ({
          coin,
          futureCoinStatus: futures_coin,
          futureUsdtStatus: futures_usdt,
        })),
        spotCoins: (spot_coins ?? []).map(withState),
      })),
      catchError(() => of({ futureCoins: [], spotCoins: [] })),
    ),

  /** The user's fee rates for a pair: those of the last run at once, then the fresh ones. */
  queryZorvikFeeRate: (base: string, quote: string): Observable<UserFeeRate> => {
    const pair = `${base}_${quote}`;
    return getDataWithCache({
      keyId: cloudKeyId,
      dataKey: `zorvik_fee_rate_pair_${pair}`,
      refresh: () =>
        authorized
          .get<WireUserFee>(`${hosts().TRADE_HOST}/order/user_fee`, { pair })
          .pipe(map((fee) => ({ makerFeeRate: fee.maker_fee_rate, takerFeeRate: fee.taker_fee_rate }))),
    });
  },

  /** The taker's fee rate of perpetual contracts. */
  requestSwapFee: (): Observable<{ taker: string }> => authorized.get(orderService('swapFee')),

  /** The last funding rate of a contract and the time of the next payment; nothing for an unknown contract. */
  queryFutureFundingRate: (base: string, quote: string): Observable<FundingFee | undefined> =>
    futureApi
      .getLastFundingRate(base, quote)
      .pipe(map(([latest]) => latest && { funding_rate: latest.last_funding_rate, time: latest.next_funding_time })),

  /** Sets the fee rate for the profit figures of one bot, or with `forAll` of every bot on the exchange. */
  userDefineGridFeeRate: (orderId: string, forAll: 0 | 1, feeRate: string): Observable<boolean> =>
    succeeds(
      authorizedBare.post(`${hosts().TRADE_HOST}/order/update_grid_fee_rate`, {
        qv_order_id: orderId,
        set_to_exchange: forAll,
        fee_rate: feeRate,
      }),
    ),

  /** Pairs with a leveraged grid, by "BASE_QUOTE": those of the last run at once, then the fresh ones. */
  queryLeverageSupportedConfig: (): Observable<Record<string, LeveragePairConfig>> =>
    getDataWithCache({
      keyId: cloudKeyId,
      dataKey: 'leverage_pair_supported_config',
      refresh: () =>
        requestWithRetry(() =>
          ObservableUtils.get(
            `${hosts().tradingBotApiHost}/leverage_grid/pair_config`,
            { exchange: market },
            { 'Cache-Control': 'max-age=0' },
          ),
        ),
    }).pipe(map((pairs) => readLeveragePairs(pairs) ?? {})),
});
