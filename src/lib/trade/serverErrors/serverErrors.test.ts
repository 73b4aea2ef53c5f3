/*
 * Checks which text each failure leads to: refusals by code, new orders, lost answers, closing
 * reasons, transfers and funds. The functions under test get a translator that returns the key
 * with its values instead of a sentence, so an expected string shows both the choice of the key
 * and what was filled in. Texts of the service come from the installed test dependency, which is
 * set up afresh before each test and replaced where a test needs its own translations.
 */
import { ErrorGenerate } from '@/lib/common/failure';
import { installTestDependency } from '@/lib/common/testing';
import { en } from '@/locales/testing';
import type { ExchangeOrderStatus } from '../wireOrderStates';
import type { ExchangeOrderType } from '../wireOrderTypes';
import { isUnexplained } from './closeReasons';
import { ParseErrorUtils } from './ParseErrorUtils';
import type { TextLookup } from './serviceError';

/**
 * A test translator: shows the key and its values, and fails when the text of the key needs other values than it gets.
 */
const $st: TextLookup = (key, values = {}) => {
  // Collects the placeholder names of the English text: 'up to {max}' gives ['max']. A key without
  // an English text makes this line throw, so it fails the test as well.
  const asked = [...en[key].matchAll(/\{(\w+)\}/g)].map(([, name]) => name);
  const missing = asked.filter((name) => name === undefined || !(name in values));
  if (missing.length) throw new Error(`${key} lacks ${missing}`);
  // Values follow in the order in which the caller lists them, including those the text doesn't
  // use. Reordering the values in a call therefore changes the expected strings, such as 'coin=ETH
  // value=9 quote=USDT'.
  return [key, ...Object.entries(values).map(([name, value]) => `${name}=${value}`)].join(' ');
};

// Some tests install their own `translateServerError`; this keeps it from reaching the next test.
beforeEach(() => installTestDependency());

describe('refusals by their code', () => {
  // 33 filler characters stand before the amount, and the expected limit is exactly the rest, '500
  // USDT'. Two rows use it: `serverMessage` is preferred when `message` holds a translation, and
  // `message` serves when it is alone.
  const limitText = `${'x'.repeat(33)}500 USDT`;

  // Missing data shows as '--' in some texts, while -60004 without its limit gives an empty text.
  // Amounts are cut after eight decimals, not rounded: 1.123456789 becomes 1.12345678, where
  // rounding would end in 9. Trailing zeros go, so '5000.0000' becomes 5000. A code must be a
  // number: the string '-33' is not recognised and falls through to the plain message with its
  // code.
  it.each<[object, string]>([
    [{ code: -33 }, 'grid_create_error_has_pending'],
    [{ code: -47, message: 'whatever' }, 'trade_error_bot_order_can_not_more max=30'],
    [{ code: -48, message: 'übersetzt', serverMessage: limitText }, 'trade_error_symbol_invest_high max=500 USDT'],
    [{ code: -48, message: limitText }, 'trade_error_symbol_invest_high max=500 USDT'],
    [{ code: -50004, data: { base: 'BTC' } }, 'bot_error_50 symbol=BTC/--'],
    [{ code: -50010 }, 'bot_error_robots_limit_exceeded limit=--'],
    [{ code: -60003 }, 'trade_error_fsa_max_limit max=100000 USDT'],
    [{ code: -60003, data: { reason: 'total_investment_whole_net' } }, 'trade_error_fsa_total_investment_whole_net'],
    [
      { code: -60003, data: { reason: 'single_coin_investment_alt_coin', max_investment: 7 } },
      'trade_error_fsa_single_coin_investment_alt_coin max=7',
    ],
    [
      { code: -60004, data: { max_investment: '9', currency: 'USDT' } },
      'trade_error_market_spending_more limit=9 USDT',
    ],
    [{ code: -60004, data: {} }, ''],
    [
      { code: -60005, data: { max_investment: 9, currency: 'USDT', coin: 'ETH' } },
      'trade_error_fsa_max_limit_for_single_coin coin=ETH value=9 quote=USDT',
    ],
    [
      { code: -60006, data: { quote_total_investment_max: '1.123456789' } },
      'trade_error_investment_limit_exceeded max=1.12345678',
    ],
    [
      { code: -60012, data: { quote_total_investment_max: '5000.0000' } },
      'trade_error_bot_type_symbol_investment_exceeded limit=5000',
    ],
    [{ code: -60012 }, 'trade_error_bot_type_symbol_investment_exceeded limit=--'],
    [{ code: -60016, data: { max_leverage: 5 } }, 'over_max_leverage leverage=5'],
    [{ code: -99003, data: { qv_order_data: { investment: ['too low', 'x'] } } }, 'too low'],
    [{ code: -99003, data: { qv_order_data: { investment: [] } } }, ''],
    [{ code: -99, data: { country: 'USA' } }, 'bot_trading_country_disable_desc bot= country=united_states'],
    [{ code: 40300950, data: { country: 'FR' } }, 'leverage_coin_trading_country_disable_desc country=FR'],
    [{ code: '-33', message: 'm' }, 'Message: m\nCode: -33'],
  ])('%j', (error, text) => expect(ParseErrorUtils.parseTradeError(error, $st)).toBe(text));
});

it('every code has a text that finds its values', () => {
  const codes = `-33 -34 -36 -37 -44 -45 -47 -48 -49 -50 -50004 -50005 -53 -54 -55 -100 -50002 -50003 -50010 -60002
    -60003 -60004 -60005 -60006 -60007 -60008 -60012 -60013 -60014 -60016 -10001 40020302 40020999 40020300 40300300 40300500 40101621
    40300600 -50006 -51 -98 -99070 40300950 40300940 -99 -99080 -99999`;
  // Every value that some text may ask for is present, so a complaint of `$st` means that the
  // parser doesn't pass on a value its text needs.
  const fields = ['max_investment', 'currency', 'coin', 'quote_total_investment_max', 'limit', 'max_leverage', 'quote'];
  const data = Object.fromEntries(fields.map((field) => [field, '1']));
  // The list spans several lines, so it is split at any white space. It must not begin or end with
  // a space, because an empty piece would turn into the code 0.
  for (const code of codes.split(/\s+/).map(Number)) {
    // Asks for something shaped like a message key. The general fallback 'Message: m' has a colon
    // where the underscore should be, so a code without its own text fails, and so does an empty
    // text.
    expect(ParseErrorUtils.parseTradeError({ code, message: 'm', data }, $st)).toMatch(/^\w+_\w+/);
  }
});

// 0 and null are treated like a missing error, but an empty string stays empty. An object without
// a message is shown as JSON.
it.each<[unknown, string]>([
  ['', ''],
  [undefined, 'error is undefined'],
  [null, 'error is undefined'],
  [0, 'error is undefined'],
  [5, '5'],
  [new Error('broken'), 'broken'],
  [{ code: 7, message: 'seven' }, 'Message: text of 7\nCode: 7'],
  [{ code: 7 }, '{"code":7}'],
])('%p always has some text', (error, text) => {
  // Has a translation for whatever code it gets, so 'text of 7' in place of 'seven' shows that the
  // translation goes before the error's own message.
  installTestDependency({ translateServerError: (code) => `text of ${code}` });
  expect(ParseErrorUtils.formatterToString(error)).toBe(text);
});

// The wording of the message can outweigh the code here: -33 with 'Not enough balance' is a matter
// of balance, whereas `parseTradeError` reads a bare -33 as a pending order. In the `response`
// rows `msg` carries the limit itself, given in the base coin for an amount and in the quote coin
// for a price or a cost.
it.each<[unknown, ExchangeOrderType, string]>([
  [{ code: -33, message: 'Not enough balance' }, 'grid_v4', 'trade_create_order_insufficient_balance'],
  [{ code: 1, message: 'MIN_NOTIONAL' }, 'grid_v4', 'trade_create_order_less_than_min_quantity'],
  [{ message: 'Network Request Failed' }, 'grid_v4', 'network_error'],
  [
    { response: { code: 'lowAmount', reason: 'create failed low amount', msg: '0.1' } },
    'limit',
    'trade_error_low_amount amount=0.1 BTC',
  ],
  [
    { response: { code: 'lowPrice', reason: 'create failed low price', msg: '9' } },
    'limit',
    'trade_error_price_too_low price=9 USDT',
  ],
  [
    { response: { code: 'lowQuoteAmount', reason: 'create failed low quote amount', msg: '5' } },
    'limit',
    'trade_error_low_cost cost=5 USDT',
  ],
  [{ code: -60004, message: 'm' }, 'grid_v4', 'trade_error_unknown code: -1. msg: m'],
  [{ code: -60004 }, 'future_grid', 'lib_ui_future_create_unknown_error'],
  [undefined, 'grid_v4', 'error is undefined'],
])('%j for a new %s', (error, type, text) => {
  expect(ParseErrorUtils.parseCreateOrderError(type, error, 'BTC', 'USDT', $st)).toBe(text);
});

it('no text invites to repeat a change whose answer was lost', () => {
  // After a timeout nobody knows whether the service carried out the request. A text that suggests
  // trying again could lead to a second order or transfer.
  const error = ErrorGenerate.generateError('ECONNABORTED', 'timeout of 15000ms exceeded', { url: '/orders' });
  const texts = [
    ParseErrorUtils.parseCreateOrderError('grid_v4', error, 'BTC', 'USDT', $st),
    ParseErrorUtils.getTransferErrorMessage('investment', error, $st, 'in'),
    ParseErrorUtils.parseOrderCancelError(error, $st),
    ParseErrorUtils.queryFMOperationError(error, $st, 'Invest'),
  ];
  // Comparing sets demands the same text from all four functions, and a text that differs shows up
  // by itself in the failure.
  expect(new Set(texts)).toEqual(new Set(['outcome_unknown']));
});

describe('how an order ended', () => {
  // The rows for a missing reason differ on purpose: a 'grid_v4' bot then counts as traded, a
  // futures smart trade as ended by an error. A 'filled' or 'canceling' status wins over whatever
  // reason is given.
  it.each<[ExchangeOrderType, ExchangeOrderStatus, string | undefined, string]>([
    ['grid_v4', 'canceling', 'loss_stop', 'order_status_canceling'],
    ['grid_v4', 'canceled', 'loss_stop', 'order_msg_loss_stop'],
    ['grid_v4', 'canceled', undefined, 'order_status_traded'],
    ['grid_v4', 'canceled', 'closed', 'order_status_traded'],
    ['grid_v4', 'canceled', 'error_x', 'order_status_error_appear'],
    ['grid_v4', 'filled', 'loss_stop', 'order_status_traded'],
    ['futures_smart_trade', 'canceled', 'MANUAL', 'future_smart_trade_close_position_manual'],
    ['futures_smart_trade', 'canceled', undefined, 'order_status_error_appear'],
    ['limit', 'canceled', 'profit_stop', 'order_status_canceled'],
    ['cm_fsa', 'canceled', 'force_liquidation', 'future_order_liquidated'],
    ['reverse_fsa', 'canceled', 'force_liquidation', 'future_order_liquidated'],
    ['enhanced_aip', 'canceled', 'user_cancel', 'order_msg_user_cancel'],
    ['copy_bot', 'canceled', 'user_cancel', 'order_msg_user_cancel'],
    // The first grids tell no reason but a low balance.
    ['grid', 'canceled', 'not_enough_balance_when_lock', 'order_status_low_balance'],
    ['grid', 'canceled', 'loss_stop', 'order_status_canceled'],
  ])('%s %s by %s', (type, status, reason, key) => {
    expect(ParseErrorUtils.queryOrderErrorMessage(type, status, reason)).toBe(key);
  });

  it.each<[ExchangeOrderType, string | undefined, string]>([
    ['grid_v4', 'loss_stop', 'Stop-loss reached'],
    ['grid_v4', 'error_x', 'order_status_error_normal'],
    ['grid_v4', undefined, 'order_status_traded'],
    ['futures_smart_trade', 'MANUAL', 'Closed by you'],
    ['futures_smart_trade', undefined, 'order_status_error_normal'],
    ['limit', 'loss_stop', 'order_status_canceled'],
  ])('%s by %s in the words of the service', (type, reason, text) => {
    // Widened to plain strings, because the keys are put together at run time and may not exist.
    const texts: Record<string, string> = en;
    // Returns the given message for an unknown code, which is how `queryOrderErrorMessageLocal`
    // notices that there is no text: 'error_x' comes back as its own code and turns into the
    // general error.
    installTestDependency({ translateServerError: (code, message) => texts[`errorCode:${code}`] ?? message });
    // The status is fixed to 'canceled', since with any other one the reason is not looked at.
    expect(ParseErrorUtils.queryOrderErrorMessageLocal(type, 'canceled', reason, $st)).toBe(text);
  });

  it.each([
    ['symbol_offline', 'order_status_symbol_offline', 'order_canceled_by_symbol_offline_desc base=BTC quote=USDT'],
    ['error_x', 'order_status_error_normal', 'order_canceled_by_unknown_error_desc base=BTC quote=USDT'],
  ])('%s is explained', (reason, title, info) => {
    expect(ParseErrorUtils.translateGridErrMsgTitle(reason, $st)).toBe(title);
    expect(ParseErrorUtils.translateGridErrMsgInfo(reason, 'BTC', 'USDT', $st)).toBe(info);
  });

  // The button that leads to support, shown when `isUnexplained` says so, belongs to the text that sends people there.
  it.each([
    ['symbol_offline', false],
    ['follow_kol', false],
    ['not_enough_balance', false],
    ['auto_close', true],
    ['error_x', true],
  ])('the end of a bot by %s sends people to support: %p', (reason, isSent) => {
    // This and the check below tie the button to the text. 'auto_close' shows the difference
    // between the tables: it has a short status text but no explanation, so it sends people to
    // support.
    expect(isUnexplained(reason)).toBe(isSent);
    const info = ParseErrorUtils.translateGridErrMsgInfo(reason, 'BTC', 'USDT', $st);
    // Only the start is compared, because `$st` adds the pair after the key.
    expect(info.startsWith('order_canceled_by_unknown_error_desc')).toBe(isSent);
  });
});

describe('transfers and closing', () => {
  // Taken from the function itself, so that a changed kind or direction breaks the rows at compile
  // time.
  type Args = Parameters<typeof ParseErrorUtils.getTransferErrorMessage>;
  // One code means different things by kind and direction: -20002 has a text for taking out profit
  // and for reducing an investment, but none for adding margin, which falls back to message and
  // code. For -30004 the largest amount is shown when an investment is increased, and left out for
  // margin.
  it.each<[Args[0], object, Args[3], string]>([
    ['profit', { code: -20002 }, undefined, 'transfer_profit_error_20002'],
    ['investment', { code: -20002 }, 'out', 'fsa_order_reduce_position_20002'],
    ['margin', { code: -20002, message: 'm' }, 'in', 'Message: m\nCode: -20002'],
    ['investment', { code: -30004, data: { max_amount: '5' } }, 'in', 'fsa_order_add_position_max max=5 quote=USDT'],
    ['margin', { code: -30004, data: { max_amount: '5' } }, 'in', 'transfer_profit_error_30004'],
    ['profit', { code: -60004, message: 'm', data: {} }, undefined, 'Message: m\nCode: -60004'],
  ])('moving %s: %j %s', (kind, error, direction, text) => {
    expect(ParseErrorUtils.getTransferErrorMessage(kind, error, $st, direction)).toBe(text);
  });

  // Here the reason is a word in an answer, not the code of an error. Margin has its own text for
  // 'too_much_amount', and an unknown reason takes the place of the code, with an empty message.
  it.each<[Args[0], string, string]>([
    ['margin', 'too_much_amount', 'Error_too_much_amount_margin_withDrawn'],
    ['investment', 'too_much_amount', 'Error_too_much_amount_common'],
    ['profit', 'not_enough_balance', 'not_enough_balance'],
    ['profit', 'something_else', 'Message: \nCode: something_else'],
  ])('an answered transfer of %s: %s', (kind, reason, text) => {
    expect(ParseErrorUtils.queryFsaOperationError(kind, reason, $st)).toBe(text);
  });

  // Redeeming and taking profit share the same family of keys; a code unknown to a fund falls back
  // to message and code.
  it.each([
    [{ code: 40021102 }, 'Redeem', 'fm_arbitrage_redeem_error_40021102'],
    [{ code: 40021103 }, 'Profit', 'fm_arbitrage_redeem_error_40021103'],
    [{ code: 1, message: 'm' }, 'Invest', 'Message: m\nCode: 1'],
  ])('a fund: %j %s', (error, operation, text) => {
    expect(ParseErrorUtils.queryFMOperationError(error, $st, operation)).toBe(text);
  });

  // The coin is shown under its display name, so BTC3P appears as BTC3L, and a missing pair as
  // '--/--'. An unknown code leaves the bare message, without the 'Message:' and 'Code:' labels
  // used for transfers.
  it.each([
    [{ code: -8 }, 'bot_order_cancel_fail_by_order_canceled_already'],
    [{ code: -50005, data: { base: 'BTC3P', quote: 'USDT' } }, 'fsa_cancel_error_50 symbol=BTC3L/USDT'],
    [{ code: -50005 }, 'fsa_cancel_error_50 symbol=--/--'],
    [{ code: 3, message: 'm' }, 'm'],
  ])('closing a bot: %j', (error, text) => expect(ParseErrorUtils.parseOrderCancelError(error, $st)).toBe(text));
});
