/*
 * Turns a failed order or bot request into a text for the user. A table maps codes to rules, and
 * each rule gets the failure as `readServiceError` took it apart, together with the translator.
 * `parseTradeError` looks up the code and, where no rule exists, goes on to the text for a lost
 * answer and then to the general one. `parseCreateOrderError` wraps it for creation: it first
 * searches the raw message for known words, then tries the app's own check, then the table, and
 * ends with a text that is never empty.
 */
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { SIGNATURE_REFUSED } from '@/lib/common/wireRefusals';
import type { MessageKey } from '@/locales/en';
import { CreateOrderFailedReason } from '../vocabulary';
import { ExchangeOrderType } from '../wireOrderTypes';
import {
  formatterToString,
  lostAnswerText,
  readServiceError,
  type ServiceError,
  type TextLookup,
  toJson,
} from './serviceError';

type Value = string | number;

/** A field of a refusal's data; nothing when the field is missing, empty or 0. */
function valueIn(data: ServiceError['data'], field: string): Value | undefined {
  // The data comes untyped from outside, so objects and booleans also count as missing. The text
  // "0" passes, as only the number 0 is dropped.
  const value = data[field];
  return (typeof value === 'string' || typeof value === 'number') && value ? value : undefined;
}

/**
 * Two-letter and three-letter codes lead to the same name. The lookup is case-sensitive.
 */
const COUNTRY_KEYS: Partial<Record<string, MessageKey>> = {
  CN: 'chinese_mainland',
  CHN: 'chinese_mainland',
  US: 'united_states',
  USA: 'united_states',
};

/**
 * A code without a translation is shown as it came, so "FR" stays "FR".
 */
export function parseRemoteCountryCodeToString(code: string, $st: TextLookup): string {
  const key = COUNTRY_KEYS[code];
  return key ? $st(key) : code;
}

/**
 * The translator arrives with each call, so the table can be built once at load without being
 * bound to a language.
 */
type Rule = (error: ServiceError, $st: TextLookup) => string;

const text =
  (key: MessageKey, values?: Record<string, Value>): Rule =>
  (_error, $st) =>
    $st(key, values);

/**
 * A missing side is shown as two dashes: with only base "BTC" the symbol is "BTC/--". The names
 * are those in the data, not display names.
 */
const pair: Rule = ({ data }, $st) =>
  $st('bot_error_50', { symbol: `${valueIn(data, 'base') ?? '--'}/${valueIn(data, 'quote') ?? '--'}` });

/**
 * `country` comes after the spread, so it wins over a value of the same name.
 */
const country =
  (key: MessageKey, values?: Record<string, Value>): Rule =>
  ({ data }, $st) =>
    $st(key, { ...values, country: parseRemoteCountryCodeToString(String(valueIn(data, 'country') ?? ''), $st) });

/** A text with values from the refusal's data. Empty when one of those fields is missing. */
const withFields =
  (fields: string[], key: MessageKey, values: (...fields: Value[]) => Record<string, Value>): Rule =>
  ({ data }, $st) => {
    // Dropping the missing values shortens the list, and the length check then finds the gap. With
    // only `currency` present out of `max_investment` and `currency`, 1 differs from 2 and the
    // text is empty. Without that check the later values would slip into the wrong parameters.
    const found = fields.map((field) => valueIn(data, field)).filter((value) => value !== undefined);
    return found.length === fields.length ? $st(key, values(...found)) : '';
  };

const shortAmount = (value: Value = ''): string => NumberCommonUtils.formatterDecimalToStr(value, 8);

const arbitrageLimit: Rule = ({ data }, $st) => {
  // The fallback is used when the limit is missing or 0. Without any data the default case below
  // therefore tells "100000 USDT".
  const max = valueIn(data, 'max_investment') ?? '100000';
  switch (data.reason) {
    case 'total_investment_alt_coin':
    case 'total_investment_alt_coin_with_extra_quota':
      return $st('trade_error_fsa_total_investment_alt_coin', { max });
    case 'single_coin_investment_alt_coin':
    case 'single_coin_investment_alt_coin_with_extra_quota':
      return $st('trade_error_fsa_single_coin_investment_alt_coin', { max });
    case 'total_investment_whole_net':
      return $st('trade_error_fsa_total_investment_whole_net');
    default:
      return $st('trade_error_fsa_max_limit', { max: `${max} USDT` });
  }
};

/** The service's own words for a problem with the investment. */
const investmentRefusal: Rule = ({ data }) => {
  // The cast checks nothing at run time. The optional chain covers a missing object, and the array
  // check covers any other shape. Only the first entry is told, untranslated.
  const investment = (data.qv_order_data as { investment?: unknown } | undefined)?.investment;
  return Array.isArray(investment) ? String(investment[0] ?? '') : '';
};

/**
 * One rule serves several codes, so a change here alters the text for each of them.
 */
const regionBlocked = country('leverage_coin_trading_country_disable_desc');
const botRegionBlocked = country('bot_trading_country_disable_desc', { bot: '' });
const manualTradeStuck = text('trade_error_leveraged_manual_3x_stuck');

/** Number of characters before the limit in the service's text about an investment that is too high. */
const LIMIT_PREFIX_LENGTH = 33;

/**
 * The map compares keys without converting them: a code that arrives as the text "-49" finds no
 * rule. For -48 the limit is cut out of the service's own words by position, so a message of 40
 * characters leaves its last 7; a translated message would not fit that offset.
 */
const TRADE_ERRORS = new Map<unknown, Rule>([
  [-33, text('grid_create_error_has_pending')],
  [-34, text('grid_create_error_too_many_micro_order')],
  [-36, text('grid_create_error_too_many_row')],
  [-37, text('grid_create_error_too_many_one_key')],
  [-44, text('grid_future_has_same_symbol_opening_order')],
  [-45, text('gird_orders_count_no_more_than_two')],
  [-47, text('trade_error_bot_order_can_not_more', { max: 30 })],
  [
    -48,
    ({ serverMessage }, $st) =>
      $st('trade_error_symbol_invest_high', { max: serverMessage.slice(LIMIT_PREFIX_LENGTH) }),
  ],
  [-49, pair],
  [-50, pair],
  [-50004, pair],
  [-50005, pair],
  [-51, text('trade_error_leveraged_bot_3x_stuck')],
  [-53, text('trade_loan_exceed_max_loan', { max: '1,000,000 USDT' })],
  [-54, text('trade_loan_exceed_max_margin_percent', { max: '50%' })],
  [-55, text('trade_loan_exceed_max_loan_on_3x', { max: '100,000 USDT' })],
  [-98, regionBlocked],
  [-99, botRegionBlocked],
  [-100, text('symbol_not_support_trading')],
  [SIGNATURE_REFUSED, text('invalid_timestamp_check_time')],
  [-50002, text('bot_error_opening_in_this_pair')],
  [-50003, text('fsa_error_had_order_already')],
  [-50006, manualTradeStuck],
  [
    -50010,
    ({ data }, $st) => $st('bot_error_robots_limit_exceeded', { limit: valueIn(data, 'order_count_limit') ?? '--' }),
  ],
  [-60002, text('trade_error_fsa_max_limit', { max: '50000 USDT' })],
  [-60003, arbitrageLimit],
  [
    -60004,
    withFields(['max_investment', 'currency'], 'trade_error_market_spending_more', (max, currency) => ({
      limit: `${max} ${currency}`,
    })),
  ],
  [
    -60005,
    withFields(
      ['max_investment', 'currency', 'coin'],
      'trade_error_fsa_max_limit_for_single_coin',
      (value = '', quote = '', coin = '') => ({ coin, value, quote }),
    ),
  ],
  [
    -60006,
    withFields(['quote_total_investment_max'], 'trade_error_investment_limit_exceeded', (max) => ({
      max: shortAmount(max),
    })),
  ],
  [-60007, text('martingale_error_stop_price_upper_need_more_than_lower')],
  [-60008, text('trade_error_exchange_order_limit_exceeded')],
  [
    -60012,
    ({ data }, $st) => {
      // A missing limit still gives a text here, with dashes, whereas the rules built by
      // `withFields` give an empty one.
      const limit = valueIn(data, 'quote_total_investment_max');
      return $st('trade_error_bot_type_symbol_investment_exceeded', { limit: limit ? shortAmount(limit) : '--' });
    },
  ],
  [-60013, text('martingale_error_action_not_in_range')],
  [
    -60014,
    withFields(['limit'], 'bot_error_smart_copy_total_limit_exceeded', (limit) => ({ max: shortAmount(limit) })),
  ],
  [-60016, withFields(['max_leverage'], 'over_max_leverage', (leverage = '') => ({ leverage }))],
  [-99003, investmentRefusal],
  [-99070, regionBlocked],
  [-99080, botRegionBlocked],
  [-99999, text('trade_error_IP_forbidden')],
  [40020300, text('trade_error_price_filter_denied')],
  [40020302, text('order_done_already')],
  [40020999, text('trade_error_symbol_is_banned')],
  [40101621, text('invalid_timestamp_check_time')],
  [40300300, text('trade_error_leveraged_coin_price_low')],
  [
    40300500,
    withFields(['limit', 'quote'], 'trade_error_market_spending_more', (limit, quote) => ({
      limit: `${limit} ${quote}`,
    })),
  ],
  [40300600, manualTradeStuck],
  [40300940, text('cannot_create_manual_trade_desc')],
  [40300950, regionBlocked],
]);

/** Text for a refusal of the bot or order services. The text can be empty: the caller then needs one of its own. */
export function parseTradeError(error: unknown, $st: TextLookup): string {
  const read = readServiceError(error);
  const rule = TRADE_ERRORS.get(read.code);
  // A rule's result is final even when empty, and the lost-answer text is tried only for codes
  // without a rule. It comes before the general text because the order may have been made.
  return rule ? rule(read, $st) : (lostAnswerText(error, $st) ?? formatterToString(error));
}

/** Words in the refusals of exchanges that tell the reason, whatever the code is. */
const REFUSAL_WORDS: [MessageKey, RegExp][] = [
  [
    'trade_create_order_insufficient_balance',
    /INSUFFICIENT_FUNDS|Insufficient fund|insufficient balance|account balance insufficient|Not enough balance/,
  ],
  [
    'trade_create_order_less_than_min_quantity',
    /MIN_TRADE_REQUIREMENT_NOT_MET|Invalid quantity|Quantity not a valid number|Quantity too low|MIN_NOTIONAL|less than the min limit order/,
  ],
  ['network_error', /network request failed/i],
];

/** Text for an order below a limit of its pair, which the app's own check stopped before it was sent. */
function belowLimit({ response }: ServiceError, baseDisplay: string, quote: string, $st: TextLookup) {
  // Both signs are needed: a code and the marker in the reason. Otherwise the failure is left to
  // the table.
  if (!response?.code || !String(response.reason).includes('create failed low')) return undefined;
  // For these refusals `msg` is put in the text as the limit itself: "0.001" with base "BTC" reads
  // "0.001 BTC". An amount is counted in the base coin, a price or cost in the quote coin.
  const limit = String(response.msg);
  switch (response.code) {
    case CreateOrderFailedReason.lowAmount:
      return $st('trade_error_low_amount', { amount: `${limit} ${baseDisplay}` });
    case CreateOrderFailedReason.lowPrice:
      return $st('trade_error_price_too_low', { price: `${limit} ${quote}` });
    case CreateOrderFailedReason.lowQuoteAmount:
      return $st('trade_error_low_cost', { cost: `${limit} ${quote}` });
    default:
      return undefined;
  }
}

/** Text for an order or bot that couldn't be created. Never empty. */
export function parseCreateOrderError(
  orderType: ExchangeOrderType,
  error: unknown,
  baseDisplay: string,
  quote: string,
  $st: TextLookup,
): string {
  const read = readServiceError(error);
  // The message of the app's own check goes first. Otherwise the service's own words are searched,
  // since the patterns are English and a translated message could miss them.
  const rawMessage = typeof read.response?.msg === 'string' ? read.response.msg : read.serverMessage;
  // The first matching entry wins, so the order of the list matters. "Quantity too low" gives the
  // minimum quantity text even with a code that has a rule.
  const known = REFUSAL_WORDS.find(([, words]) => words.test(rawMessage));
  if (known) return $st(known[0]);
  // `parseTradeError` gets the original failure, not `read`, because its fallbacks examine the
  // failure itself.
  const result = belowLimit(read, baseDisplay, quote, $st) ?? parseTradeError(error, $st);
  if (result) return result;
  if (orderType === ExchangeOrderType.gridFuture) return $st('lib_ui_future_create_unknown_error');
  // Reached when a rule gave nothing. Code -60005 without `coin`, with the message "limit", ends
  // here as "msg: limit".
  return `${$st('trade_error_unknown')} code: -1. msg: ${rawMessage || toJson(error) || 'unknow'}`;
}
