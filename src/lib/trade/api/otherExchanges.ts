import { defer, map, type Observable, of } from 'rxjs';
import { hosts } from '@/lib/common/dependency';
import { isRecord } from '@/lib/common/isRecord';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import { expecting, listOf, mapOf, recordOf, text } from '@/lib/common/readers';
import { checkMarketSupportV2Api } from '../marketSupport';
import { ExchangeID, isZorvik } from '../wireExchangeIds';
import { BALANCE_TYPE } from '../wireFunds';
import { signed } from './calls';
import type { ExchangeApiKey } from './ExchangeApiKey';

const readFee = expecting(recordOf({ fee_rate: text }, 'fee_rate'));
const readFees = expecting(listOf(recordOf({ maker: text }, 'maker')));
const amounts = {
  ...{ free: text, used: text, total: text },
  ...{ usd_price: text, usd_change_percent: text, btc_price: text, btc_change_percent: text },
};
const readBalances = expecting(
  recordOf({ currencies: mapOf(recordOf(amounts, 'free', 'used', 'total')) }, 'currencies'),
);

/** Length of ".SWAP" in "BTC.SWAP". */
const CONTRACT_ENDING = 5;

/** Calls that also work with keys of other exchanges, on which users trade through this one. */
export const otherExchanges = ({ market }: ExchangeApiKey) => ({
  /** Maker fee of an exchange, for orders that wait for their price: a fraction, as decimal text. */
  queryExchangeFeeRate(exchange: string, symbol: string): Observable<string> {
    if (!checkMarketSupportV2Api(market)) {
      const url = `${hosts().TRADE_HOST}/order/query_grid_fee_rate`;
      return ObservableUtils.post(url, { exchange }, undefined, true).pipe(map((fee) => readFee(fee).fee_rate));
    }
    const { publicApiHost } = hosts();
    const answer = isZorvik(market)
      ? signed('GET', `${publicApiHost}/sapi/v1/fee_rate/`)
      : signed('GET', `${publicApiHost}/${market}/spot/private/fee_rate/`, { query: { symbol } });
    return answer.pipe(map((fees) => expecting(text)(readFees(fees)[0]?.maker)));
  },

  /** Balances of a futures account, by coin. */
  fetchFutureSymbolBalance: (symbol: string) =>
    signed('GET', `${hosts().publicApiHost}/${market}/swap/private/balance/`, { query: { symbol } }).pipe(
      map((answer) =>
        Object.entries(readBalances(answer).currencies).map(([coin, { free, used, total, ...prices }]) => ({
          balanceType: BALANCE_TYPE.SWAP,
          currency: coin,
          currencyAlias: coin.slice(0, -CONTRACT_ENDING),
          fullName: coin,
          available: free,
          frozen: used,
          balance: total,
          usdPrice: prices.usd_price,
          usdChangePercent: prices.usd_change_percent,
          btcPrice: prices.btc_price,
          btcChangePercent: prices.btc_change_percent,
        })),
      ),
    ),
});

/** Refusals of an order because of its figures: the key itself has passed the check. */
const FIGURES_REFUSED = [
  'ccxt.InvalidOrder',
  'invalid-amount',
  'Invalid quantity',
  'Invalid price',
  'Quantity too low',
  '无效的数量',
  'QUANTITY_NOT_PROVIDED',
];
const holds = (text: string, words: string): boolean => text.indexOf(words) > 0;

/** Code of an error that begins with the exchange's name and goes on as JSON. */
const codeOf = (error: string, name: string): { code?: unknown; error?: { code?: unknown } } =>
  JSON.parse(error.replace(name, ''));
const REFUSALS: Partial<Record<string, (error: string) => boolean>> = {
  [ExchangeID.BIBOX]: (error) => codeOf(error, 'bibox').error?.code === 3000,
  [ExchangeID.COINPARK]: (error) => codeOf(error, 'coinpark').error?.code === 3000,
  [ExchangeID.GATE_IO]: (error) => codeOf(error, 'gateio').code === 12,
  [ExchangeID.BITZ]: (error) => holds(error, 'Price entry error'),
};

/** Whether a key may trade, judged by how its exchange refused a test order. Fails if the key may not. */
export const resolvePermissionResult = (market: string, error: unknown): Observable<true> =>
  defer(() => {
    const words = String((isRecord(error) && error.message) || error);
    if (FIGURES_REFUSED.some((each) => holds(words, each)) || REFUSALS[market]?.(words)) return of(true as const);
    throw error;
  });
