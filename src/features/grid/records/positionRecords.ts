import { coinsAfterDebt } from '@/features/bots';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SpotOrder } from '@/lib/trade/orderModel/spotOrders';
import type { WirePositionRecord } from '@/lib/trade/wireBotAnswers';
import { GridAdjustPositionType } from '@/lib/trade/wireBotSettings';
import type { WireAmount } from '@/lib/trade/wireRecords';
import type { MessageKey } from '@/locales/en';

const { open, addPosition, adjustParams, close } = GridAdjustPositionType;

/** An amount with its name. */
interface Figure {
  name: MessageKey;
  amount: SafeDecimal;
  /** Coin of the price or the amount. */
  coin: string;
  isPrice?: boolean;
}

export interface PositionChange {
  id: string;
  time: number;
  title: MessageKey;
  /** Money that the change moved into the bot or out of it. */
  moved?: { name: MessageKey; isIn: boolean; amounts: readonly (readonly [SafeDecimal, coin: string])[] };
  note?: { text: MessageKey; amount?: SafeDecimal; coin?: string };
  /** Whether coins are left that are too few to be sold. They can be turned into others. */
  leavesDust?: boolean;
  figures: readonly Figure[];
}

const of = (amount: WireAmount | undefined): SafeDecimal => new SafeDecimal(amount);

interface Coins {
  baseDisplay: string;
  quote: string;
}

/** Coins that the bot bought or sold with the change. */
function trade(record: WirePositionRecord, { baseDisplay, quote }: Coins): Figure[] {
  const [base, rest] = [of(record.base_amount), of(record.quote_amount)];
  const price = { amount: of(record.avg_price), coin: record.invest_coin || quote, isPrice: true } as const;
  const left: Figure[] = rest.gt(0) ? [{ name: 'grid_position_quote_amount', amount: rest, coin: quote }] : [];
  if (base.gt(0)) {
    return [
      { name: 'grid_position_buy_in_amount', amount: base, coin: baseDisplay },
      { name: 'grid_position_buy_in_avg_price', ...price },
      ...left,
    ];
  }
  if (base.isZero()) return of(record.invest_amount).gt(0) ? left : [];
  return [
    { name: 'grid_position_sell_out_amount', amount: base.abs(), coin: baseDisplay },
    { name: 'grid_position_sell_out_avg_price', ...price },
    ...(record.type === adjustParams ? left : []),
  ];
}

function closing(record: WirePositionRecord, { baseDisplay, quote }: Coins) {
  const [base, rest] = [of(record.base_amount), of(record.quote_amount)];
  const isSold = of(record.invest_amount).eq(1);
  if (!isSold) {
    return {
      name: 'grid_position_trans_out' as const,
      moved: base.isZero() ? [[rest, quote] as const] : [[base, baseDisplay] as const, [rest, quote] as const],
      note: { text: 'grid_position_close_des_2' } as const,
      figures: [
        { name: 'grid_position_close_price', amount: of(record.avg_price), coin: quote, isPrice: true },
      ] as const,
    };
  }
  // In the record of a sale, three fields have another meaning than their names say.
  const dust = of(record.amount);
  return {
    name: 'grid_position_sold_out' as const,
    moved: [[of(record.profit), quote] as const, ...(dust.isZero() ? [] : [[dust, baseDisplay] as const])],
    note: dust.isZero()
      ? undefined
      : ({ text: 'grid_position_close_des_1_1', amount: dust, coin: baseDisplay } as const),
    leavesDust: !dust.isZero(),
    figures: [
      { name: 'transaction_auto_sold_amount', amount: base, coin: baseDisplay },
      { name: 'transaction_auto_sold_avg_price', amount: rest, coin: quote, isPrice: true },
      { name: 'grid_position_close_quote_amount', amount: of(record.avg_price), coin: quote },
    ] as const,
  };
}

/** Reads a change of a bot's coins; nothing for kinds of changes that this version doesn't know. */
export function readPositionRecord(record: WirePositionRecord, coins: Coins): PositionChange | undefined {
  const { baseDisplay, quote } = coins;
  const invested = of(record.invest_amount);
  const [base, rest] = [of(record.base_amount), of(record.quote_amount)];
  const facts = { id: `${record.type}-${record.create_time}`, time: of(record.create_time).toNumber() };
  const money = [[invested, record.invest_coin || quote]] as const;
  const price: Figure = { name: 'grid_position_open_price', amount: of(record.avg_price), coin: quote, isPrice: true };
  const takesOut = rest.lt(0) ? rest.abs() : undefined;
  switch (record.type) {
    case open: {
      const brought = [[base, baseDisplay] as const, [rest, quote] as const];
      const amounts = invested.isZero() ? brought : money;
      return {
        ...facts,
        title: 'grid_position_open',
        moved: { name: 'grid_position_trans_in', isIn: true, amounts },
        figures: invested.isZero()
          ? [price]
          : [
              { name: 'grid_position_buy_in_amount', amount: base, coin: baseDisplay },
              { name: 'grid_position_buy_in_avg_price', amount: of(record.avg_price), coin: quote, isPrice: true },
              { name: 'grid_position_quote_amount', amount: rest, coin: quote },
            ],
      };
    }
    case addPosition:
      return {
        ...facts,
        title: 'grid_position_add_position',
        moved: { name: 'grid_position_trans_in', isIn: true, amounts: money },
        note: takesOut && { text: 'grid_position_add_position_des_1', amount: takesOut, coin: quote },
        figures: trade(record, coins),
      };
    case adjustParams: {
      const isQuiet = invested.isZero() && base.isZero();
      const sold = takesOut && ({ text: 'grid_adjust_des_1', amount: takesOut, coin: quote } as const);
      return {
        ...facts,
        title: 'grid_position_adjust_position',
        moved: invested.gt(0) ? { name: 'grid_position_trans_in', isIn: true, amounts: money } : undefined,
        note: isQuiet ? { text: 'grid_position_adjust_params_des' } : sold,
        figures: trade(record, coins),
      };
    }
    case close: {
      const { name, moved, ...end } = closing(record, coins);
      return {
        ...facts,
        ...end,
        title: 'grid_position_close',
        moved: { name, isIn: false, amounts: moved },
      };
    }
    default:
      return undefined;
  }
}

export interface ClosedGrid {
  id: string;
  closeTimestamp: number;
  /** Whether the bot sold its coins as it ended. */
  convertCoin: boolean;
  closedPrice?: number;
  baseAmount: number;
  quoteAmount: number;
  /** Part of a copy's gains that went to the owner of the original, in the quote coin. */
  shared?: SafeDecimal;
}

/** Record of a bot's end, for a list without one. Nothing as long as the sales of the bot's coins aren't known. */
export function closingRecord(
  grid: ClosedGrid,
  sales: readonly SpotOrder[] | undefined,
): WirePositionRecord | undefined {
  const sum = (figure: 'filled_amount' | 'filled_value' | 'feeInQuote') =>
    SafeDecimal.sum((sales ?? []).map(({ exchangeCustomOrder }) => exchangeCustomOrder[figure]));
  const [sold, value] = [sum('filled_amount'), sum('filled_value')];
  const record = { qv_order_id: grid.id, type: close, create_time: grid.closeTimestamp, invest_coin: '' };
  const [base, quote] = [String(grid.baseAmount), String(grid.quoteAmount)];
  const part = { coin: 'quote', amount: grid.shared };
  // Above its range a grid has nothing left to sell.
  if (!grid.convertCoin || (sales && sold.isZero())) {
    const price = String(grid.closedPrice ?? 0);
    const own = coinsAfterDebt(grid, 'base', part, grid.closedPrice);
    const amounts = { base_amount: String(own?.base ?? base), quote_amount: String(own?.quote ?? quote) };
    return { ...record, invest_amount: '-1', avg_price: price, ...amounts };
  }
  if (sold.isZero()) return undefined;
  return {
    ...record,
    invest_amount: '1',
    amount: base,
    // Here `avg_price` is what the bot had in the quote coin before the sale, which brought its value less the fee.
    avg_price: new SafeDecimal(quote).sub(value).add(sum('feeInQuote')).toString(),
    profit: new SafeDecimal(quote).sub(part.amount).toString(),
    base_amount: sold.toString(),
    quote_amount: value.div(sold).toString(),
  };
}

/** The server's list, newest first, with the end of the bot where that is missing. */
export const withClosing = (
  records: readonly WirePositionRecord[],
  end: WirePositionRecord | undefined,
): readonly WirePositionRecord[] => (end && !records.some(({ type }) => type === close) ? [end, ...records] : records);
