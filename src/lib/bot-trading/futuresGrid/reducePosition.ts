/*
 * Works out by how many steps each order of a running futures grid gets smaller, asks the exchange
 * whether that is possible, and prepares the figures for the form and its confirmation. The user's
 * percentage is turned into whole steps, the steps go into the check, and the answer brings back
 * the highest number of steps, which is turned into a percentage again as the limit of the input.
 * Percentages and steps meet only through `stepsOf`, so both directions use the same step size.
 * The processor serves the form; the detail hook takes its `reduce_num` and `checkInfo` for the
 * confirmation.
 */
import { useState } from 'react';
import { type Observable, throwError } from 'rxjs';
import { NumberCommonUtils, UNKNOWN_FIGURE } from '../../common/NumberCommonUtils';
import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import type { SymbolRecord } from '../../quotation/symbolRecord';
import { futuresGridCalls } from '../../trade/api/futuresGridCalls';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import { GridStopType } from '../../trade/wireBotSettings';
import type { ReducePositionCheckFailedReason, WireReduceCheck } from '../../trade/wireFuturesGrid';
import { isSet } from '../isSet';
import { useServerCheck } from '../useServerCheck';
import { type FuturesGridOrder, type ReasonTexts, reasonText } from './runningGrid';

type StepSymbol = Pick<SymbolRecord, 'amount'> | undefined;

const NO_REDUCTION: ReasonTexts = {
  LOSS_GTE_INVESTMENT: 'gf_reduce_position_loss_gte_investment_error',
  POSITION_TOO_SMALL: 'gf_reduce_position_position_too_small_error',
  REDUCE_TOO_MUCH: 'gf_reduce_position_reduce_too_much_error',
};

/** Text for the reason why a position can't be made smaller. */
export const checkInfoReason = ({
  reason,
  $st,
}: {
  reason?: ReducePositionCheckFailedReason;
  $st: TextLookup;
}): string => reasonText(reason, NO_REDUCTION, $st);

/** Amount of one order, counted in the smallest steps of its market. */
function stepsOf(perVolume: DecimalInput, symbol: StepSymbol): SafeDecimal {
  const amount = new SafeDecimal(perVolume);
  // With 3 decimals in the market, an order of 0.012 is 12 steps. Without a symbol the decimals of
  // the amount itself set the step, so an order of 0.0120 is 12 steps as well.
  return amount.mul(SafeDecimal.pow(10, symbol?.amount ?? amount.dp()));
}

/** Percentage of an order that a number of steps makes. */
export const calcPercentBasedOnNum = (perVolume: DecimalInput, reduceNum: DecimalInput, symbol: StepSymbol): number => {
  // Of an order of 12 steps, 3 make 25 percent. An order of 0 would mean a division by 0, which
  // ends as 0 percent.
  const percent = SafeDecimal.mul(reduceNum, 100).div(stepsOf(perVolume, symbol));
  return percent.isFinite() ? percent.toNumber() : 0;
};

/** Number of steps that make at least this percentage of an order. */
const reduceNumOf = (perVolume: DecimalInput, percent: DecimalInput, symbol: StepSymbol): number =>
  stepsOf(perVolume, symbol).mul(percent).mul('0.01').ceil().toNumber();

export interface ReduceQuestion {
  orderId: string;
  reduce_num: number;
}

/**
 * Below this percentage the exchange isn't asked at all, and the form reports the input as too
 * low.
 */
const LEAST_PERCENT = 1;

/** Follows the exchange's check of a smaller position: the money that it brings and costs. */
export const useReducePositionCheckInfo = (
  params: ReduceQuestion,
  open_price: string | undefined,
  percent: DecimalInput,
) =>
  useServerCheck<ReduceQuestion, WireReduceCheck>({
    params: new SafeDecimal(percent).gte(LEAST_PERCENT) ? params : undefined,
    price: open_price,
    ask: (asked, price) => futuresGridCalls.reducePositionCheckAPI({ ...asked, open_price: price }),
    withoutAmount: (asked) => ({ ...asked, reduce_num: 0 }),
    refreshes: () => true,
  });

/** Latest known value, which stays while a new one is being read. */
function useLastKnown<T>(value: T | undefined): T | undefined {
  const [last, setLast] = useState(value);
  // Setting state while rendering makes React render again at once. The comparison ends that loop,
  // so values must be equal by `!==` when they mean the same, as numbers are.
  if (value !== undefined && value !== last) setLast(value);
  return value ?? last;
}

export interface ReduceInputs {
  exchangeOrder: FuturesGridOrder;
  symbolInfo: StepSymbol;
  curPrice: string | undefined;
  /** Percentage by which each order gets smaller. */
  reduce_num_percent: DecimalInput;
  $st: TextLookup;
}

/**
 * Profit of the bot now and with the smaller position. Undefined where the bot's stop-loss doesn't depend on that, and
 * until the exchange accepts the change.
 */
function stopLossInfoOf(check: WireReduceCheck | undefined, { exchangeGridV4FuturesOrder: grid }: FuturesGridOrder) {
  const profit = SafeDecimal.known(grid.totalProfit);
  const hasStop = grid.loss_stop_type === GridStopType.profit_amount && new SafeDecimal(grid.stop).gt(0);
  if (!check?.check_result || !hasStop || !profit) return undefined;
  // A loss among the two parts raises what remains: with a profit of 50, a grid profit of 5 and a
  // PnL of -15, the reduced part is -10 and the profit afterwards 60.
  const reduced = new SafeDecimal(check.reduce_gridprofit).add(check.reduce_pnl);
  return {
    profitOrigin: profit.toString(),
    totalReducedProfit: reduced.toString(),
    profitAfterReduce: profit.sub(reduced).toString(),
  };
}

/** State of the form that makes the position of a running grid smaller. */
export function GFReducePositionProcessor(inputs: ReduceInputs) {
  const { exchangeOrder, symbolInfo, curPrice, reduce_num_percent: percent, $st } = inputs;
  const { per_volume, stop } = exchangeOrder.exchangeGridV4FuturesOrder;
  // Rounded up: 10 percent of 12 steps is 1.2, so 2 steps are asked for, which are about 16.67
  // percent.
  const reduce_num = reduceNumOf(per_volume, percent, symbolInfo);
  const question = { orderId: exchangeOrder.id, reduce_num };
  const { checkInfo, loading, submit } = useReducePositionCheckInfo(question, curPrice, percent);

  // A refused answer and a maximum of 0 both count as unknown here, so the limit from an earlier
  // accepted answer stays in force.
  const most = useLastKnown(checkInfo?.check_result ? checkInfo.max_reduce_num || undefined : undefined);
  const maxPercent = most === undefined ? 0 : calcPercentBasedOnNum(per_volume, most, symbolInfo);
  // One step is the least that can be taken off: 8.33 percent of an order of 12 steps. For an
  // order of 400 steps that would be 0.25 percent, so the general minimum of 1 applies.
  const minPercent = most === undefined ? 0 : Math.max(calcPercentBasedOnNum(per_volume, 1, symbolInfo), LEAST_PERCENT);

  const inputErrorOf = (): string | undefined => {
    // A limit of 0 means that no accepted answer has come yet, so the input isn't judged.
    if (maxPercent === 0) return undefined;
    // The input is measured against the general minimum and not against `minPercent`: 5 percent of
    // 12 steps is 0.6, which still rounds up to one whole step.
    if (new SafeDecimal(percent).lt(LEAST_PERCENT))
      return $st('gf_reduce_position_higher_than_min', { min: LEAST_PERCENT });
    // Two decimals are for the message only; the comparison uses the limit in full.
    const max = NumberCommonUtils.formatterDecimalToStr(maxPercent, 2);
    return new SafeDecimal(percent).gt(maxPercent) ? $st('gf_reduce_position_lower_than_max', { max }) : undefined;
  };
  const stopLossInfo = stopLossInfoOf(checkInfo, exchangeOrder);
  const submitWithParam = (steps: number, openPrice: string | undefined): Observable<unknown> => {
    // Both refusals come as a failure of the returned Observable, with a text for the user, so a
    // caller handles them like a failure of the request.
    if (steps === 0) return throwError(() => $st('gf_reduce_position_empty_error'));
    if (!isSet(openPrice)) return throwError(() => $st('trade_query_ticker_error'));
    return submit({
      params: { ...question, reduce_num: steps },
      price: openPrice,
      send: (asked, open_price) => futuresGridCalls.reducePositionAPI({ ...asked, open_price }),
      refusal: ({ reason }) => checkInfoReason({ reason, $st }),
    });
  };

  return {
    checkInfo,
    checkLoading: loading,
    reduce_num,
    minPercent,
    maxPercent,
    checkInputError: inputErrorOf(),
    checkInfoError:
      checkInfo?.reason && !checkInfo.check_result ? checkInfoReason({ reason: checkInfo.reason, $st }) : '',
    stopLossInfo,
    stopLossRisk: !!stopLossInfo && new SafeDecimal(stopLossInfo.profitAfterReduce).lt(stop),
    submit: () => submitWithParam(reduce_num, curPrice),
    submitWithParam,
  };
}

interface ReduceDetail {
  reduce_num: number;
  checkInfo: WireReduceCheck | undefined;
  exchangeOrder: FuturesGridOrder;
  symbolInfo: StepSymbol;
}

/** Figures of the confirmation. Steps are whole, so the position may get smaller than the user asked for. */
export function useReducePositionDetailInfo({ reduce_num, checkInfo, exchangeOrder, symbolInfo }: ReduceDetail) {
  const { per_volume } = exchangeOrder.exchangeGridV4FuturesOrder;
  // Until there is an answer the maximum counts as 0, and the percentage shown is 0. If 7 steps
  // are asked for and 5 allowed, the confirmation shows the percentage of 5.
  const steps = Math.min(reduce_num, checkInfo?.max_reduce_num ?? 0);
  const check = checkInfo?.check_result && reduce_num > 0 ? checkInfo : undefined;
  // A figure that is null in an accepted answer also reads as unknown, while a real 0 stays "0".
  const figure = (value: DecimalInput) => (check ? String(value ?? UNKNOWN_FIGURE) : UNKNOWN_FIGURE);
  return {
    real_reduce_num_percent: NumberCommonUtils.formatterDecimalToStr(
      calcPercentBasedOnNum(per_volume, steps, symbolInfo),
      2,
    ),
    reduceAmount: figure(check?.reduce_amount),
    reduceFee: figure(check?.reduce_fee),
    reduceGridProfit: figure(check?.reduce_gridprofit),
    reduceInvestment: figure(check?.reduce_investment),
    reducePnl: figure(check?.reduce_pnl),
    estLiqPriceUp: figure(check?.estimate_liquidation_price_up),
    estLiqPriceDown: figure(check?.estimate_liquidation_price_down),
    estLiqPriceUpAfter: figure(check?.estimate_liquidation_price_up_after),
    estLiqPriceDownAfter: figure(check?.estimate_liquidation_price_down_after),
    estDeltaPosition: figure(check?.estimate_delta_position),
    estDeltaProfit: figure(check?.estimate_delta_profit),
    hasLoss: new SafeDecimal(check?.estimate_delta_profit).lt(0),
  };
}
