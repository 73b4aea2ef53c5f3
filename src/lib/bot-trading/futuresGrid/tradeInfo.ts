import { map, type Observable, throwError } from 'rxjs';
import { NumberCommonUtils } from '../../common/NumberCommonUtils';
import { SafeDecimal } from '../../common/SafeDecimal';
import { futuresGridCalls, type NewGridQuestion } from '../../trade/api/futuresGridCalls';
import type { WireTradeInfo } from '../../trade/wireFuturesGrid';
import type { WireAmount } from '../../trade/wireRecords';
import { isSet } from '../isSet';
import { badParams } from '../useServerCheck';
import { isLeverage } from './marginChecks';

export const GridV4FuturesMinGrids = 2;
export const GridV4FuturesMaxGrids = 500;

export interface TradeInfoParams extends NewGridQuestion {
  /** Decimals of amounts in the answer; `price_precision` tells those of prices. */
  invest_precision: number;
  price_precision: number;
}

/**
 * The exchange's answer about a new futures grid: the money that it would take, and the prices at which it would be
 * closed by force.
 */
export interface TradeInfo extends WireTradeInfo {
  /**
   * Part of the investment that would trade; `estimateMarginInvest` is the part that would be kept as a reserve. Both
   * are empty before there is an investment.
   */
  estimateTradeInvest: string;
  estimateMarginInvest: string;
}

const { formatterDecimalToStr } = NumberCommonUtils;
const { ROUND_CEIL } = SafeDecimal;

export const isGridCount = (row: number): boolean =>
  Number.isInteger(row) && row >= GridV4FuturesMinGrids && row <= GridV4FuturesMaxGrids;

/** Whether the form has enough for a question to the exchange. */
export function isComplete({ top, bottom, row, leverage }: Omit<TradeInfoParams, 'open_price'>): boolean {
  return new SafeDecimal(bottom).gt(0) && new SafeDecimal(bottom).lt(top) && isGridCount(row) && isLeverage(leverage);
}

/** Parts of an investment that would trade and that would be kept as a reserve. */
function divided(answer: WireTradeInfo, params: TradeInfoParams): [trade: string, margin: string] {
  const { quote_investment: investment, invest_precision: decimals } = params;
  if (!isSet(investment)) return ['', ''];
  if (!params.extra_margin) {
    return [formatterDecimalToStr(investment, decimals), formatterDecimalToStr(params.extra_margin_amount, decimals)];
  }
  if (!isSet(answer.estimate_extra_margin)) return [investment, '0'];
  const needed = new SafeDecimal(answer.estimate_position_occupy_margin)
    .add(answer.estimate_fee)
    .add(answer.estimate_order_occupy_margin);
  const trade = SafeDecimal.min(needed.toDP(decimals, ROUND_CEIL), investment);
  return [trade.toString(), formatterDecimalToStr(new SafeDecimal(investment).sub(trade), decimals)];
}

/**
 * Text of the liquidation price above the market, rounded down, so that it is a little nearer to the market than the
 * real one. `liquidationBelow` rounds up.
 */
export const liquidationAbove = (price: WireAmount | undefined, decimals?: number): string | undefined =>
  price ? formatterDecimalToStr(price, decimals) : undefined;
export const liquidationBelow = (price: WireAmount | undefined, decimals?: number): string | undefined =>
  price ? formatterDecimalToStr(price, decimals, ROUND_CEIL) : undefined;

/** Asks the exchange what a new grid would take. */
export function getTradeInfoAPI(params: TradeInfoParams): Observable<TradeInfo> {
  if (!isComplete(params) || !isSet(params.open_price)) return throwError(badParams);
  const { invest_precision: _, price_precision: decimals, ...question } = params;
  const quote_investment = question.quote_investment || '0';
  return futuresGridCalls.tradeInfoAPI({ ...question, quote_investment }).pipe(
    map((answer) => {
      const [estimateTradeInvest, estimateMarginInvest] = divided(answer, params);
      return {
        ...answer,
        estimate_liquidation_price_up: liquidationAbove(answer.estimate_liquidation_price_up, decimals),
        estimate_liquidation_price_down: liquidationBelow(answer.estimate_liquidation_price_down, decimals),
        estimateTradeInvest,
        estimateMarginInvest,
      };
    }),
  );
}

/**
 * Divides a sum in USDT between trading and the reserve, as the exchange would divide the same sum in the quote coin.
 */
export function getInvestAndExtraMarginBaseU(
  { estimateTradeInvest, estimateMarginInvest }: TradeInfo,
  amount: string,
  decimals = 2,
): [trade: string, margin: string] {
  const whole = new SafeDecimal(estimateTradeInvest).add(estimateMarginInvest);
  if (whole.isZero()) return [amount, '0'];
  const share = SafeDecimal.mul(amount, estimateTradeInvest).div(whole).toDP(decimals, ROUND_CEIL);
  const trade = SafeDecimal.min(share, amount);
  return [trade.toString(), new SafeDecimal(amount).sub(trade).toString()];
}
