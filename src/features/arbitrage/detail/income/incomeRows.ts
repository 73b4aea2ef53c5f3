/*
 * Turns groups of payments into rows for display, each with a main item and a list of sub items. A
 * group of one goes straight to buildIncomeDisplayItem; a larger one goes to groupRow, which first
 * looks for a payment that closed or reduced the position, then for funding coins that were sold,
 * and otherwise leads with the first record. Amount texts come from
 * calculateFSAIncomeProfitDisplay, while titles, details and tones are looked up here by income
 * type. Nothing is kept between calls, so the same groups, terms and translator give the same
 * rows.
 */
import type { Translate } from '@/core/i18n/translate';
import { amountText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { FSAIncomeType } from '@/lib/trade/wireArbitrage';
import type { MessageKey } from '@/locales/en';
import { BuiltIncomeType, type Income } from './fundingPeriods';
import { calculateFSAIncomeProfitDisplay, type IncomeFigures, type IncomeTerms } from './incomeFigures';
import { FSAIncomeClosePositionFundingType, type IncomeGroup } from './incomeGroups';

/**
 * Title by income type. A type without an entry falls back to fsa_income_other, so its row still
 * shows. A funding time without a payment shares its title with a paid fee; only the figures tell
 * them apart.
 */
const TITLES: Readonly<Record<string, MessageKey>> = {
  [BuiltIncomeType.expected]: 'fsa_income_funding_next',
  [BuiltIncomeType.blank]: 'fsa_income_funding',
  [FSAIncomeType.fundingFee]: 'fsa_income_funding',
  [FSAIncomeType.openPosition]: 'fsa_income_open',
  [FSAIncomeType.addPosition]: 'fsa_income_add',
  [FSAIncomeType.reducePosition]: 'fsa_income_reduce',
  [FSAIncomeType.closePosition]: 'fsa_income_close',
  [FSAIncomeType.addPositionFee]: 'fsa_income_add_fee',
  [FSAIncomeType.reducePositionFee]: 'fsa_income_reduce_fee',
  [FSAIncomeType.transferInMargin]: 'fsa_income_margin_in',
  [FSAIncomeType.transferOutMargin]: 'fsa_income_margin_out',
  [FSAIncomeType.transferOutProfit]: 'fsa_income_profit_out',
  [FSAIncomeType.reduceLeverageFee]: 'fsa_income_leverage_fee',
  [FSAIncomeType.reduceLeverageReducePosition]: 'fsa_income_leverage_reduce',
  [FSAIncomeType.reduceLeverageChargeMargin]: 'fsa_income_leverage_margin',
  [FSAIncomeType.deductStrategyFee]: 'fsa_income_strategy_fee',
  [FSAIncomeType.deductInsuranceFee]: 'fsa_income_insurance_fee',
  [FSAIncomeType.closeRealizedFee]: 'fsa_income_sold',
  [FSAIncomeType.addRealizedFee]: 'fsa_income_sold',
  [FSAIncomeType.closeRealizedFeeValue]: 'fsa_income_sold_for',
  [FSAIncomeType.addRealizedFeeValue]: 'fsa_income_sold_for',
};

/**
 * Explanations for the few types that have one. For the others buildIncomeDisplayItem sets an
 * empty string.
 */
const DETAILS: Readonly<Record<string, MessageKey>> = {
  [FSAIncomeType.reducePosition]: 'fsa_income_reduce_position_detail_desc',
  [FSAIncomeType.addPositionFee]: 'fsa_add_position_desc',
  [FSAIncomeType.reducePositionFee]: 'fsa_subtract_position_desc',
  [FSAIncomeType.reduceLeverageFee]: 'fas_auto_reduce_leverage_desc',
};

/** Payments that are neither gain nor loss, whatever their sign. */
const NEUTRAL: readonly string[] = [
  BuiltIncomeType.expected,
  FSAIncomeType.openPosition,
  FSAIncomeType.addPosition,
  FSAIncomeType.closePosition,
  FSAIncomeType.reducePosition,
];

type IncomeTone = 'gain' | 'loss' | 'plain';

export interface IncomeItem extends IncomeFigures {
  type: string;
  /** Time of the payment, in seconds since the epoch. */
  time: number;
  title: string;
  detail: string;
  tone: IncomeTone;
}

export interface IncomeRow {
  key: string;
  mainItem: IncomeItem;
  /** Name and amount of each further payment of the same operation. */
  subItems: readonly (readonly [title: string, amount: string])[];
}

/**
 * The type is checked before the sign: close_position with -2000 is plain, whereas
 * add_position_fee with -1 is a loss and funding_fee with 0.5 a gain. An amount of zero is plain
 * for every type.
 */
function toneOf({ income_type: type, amount }: Income): IncomeTone {
  const size = new SafeDecimal(amount);
  if (NEUTRAL.includes(type) || size.isZero()) return 'plain';
  return size.gt(0) ? 'gain' : 'loss';
}

const getIncomeTitle = (type: string, $st: Translate): string => $st(TITLES[type] ?? 'fsa_income_other');

function buildIncomeDisplayItem(record: Income, terms: IncomeTerms, $st: Translate): IncomeItem {
  const { income_type: type, timestamp } = record;
  const detail = DETAILS[type];
  return {
    ...calculateFSAIncomeProfitDisplay(record, terms, $st),
    type,
    time: timestamp,
    title: getIncomeTitle(type, $st),
    detail: detail ? $st(detail) : '',
    tone: toneOf(record),
  };
}

/** Titles for the price gap between the two markets, for operations that pay out money. */
const SPREADS: Readonly<Record<string, MessageKey>> = {
  [FSAIncomeType.reducePosition]: 'future_spot_income_reduce_position_spread',
  [FSAIncomeType.closePosition]: 'future_spot_income_close_position_spread',
};

/**
 * The first two are the coins that were sold, the last two the money received for them; groupRow
 * needs one of each kind to show a sale.
 */
const { fee, addFee, feeValue, addFeeValue } = FSAIncomeClosePositionFundingType;
/**
 * Searches from the end, so the last record wins if a group holds several of these types. Gives
 * undefined if there is none.
 */
const lastOf = (group: IncomeGroup, ...types: readonly string[]) =>
  group.findLast(({ income_type: type }) => types.includes(type));

/**
 * Clears what the first record alone would say about a whole sale. It must be spread after the
 * head, and before the new title and profit, or the wrong values win.
 */
const withoutFigures = { profit: '', subProfit: '', detail: '', tone: 'plain', annualized: undefined } as const;

/**
 * Builds the row for a group of two or more, without its key. The order of the checks decides the
 * form: payout first, then sale, then a plain list.
 */
function groupRow(group: IncomeGroup, terms: IncomeTerms, $st: Translate): Omit<IncomeRow, 'key'> {
  const lineOf = ({ income_type: type, amount, coin }: Income) =>
    [getIncomeTitle(type, $st), amountText(amount, coin, { exact: true })] as const;
  // SPREADS serves as the test here: a type with a title for the price gap is a payout.
  const payout = group.find(({ income_type: type }) => SPREADS[type]);
  const spread = payout && SPREADS[payout.income_type];
  if (payout && spread) {
    // The gap is the sum over the whole group, payout included, without its sign: -1 and -2000
    // give 2,001.
    const sum = SafeDecimal.sum(group.map(({ amount }) => amount));
    // The payout is already the main item, so that one record is left out by identity; the others
    // keep their order.
    const others = group.filter((record) => record !== payout).map(lineOf);
    return {
      mainItem: { ...buildIncomeDisplayItem(payout, terms, $st), tone: 'plain' },
      subItems: [[$st(spread), amountText(sum.abs(), terms.quote, { exact: true })], ...others],
    };
  }
  // A group has at least one record by its type, so the first one can always lead.
  const head = buildIncomeDisplayItem(group[0], terms, $st);
  const [sold, received] = [lastOf(group, fee, addFee), lastOf(group, feeValue, addFeeValue)];
  // With only one side of a sale there is nothing to pair, so the first record stays the main
  // item. The sub items then list the whole group, the first record included.
  if (!sold || !received) return { mainItem: head, subItems: group.map(lineOf) };
  // Signs are dropped because the text already shows the direction: -0.001 BTC and 50 USDT read as
  // 0.001 BTC → 50 USDT.
  const amountOf = ({ amount, coin }: Income) => amountText(SafeDecimal.abs(amount), coin, { exact: true });
  const profit = $st('future_spot_income_profit_settle_transform', { base: amountOf(sold), quote: amountOf(received) });
  return {
    mainItem: { ...head, ...withoutFigures, title: $st('fsa_income_settled'), profit },
    subItems: group.map(lineOf),
  };
}

/** Rows for the list of a bot's payments. */
export const incomeRows = (groups: readonly IncomeGroup[], terms: IncomeTerms, $st: Translate): IncomeRow[] =>
  groups.map((group, index) => {
    // An empty incomeId falls through to the built key as well, since the check is for truthiness.
    const [head] = group;
    // New records come first, so rows are counted from the end: each row keeps its key.
    const key = head.incomeId || `${head.income_type} ${head.timestamp} ${groups.length - index}`;
    // A single payment skips groupRow, so even a lone close_position has no line for the price
    // gap.
    if (group.length > 1) return { key, ...groupRow(group, terms, $st) };
    return { key, mainItem: buildIncomeDisplayItem(head, terms, $st), subItems: [] };
  });
