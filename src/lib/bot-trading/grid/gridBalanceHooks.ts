import { map, of } from 'rxjs';
import { UNKNOWN_FIGURE } from '../../common/NumberCommonUtils';
import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import { useAnswer } from '../../common/streamHooks';
import type { GridBalanceAnswer } from '../../trade/api/gridChecks';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import { isSet } from '../isSet';
import { SimpleTrading } from '../SimpleTrading';
import {
  checkBalanceEnoughRequest,
  checkGridBalance,
  type FirstGrid,
  type GridFunds,
  type GridMarket,
  pairTexts,
} from './gridBalance';
import { transRequireBalanceErrMsg } from './gridBalanceErrors';
import { totalBalance } from './totalBalance';

/**
 * Everything that a grid needs, in the quote coin; empty while it isn't known. No grid needs nothing, so 0 means
 * unknown.
 */
const leastTotal = ({ realNeedBase, realNeedQuote }: GridBalanceAnswer, price: DecimalInput): string =>
  isSet(realNeedBase) || isSet(realNeedQuote) ? totalBalance(realNeedBase, realNeedQuote, price) : '';

export interface RequiredTexts {
  /** Everything that the grid needs, in the quote coin; empty while it isn't known. */
  total: string;
  required: string;
  detail: string;
  error: string;
}

export function requiredTexts(
  answer: GridBalanceAnswer,
  price: DecimalInput,
  symbol: GridMarket['symbol'],
  $st: TextLookup,
): RequiredTexts {
  const total = leastTotal(answer, price);
  if (!total) {
    const error = transRequireBalanceErrMsg(answer.errMsg, symbol.baseDisplay, symbol.quote, $st);
    return { total, required: UNKNOWN_FIGURE, detail: UNKNOWN_FIGURE, error };
  }
  const needs = { total, base: answer.needBase, quote: answer.needQuote };
  const [required, detail] = pairTexts(needs, symbol, SafeDecimal.ROUND_UP);
  return { total, required, detail, error: '' };
}

const NOTHING_ASKED: RequiredTexts = { total: '', required: UNKNOWN_FIGURE, detail: '', error: '' };

const questionOf = (grid: FirstGrid & GridFunds, { symbol, market }: GridMarket): string =>
  JSON.stringify([
    symbol.symbol,
    market,
    grid.top,
    grid.bottom,
    grid.count,
    grid.perVolume,
    grid.baseAvailable,
    grid.quoteAvailable,
  ]);

/**
 * Texts for the balances that the grid of a form needs, by the price at the time of the question: a moving price
 * doesn't change them.
 */
export function useRequiredBalance(
  grid: FirstGrid & GridFunds,
  price: DecimalInput,
  market: GridMarket,
  $st: TextLookup,
): RequiredTexts & { isLoading: boolean } {
  const { isLoading, data } = useAnswer(questionOf(grid, market), () =>
    checkBalanceEnoughRequest(grid, $st)
      ? of(NOTHING_ASKED)
      : checkGridBalance(grid, market).pipe(map((needs) => requiredTexts(needs, price, market.symbol, $st))),
  );
  return { isLoading, ...(data ?? NOTHING_ASKED) };
}

/** Price range of a suggested grid. */
interface ProposedRange {
  high: DecimalInput;
  low: DecimalInput;
  grid_count: DecimalInput;
}

/** Smallest sum that a suggested grid needs, in the quote coin; empty while it isn't known. */
export function useMinTotalBalance(
  strategy: ProposedRange | undefined,
  latestPrice: DecimalInput,
  funds: GridFunds,
  market: GridMarket,
): string {
  const { high: top, low: bottom, grid_count: count } = strategy ?? {};
  const grid = { top, bottom, count, perVolume: SimpleTrading.getMinAmount(market.symbol, bottom), ...funds };
  const { data } = useAnswer(questionOf(grid, market), () =>
    strategy ? checkGridBalance(grid, market).pipe(map((needs) => leastTotal(needs, latestPrice))) : of(''),
  );
  return data ?? '';
}
