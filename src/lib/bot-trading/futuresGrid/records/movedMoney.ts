import { amountText } from '../../../common/figures';
import { type DecimalInput, SafeDecimal } from '../../../common/SafeDecimal';
import {
  type AdjustParamsType,
  GridHedgeFuturesHedgeType,
  type WireAdjustRecord,
} from '../../../trade/wireFuturesGrid';
import { isSet } from '../../isSet';
import type { RecordContext } from './adjustItem';
import { type FuturesGridData, gridOf } from './adjustTitles';

/** Coin that a locked position is paid with, and that an ended bot's coins are sold for. */
export const LOCKED_QUOTE = 'USDT';

/** Whether the sale of an ended bot's coins has left some of them over. */
export const hasUnsold = (grid: FuturesGridData): boolean => new SafeDecimal(grid.unlock_quote_amount).gt(0);

/** Money that was left after a step of closing: the profit share goes first, then the fee, and the rest may be sold. */
function leftText(type: AdjustParamsType, grid: FuturesGridData, quote: string): string | undefined {
  const { quote_amount_before_sell: rest, bonus_fee, shared_profit, unlock_usdt_amount: dollars } = grid;
  switch (type) {
    case 'close':
      return amountText(SafeDecimal.sum([rest, shared_profit, bonus_fee]), quote);
    case 'share_ratio':
      return amountText(SafeDecimal.sum([rest, bonus_fee]), quote);
    case 'bonus_fee':
      return amountText(new SafeDecimal(rest), quote);
    case 'sell_to_usdt':
      return amountText(SafeDecimal.sum([dollars, grid.bonus_back_usdt]), LOCKED_QUOTE);
    case 'bonus_back':
      return amountText(new SafeDecimal(dollars), LOCKED_QUOTE);
    default:
      return undefined;
  }
}

/** Sum that the user has paid for a locked position, in the coin that the user had. */
function lockedPayment(record: WireAdjustRecord): DecimalInput {
  if (record.type === 'open') return record.init_usdt_investment;
  return record.type === 'invest_in' ? record.usdt_invest : record.invest_amount;
}

function hedgeInvestment({ hedge_type, ...record }: WireAdjustRecord): DecimalInput {
  if (hedge_type === GridHedgeFuturesHedgeType.hedge) return record.invest_amount;
  return hedge_type === GridHedgeFuturesHedgeType.long ? record.long_quote_investment : record.short_quote_investment;
}

/** Change of the investment that came with another leverage. */
function leverageText({ quote_investment, old_leverage, new_leverage }: WireAdjustRecord, quote: string) {
  const change = new SafeDecimal(quote_investment);
  const isIn = change.isZero() ? new SafeDecimal(old_leverage).gt(new_leverage) : change.gt(0);
  return {
    key: isIn ? 'grid_futures_leverage_change_invest_change_in' : 'grid_futures_leverage_change_invest_change_out',
    amount: amountText(change.abs(), quote),
  } as const;
}

/** Text for the money that a change has moved. */
export function movedMoney(record: WireAdjustRecord, { order, symbol, $st }: RecordContext): string {
  const { type, status, invest_amount, invest_coin } = record;
  if (status === 'error') return '';
  const { quoteDisplay: quote } = symbol;
  const grid = gridOf(order);
  const left = grid && leftText(type, grid, quote);
  if (left) {
    const text = $st('grid_position_get', { amount: left });
    const hasMore = type === 'sell_to_usdt' && hasUnsold(grid);
    return hasMore ? `${text}\n+ ${amountText(grid.unlock_quote_amount, quote)}` : text;
  }
  if (grid?.locked_order && (type === 'open' || type === 'invest_in' || type === 'adjust_params')) {
    const amount = amountText(lockedPayment(record), invest_coin || quote);
    return $st('grid_futures_trans_in_adjust_params', { amount });
  }
  const amount = amountText(invest_amount, quote);
  switch (type) {
    case 'open':
      return grid ? amount : amountText(hedgeInvestment(record), quote);
    case 'adjust_params':
      return new SafeDecimal(invest_amount).gt(0) ? $st('grid_futures_trans_in_adjust_params', { amount }) : '';
    case 'invest_out':
      return $st('gf_reduce_posttion_list_content', { amount });
    case 'update_leverage': {
      const { key, amount: change } = leverageText(record, quote);
      return $st(key, { amount: change });
    }
    case 'open_buy_quote':
      return $st('grid_futures_open_position_agent_value', { amount });
    default:
      // Some changes move no money, such as a pause.
      return isSet(invest_amount) ? amount : '';
  }
}
