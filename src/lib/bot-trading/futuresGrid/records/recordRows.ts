/*
 * Turns a change record into titled rows of text. recordRows picks the rows by the type of the
 * change and joins small builders, each of which returns an empty list when it has nothing to
 * show, so their results can be spread without checks. openedRows and closedRows take plain
 * figures instead of a record, which lets the same code serve either half of a hedge grid.
 */
import { amountText, fromTo, priceText } from '../../../common/figures';
import { type DecimalInput, SafeDecimal } from '../../../common/SafeDecimal';
import type { SymbolRecord } from '../../../quotation/symbolRecord';
import type { TextLookup } from '../../../trade/serverErrors/serviceError';
import { GridHedgeFuturesHedgeType, type WireAdjustRecord } from '../../../trade/wireFuturesGrid';
import { isSet } from '../../isSet';

export interface RecordRow {
  title: string;
  value: string;
}

/**
 * A RecordContext has both of these fields, so callers can pass theirs as it is.
 */
interface Names {
  symbol: SymbolRecord;
  $st: TextLookup;
}

/** Rows about the opening of one position. */
export const openedRows = (
  invested: DecimalInput,
  amount: DecimalInput,
  price: DecimalInput,
  { symbol, $st }: Names,
): RecordRow[] => [
  { title: $st('grid_futures_real_invest'), value: amountText(invested, symbol.quoteDisplay) },
  { title: $st('trade_open_position_amount'), value: positionText(amount, symbol) },
  { title: $st('trade_open_position_agv_price'), value: priceText(price, symbol) },
];

/** Rows about the closing of one position. */
export const closedRows = (amount: DecimalInput, price: DecimalInput, { symbol, $st }: Names): RecordRow[] => [
  { title: $st('hedge_gird_close_position_quantity'), value: positionText(amount, symbol) },
  { title: $st('close_position_avg_price'), value: priceText(price, symbol) },
];

/** Amount of a position without its sign: the title tells whether the position is long or short. */
const positionText = (amount: DecimalInput, { baseDisplay }: SymbolRecord): string =>
  amountText(new SafeDecimal(amount).abs(), baseDisplay);

/**
 * The sign of base_amount tells the direction: 0.003 gives rows about a purchase, -0.003 rows
 * about a sale, both showing 0.003. Zero means nothing was traded and gives no rows.
 */
function tradedRows({ base_amount, avg_price }: WireAdjustRecord, { symbol, $st }: Names): RecordRow[] {
  const amount = new SafeDecimal(base_amount);
  if (amount.isZero()) return [];
  const base = symbol.baseDisplay;
  const isBuy = amount.gt(0);
  return [
    {
      title: $st(isBuy ? 'grid_position_buy_in_amount' : 'grid_position_sell_out_amount', { base }),
      value: positionText(amount, symbol),
    },
    {
      title: $st(isBuy ? 'grid_position_buy_in_avg_price' : 'grid_position_sell_out_avg_price'),
      value: priceText(avg_price, symbol),
    },
  ];
}

/** Rows about a change of a bot, or of the long half of a hedge grid. */
export function recordRows(record: WireAdjustRecord, names: Names): RecordRow[] {
  const { symbol, $st } = names;
  const { type, hedge_type, base_amount, avg_price, extra_margin } = record;
  const isBoth = hedge_type === GridHedgeFuturesHedgeType.hedge;
  switch (type) {
    case 'open':
      // For both halves at once, base_amount and avg_price belong to the long half. The range and
      // margin rows are left out here; sidesOf in adjustItem.ts gives the margin separately.
      if (isBoth) return openedRows(record.long_quote_investment ?? 0, base_amount, avg_price, names);
      return [...tradedRows(record, names), ...rangeRow(record, names), ...marginRow(extra_margin, names)];
    case 'close':
      // A closing of a single position without an amount shows no rows.
      return isBoth || isSet(base_amount) ? closedRows(base_amount, avg_price, names) : [];
    case 'adjust_params':
      return [...tradedRows(record, names), ...rangeRow(record, names), ...marginRow(extra_margin, names)];
    case 'invest_in':
      return [...tradedRows(record, names), ...marginRow(extra_margin, names)];
    case 'invest_out':
      return tradedRows(record, names);
    case 'update_leverage':
      return [{ title: $st('grid_leverage_times'), value: `${record.old_leverage}x → ${record.new_leverage}x` }];
    case 'sell_to_usdt':
      // withClosingSteps fills avg_price with the bot's quote_sell_price, a price of the quote
      // coin and not of the traded pair, so the symbol is not passed to priceText.
      return [{ title: $st('grid_position_sell_out_avg_price'), value: priceText(avg_price) }];
    case 'share_ratio':
    case 'bonus_fee':
      return [{ title: $st('grid_position_paid'), value: amountText(record.invest_amount, symbol.quoteDisplay) }];
    // Pauses, resumes, bonus_back and open_buy_quote end up here, as do types that the code does
    // not know.
    default:
      return [];
  }
}

const marginRow = (margin: DecimalInput, { symbol, $st }: Names): RecordRow[] =>
  isSet(margin) ? [{ title: $st('grid_futures_dynamic_margin'), value: amountText(margin, symbol.quoteDisplay) }] : [];

function rangeRow({ top, bottom, status }: WireAdjustRecord, { symbol, $st }: Names): RecordRow[] {
  // A range is shown only once it has taken effect, so a failed change gives no row even if it
  // names its bounds.
  if (!isSet(top) || status !== 'success') return [];
  const value = fromTo(priceText(bottom, symbol), priceText(top, symbol));
  return [{ title: $st('grid_adjust_price_range'), value }];
}
