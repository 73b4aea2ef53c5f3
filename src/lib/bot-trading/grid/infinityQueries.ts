import { map, type Observable } from 'rxjs';
import { ErrorGenerate } from '../../common/failure';
import { NumberCommonUtils } from '../../common/NumberCommonUtils';
import { requestWithRetry } from '../../common/requestWithRetry';
import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import { useAnswer } from '../../common/streamHooks';
import type { PairName, SymbolRecord } from '../../quotation/symbolRecord';
import type { InfinityAdvice } from '../../trade/api/botAdvice';
import type { IGBalanceAnswer } from '../../trade/api/gridChecks';
import type { TradeAPI } from '../../trade/api/TradeAPI';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import { isSet } from '../isSet';
import { totalBalance } from './totalBalance';

/** Coins that pay for an infinity grid. */
export const InvestCoinType = { both: 'both', base: 'base', quote: 'quote' } as const;
export type InvestCoinType = (typeof InvestCoinType)[keyof typeof InvestCoinType];

/** An infinity grid as the service checks it, in decimal texts. */
export interface InfinityGrid {
  symbol: SymbolRecord;
  low: string;
  /** Profit per grid, as a fraction. */
  rate: string;
  invest: string;
  baseAvailable?: string;
  quoteAvailable?: string;
  investCoinType: InvestCoinType;
  /** Price at which the grid starts, if not at once. */
  condition?: string;
}

export interface InfinityServices {
  market: string;
  tradeAPI: TradeAPI;
}

/**
 * Asks whether the service would take a grid, and how it would divide the investment between the coins. It never fails.
 */
export function checkBalanceEnough(
  grid: InfinityGrid,
  { market, tradeAPI }: InfinityServices,
): Observable<IGBalanceAnswer> {
  const { symbol, investCoinType, baseAvailable = '0', quoteAvailable = '0' } = grid;
  const { base, quote, precision, precisionCost, amount, limit } = symbol;
  return tradeAPI.checkIGBalanceEnough({
    exchange: market,
    base,
    quote,
    invest: grid.invest,
    bottom: grid.low,
    rate: grid.rate,
    base_amount: investCoinType === InvestCoinType.quote ? '0' : baseAvailable,
    quote_amount: investCoinType === InvestCoinType.base ? '0' : quoteAvailable,
    trigger_price: grid.condition || null,
    market_info: {
      id: `${base}_${quote}`,
      baseId: base,
      quoteId: quote,
      symbol: symbol.symbol,
      base,
      quote,
      precision: { amount, price: precision, cost: precisionCost },
      limits: limit,
    },
  });
}

const roundedUp = (value: DecimalInput, { precision }: SymbolRecord): string =>
  NumberCommonUtils.formatterDecimalToStr(value, precision, SafeDecimal.ROUND_CEIL);

/** Smallest investment of a grid, in the quote coin; empty when the service can't tell. */
export const queryLeastInvest = (grid: Pick<InfinityGrid, 'symbol' | 'low' | 'rate'>, services: InfinityServices) =>
  requestWithRetry(
    () =>
      checkBalanceEnough({ ...grid, invest: '0', investCoinType: InvestCoinType.both }, services).pipe(
        map(({ invest_min, code, errMsg = '' }) => {
          // There was no answer, which the check itself doesn't report as a failure.
          if (invest_min === undefined) throw ErrorGenerate.generateError(code, errMsg);
          return isSet(invest_min) ? roundedUp(invest_min, grid.symbol) : '';
        }),
      ),
    { name: 'leastInfinityInvest', maxRetryCount: 3 },
  );

/** Text for the reason why the service won't take a grid. */
export function translateIGErr(answer: IGBalanceAnswer, symbol: SymbolRecord, $st: TextLookup): string {
  const { code, invest_min, base_allocate, quote_allocate, price } = answer;
  const { quote, precision } = symbol;
  switch (code) {
    case 'BAD_STRATEGY_PARAMETERS':
      return $st('BAD_STRATEGY_PARAMETERS');
    case 'INSUFFICIENT_INVEST': {
      const min = isSet(invest_min) ? `${roundedUp(invest_min, symbol)} ${quote}` : 'unknown';
      return $st('IG_INSUFFICIENT_INVEST_ERROR', { min });
    }
    case 'INSUFFICIENT_FUNDS': {
      const needs = NumberCommonUtils.toFix(totalBalance(base_allocate, quote_allocate, price), precision);
      return $st('IG_INSUFFICIENT_FUNDS_ERROR', { min: `${needs} ${quote}` });
    }
    case 'BAD_BALANCE_ORDER':
      return $st('IG_BAD_BALANCE_ORDER');
    case 'NO_PRICE':
      return $st('trade_create_order_get_price_failed');
    case 'OUT_OF_BOUNDS':
      return $st('ig_trading_out_of_bounds_error');
    case 'NO_ORDER_BOOK':
      return $st('trade_create_order_get_order_book_failed');
    case 'UNKNOWN_ERROR':
      return $st('trade_grid_error_unknown');
    default:
      return `${$st('trade_grid_error_unknown')} (${code})`;
  }
}

/**
 * Lowest price that the service suggests for an infinity grid, and what that grid would have earned; undefined without
 * a suggestion.
 */
export function useIGAIStrategy({ base, quote }: PairName, { market, tradeAPI }: InfinityServices) {
  const { data, ...state } = useAnswer<InfinityAdvice>(`${base}/${quote}`, () =>
    requestWithRetry(() => tradeAPI.requireIGAIStrategy(market, base, quote), {
      name: 'infinityAdvice',
      maxRetryCount: 3,
    }),
  );
  return { ...state, strategy: data?.low || data?.reward ? data : undefined };
}
