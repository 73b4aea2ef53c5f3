import { useMemo } from 'react';
import { SafeDecimal } from '../../../common/SafeDecimal';
import { BotOrderCloseModel, GridFuturesInvestmentFrom } from '../../../trade/wireBotSettings';
import { AdjustParamsType, type WireAdjustRecord } from '../../../trade/wireFuturesGrid';
import { type AdjustItem, parseRenderAdjustItem, type RecordContext } from './adjustItem';
import { type GridOrder, gridOf } from './adjustTitles';
import { LOCKED_QUOTE } from './movedMoney';
import type { Keyed } from './useRecordPages';

const { close, share_ratio, bonus_fee, sell_to_usdt, bonus_back } = AdjustParamsType;

type AdjustRecord = Keyed<WireAdjustRecord>;

/**
 * Adds what followed the end of a position, the latest step first. The service has no records of these steps; they
 * follow from the bot's own data.
 */
export function withClosingSteps(records: readonly AdjustRecord[], order: GridOrder): readonly AdjustRecord[] {
  const end = records.find(({ type }) => type === close);
  const grid = gridOf(order);
  if (!end || !grid) return records;
  const step = (type: AdjustParamsType, more: Partial<WireAdjustRecord> = {}): AdjustRecord => ({
    type,
    key: `${end.key} ${type}`,
    create_time: end.create_time,
    status: 'success',
    ...more,
  });
  const hasBonus = grid.investment_from === GridFuturesInvestmentFrom.FUTURE_GRID_BONUS;
  const isSold = grid.close_sell_model === BotOrderCloseModel.TO_USDT && order.quote !== LOCKED_QUOTE;
  return [
    ...(hasBonus ? [step(bonus_back)] : []),
    ...(isSold ? [step(sell_to_usdt, { avg_price: grid.quote_sell_price })] : []),
    ...(hasBonus ? [step(bonus_fee, { invest_amount: grid.bonus_fee })] : []),
    ...(new SafeDecimal(grid.share_ratio).gt(0) ? [step(share_ratio, { invest_amount: grid.shared_profit })] : []),
    ...records,
  ];
}

/** Changes of a bot as its list shows them, up to the last step after its end. */
export function useRenderAdjustItem(
  records: readonly AdjustRecord[],
  { order, symbol, areSidesPositions, $st }: RecordContext,
): readonly (AdjustRecord & AdjustItem)[] {
  return useMemo(
    () =>
      withClosingSteps(records, order).map((record) =>
        parseRenderAdjustItem(record, { order, symbol, areSidesPositions, $st }),
      ),
    [records, order, symbol, areSidesPositions, $st],
  );
}
