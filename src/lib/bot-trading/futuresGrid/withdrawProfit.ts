import { type Observable, throwError } from 'rxjs';
import { SafeDecimal } from '../../common/SafeDecimal';
import { botTransfers } from '../../trade/api/botTransfers';
import { futuresGridCalls } from '../../trade/api/futuresGridCalls';
import { type TransferOutcome, transferAndFollow } from '../../trade/followTransfer';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import { TransferType } from '../../trade/wireBotSettings';
import type { WireProfitCheck } from '../../trade/wireFuturesGrid';
import { isSet } from '../isSet';
import { useServerCheck } from '../useServerCheck';
import { plainNumber } from './conversion';
import { reachesStopLoss } from './profitStop';
import type { FuturesGridOrder } from './runningGrid';

export interface ProfitQuestion {
  orderId: string;
  profit: string;
}

/** Follows the exchange's check of how much profit can be taken out of a grid. */
export const useWithdrawnProfitCheckInfo = (params: ProfitQuestion, open_price: string | undefined) =>
  useServerCheck<ProfitQuestion, WireProfitCheck>({
    params,
    price: open_price,
    ask: (asked, price) => futuresGridCalls.withDrawProfitCheckAPI({ ...asked, open_price: price }),
    withoutAmount: (asked) => ({ ...asked, profit: '0' }),
    refreshes: ({ check_result }, { profit }) => check_result && isSet(profit),
  });

export interface ProfitInputs {
  exchangeOrder: FuturesGridOrder;
  /** Profit to take out, in the grid's quote coin. */
  profit: string;
  open_price: string | undefined;
  $st: TextLookup;
}

/** State of the form that takes profit out of a running grid. */
export function GFWithdrawnProfitProcessor({ exchangeOrder, profit, open_price, $st }: ProfitInputs) {
  const { id: orderId, orderType, quote, exchangeGridV4FuturesOrder: grid } = exchangeOrder;
  const question = { orderId, profit: plainNumber(profit || '0') };
  const { checkInfo, loading, submit } = useWithdrawnProfitCheckInfo(question, open_price);
  const isTooMuch = checkInfo && isSet(profit) && new SafeDecimal(profit).gt(checkInfo.max_amount);
  const profitError = isTooMuch ? $st('grid_futures_cur_profit_info_error') : '';
  return {
    checkInfo,
    checkLoading: loading,
    profitError,
    inputPlaceHolder: $st('grid_futures_withdraw_placeholder'),
    enableCommit: new SafeDecimal(profit).gt(0) && !profitError && !loading,
    stopLossTriggerArrived: reachesStopLoss(
      { totalProfit: grid.totalProfit, invested: grid.totalCost, stop: grid.stop, type: grid.loss_stop_type },
      profit,
    ),
    /**
     * Sends the transfer and answers its outcome, which can be unknown. It only fails when nothing was sent: with a
     * text, or with the failure of the check before.
     */
    submit: (): Observable<TransferOutcome> => {
      if (!isSet(profit)) return throwError(() => $st('trade_error_input_invest'));
      if (!isSet(open_price)) return throwError(() => $st('trade_query_ticker_error'));
      return submit({
        params: question,
        price: open_price,
        send: ({ profit: amount }, price) => {
          const transfer = {
            type: TransferType.profit,
            direction: 'out',
            amount,
            coin: quote,
            open_price: price,
          } as const;
          return transferAndFollow(botTransfers, { orderId, orderType }, transfer);
        },
        refusal: () => $st('grid_futures_cur_profit_check_error'),
      });
    },
  };
}
