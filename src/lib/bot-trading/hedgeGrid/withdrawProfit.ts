import { useState } from 'react';
import { type Observable, throwError } from 'rxjs';
import { amountText } from '../../common/figures';
import { NumberCommonUtils } from '../../common/NumberCommonUtils';
import { SafeDecimal } from '../../common/SafeDecimal';
import { useTicker } from '../../quotation/tickerHooks';
import { botTransfers } from '../../trade/api/botTransfers';
import { futuresGridCalls } from '../../trade/api/futuresGridCalls';
import { type TransferOutcome, transferAndFollow } from '../../trade/followTransfer';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import { GridStopType, TransferType } from '../../trade/wireBotSettings';
import type { WireHedgeCheck } from '../../trade/wireFuturesGrid';
import { reachesStopLoss } from '../futuresGrid/profitStop';
import { lowerLimit, upperLimit } from '../futuresGrid/runningGrid';
import { isSet } from '../isSet';
import { useServerCheck } from '../useServerCheck';
import type { HedgeGridOrder } from './detailFigures';
import { HEDGE_SIDES, type HedgeLiquidation, liquidationInRange, unionOf } from './sides';

interface ProfitQuestion {
  orderId: string;
  profit: string;
}

/**
 * Follows the exchange's check of how much profit can be taken out of a hedge grid, and where its positions would then
 * be closed by force.
 */
export const useCheckInfo = (params: ProfitQuestion, open_price: string | undefined) =>
  useServerCheck<ProfitQuestion, WireHedgeCheck>({
    params,
    price: open_price,
    ask: (asked, price) =>
      futuresGridCalls.hedgeGridProfitCheckAPI({ ...asked, long_open_price: price, short_open_price: price }),
    withoutAmount: (asked) => ({ ...asked, profit: '0' }),
    refreshes: ({ check_result }, { profit }) => check_result && isSet(profit),
  });

type Hedge = HedgeGridOrder['exchangeGridV4FuturesHedgeGridOrder'];

/** Types of stops that are prices. A stop without a type is one, too. */
const AT_PRICE: readonly string[] = ['', GridStopType.price, GridStopType.price_limit];

/** Warning about stop-losses that come to nothing, because the position is closed by force before. */
function lateStops({ long, short }: Hedge, check: WireHedgeCheck | undefined, $st: TextLookup) {
  const hasStop = (side: Hedge['long']) => !!side && AT_PRICE.includes(side.loss_stop_type) && isSet(side.loss_stop);
  const showLongStopLoss =
    !!check && hasStop(long) && lowerLimit(check.long_estimate_liquidation_price_after).gte(long?.loss_stop);
  const showShortStopLoss =
    !!check && hasStop(short) && upperLimit(check.short_estimate_liquidation_price_after).lte(short?.loss_stop);
  const textOf = () => {
    if (showLongStopLoss && showShortStopLoss) return $st('hedge_grid_profit_transfer_sl_warn');
    if (showLongStopLoss) return $st('hedge_grid_profit_transfer_long_sl_warn');
    return showShortStopLoss ? $st('hedge_grid_profit_transfer_short_sl_warn') : '';
  };
  return { txt: textOf(), showLongStopLoss, showShortStopLoss };
}

const pricesAfter = (check: WireHedgeCheck | undefined): HedgeLiquidation => ({
  down: check?.long_estimate_liquidation_price_after,
  up: check?.short_estimate_liquidation_price_after,
});

/** Warnings for the user before profit is taken out. `check` must be the answer for the typed amount. */
export function withdrawalRisks(hedge: Hedge, check: WireHedgeCheck | undefined, $st: TextLookup) {
  const working = HEDGE_SIDES.flatMap((side) => hedge[side] ?? []).filter(
    ({ isRunning, isConditionAndNotTriggered }) => isRunning && !isConditionAndNotTriggered,
  );
  const liquidPriceInRangeTips = liquidationInRange(unionOf(working), pricesAfter(check), $st);
  const stopLossInLiquidPriceRange = lateStops(hedge, check, $st);
  return {
    showRiskInfo: working.length > 0,
    liquidPriceInRangeTips,
    stopLossInLiquidPriceRange,
    warningText: liquidPriceInRangeTips ?? stopLossInLiquidPriceRange.txt,
  };
}

const TICKER_MS = 500;

export interface ProfitTransfer {
  /** The bot, with its profit at the latest price. */
  exchangeOrder: HedgeGridOrder;
  $st: TextLookup;
}

/** State of the form that takes profit out of a running hedge grid. */
export function useProcessor({ exchangeOrder, $st }: ProfitTransfer) {
  const { id: orderId, orderType, base, quote, exchangeGridV4FuturesHedgeGridOrder: hedge } = exchangeOrder;
  const [profit, setProfit] = useState('');
  const ticker = useTicker({ base, quote, interval: TICKER_MS });
  const price = ticker && isSet(ticker.latest) ? new SafeDecimal(ticker.latest).toString() : undefined;
  const question = { orderId, profit: profit || '0' };
  const { checkInfo, loading, submit } = useCheckInfo(question, price);

  const isTyped = isSet(profit);
  const isTooMuch = checkInfo && isTyped && new SafeDecimal(profit).gt(checkInfo.max_amount);
  const profitError = isTooMuch ? $st('grid_futures_cur_profit_info_error') : '';
  return {
    profit,
    setProfit,
    profitError,
    enableCommit: new SafeDecimal(profit).gt(0) && !profitError && !loading,
    stopLossTriggerArrived: reachesStopLoss(
      {
        totalProfit: hedge.totalProfit,
        invested: hedge.totalCost,
        stop: hedge.loss_stop,
        type: hedge.loss_stop_type,
      },
      profit,
    ),
    ...withdrawalRisks(hedge, isTyped ? checkInfo : undefined, $st),
    currentLiquidPrice: {
      down: checkInfo?.long_estimate_liquidation_price,
      up: checkInfo?.short_estimate_liquidation_price,
    },
    afterLiquidPrice: pricesAfter(checkInfo),
    accumulatedProfit: hedge.profitWithdrawn > 0 ? amountText(hedge.profitWithdrawn, quote) : '--',
    /** Most profit that can be taken out; absent until it is known. */
    maxProfit: checkInfo?.max_amount && NumberCommonUtils.formatterDecimalToStr(checkInfo.max_amount),
    ticker,
    checkInfo,
    checkInfoLoading: loading,
    /**
     * Sends the transfer and answers its outcome, which can be unknown. It only fails when nothing was sent: with a
     * text, or with the failure of the check before.
     */
    submit: (): Observable<TransferOutcome> => {
      if (!isTyped) return throwError(() => $st('trade_error_input_invest'));
      if (!price) return throwError(() => $st('trade_query_ticker_error'));
      return submit({
        params: question,
        price,
        send: ({ profit: amount }, open_price) => {
          const transfer = {
            type: TransferType.profit,
            direction: 'out',
            amount,
            coin: quote,
            long_open_price: open_price,
            short_open_price: open_price,
          } as const;
          return transferAndFollow(botTransfers, { orderId, orderType }, transfer);
        },
        refusal: () => $st('grid_futures_cur_profit_check_error'),
      });
    },
  };
}
