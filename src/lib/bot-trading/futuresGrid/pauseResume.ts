/*
 * Asks the exchange whether a grid may pause or resume, turns the answer into a warning about
 * liquidation, and sends the wish. The same question goes to the check that runs while the form is
 * open and to the one behind `submit`. A wish that the grid's status already fulfils fails
 * locally, without a request.
 */
import { type Observable, throwError } from 'rxjs';
import { ErrorGenerate } from '../../common/failure';
import { SafeDecimal } from '../../common/SafeDecimal';
import { futuresGridCalls } from '../../trade/api/futuresGridCalls';
import { gridOperations } from '../../trade/api/gridOperations';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import { PauseResumeType, type WirePauseCheck } from '../../trade/wireFuturesGrid';
import { OrderInnerStatus } from '../../trade/wireOrderStates';
import { isSet } from '../isSet';
import { useServerCheck } from '../useServerCheck';
import { type FuturesGridOrder, liquidatedBy, lowerLimit, reasonText, upperLimit } from './runningGrid';

/** A wish to pause or resume a grid. With trigger prices, the pause begins when the price reaches one of them. */
export interface PauseQuestion {
  orderId: string;
  type: PauseResumeType;
  /**
   * Both triggers go into the check, but only a pause sends them on; a resume drops them.
   */
  trigger_pause_price_up?: string;
  trigger_pause_price_down?: string;
}

export interface PauseInputs extends PauseQuestion {
  open_price: string | undefined;
  exchangeOrder: FuturesGridOrder;
}

/**
 * Codes of the local failure: −100 if the grid is already paused, −101 if it isn't paused and
 * should resume.
 */
const ALREADY = { [PauseResumeType.pause]: -100, [PauseResumeType.resume]: -101 };

/**
 * Warning before a grid pauses or resumes: the position would be closed by force at once, or while the grid still
 * trades.
 */
function warningOf(check: WirePauseCheck | undefined, inputs: PauseInputs, $st: TextLookup): string | null {
  if (!check) return null;
  const { trend, high, low } = inputs.exchangeOrder.exchangeGridV4FuturesOrder;
  const sides = liquidatedBy(trend);
  const up = upperLimit(check.estimate_liquidation_price_up_after);
  const down = lowerLimit(check.estimate_liquidation_price_down_after);
  const price = isSet(inputs.open_price) ? new SafeDecimal(inputs.open_price) : undefined;
  // Tested before the range, because a limit that is already reached can also lie inside it.
  // Without a current price, only the range can warn.
  if ((sides.up && price?.gte(up)) || (sides.down && price?.lte(down))) {
    return $st('grid_futures_resume_liq_warning_current_price_msg_after');
  }
  // The ends count as inside, unlike in `priceRangeWarning`.
  const isInside = (limit: SafeDecimal) => isSet(high) && isSet(low) && limit.gte(low) && limit.lte(high);
  const isWhileTrading = (sides.up && isInside(up)) || (sides.down && isInside(down));
  return isWhileTrading ? $st('grid_futures_resume_liq_warning_range_msg_after') : null;
}

/** State of the form that pauses or resumes a running grid. */
export function usePauseResumeCheckInfo(inputs: PauseInputs, $st: TextLookup) {
  const { orderId, type, open_price, exchangeOrder } = inputs;
  const { trigger_pause_price_up, trigger_pause_price_down } = inputs;
  const question = { orderId, type, trigger_pause_price_up, trigger_pause_price_down };
  const isPaused = exchangeOrder.innerStatus === OrderInnerStatus.paused;
  // True for a paused grid that should pause, and for one in any other status that should resume.
  const isDone = isPaused === (type === PauseResumeType.pause);
  const { checkInfo, failure, loading, queryCheckInfo, submit } = useServerCheck<PauseQuestion, WirePauseCheck>({
    params: question,
    price: open_price,
    // The refusal is made in here rather than by an early return, so the hooks run in the same
    // order on every render and the failure shows up as `error`.
    ask: (asked, price) =>
      isDone
        ? throwError(() => ErrorGenerate.generateError(ALREADY[type], 'Local: order status invalid'))
        : futuresGridCalls.pauseResumeCheckAPI({ ...asked, open_price: price }),
    clearsOnFailure: true,
  });
  return {
    checkInfo,
    queryCheckInfo,
    loading,
    error: failure,
    liquidPriceAdversely: warningOf(checkInfo, inputs, $st),
    submit: (): Observable<unknown> =>
      submit({
        params: question,
        price: open_price,
        // The rest holds just the trigger prices, since the id and the type are taken out by name.
        send: ({ orderId: id, type: wish, ...triggers }) =>
          wish === PauseResumeType.pause
            ? gridOperations.setGridPause(id, exchangeOrder.orderType, triggers)
            : gridOperations.setGridResume(id, exchangeOrder.orderType),
        refusal: ({ reason }) => reasonText(reason, {}, $st),
      }),
  };
}
