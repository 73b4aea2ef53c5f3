/*
 * Checks how stops of futures positions are entered, judged and listed, on plain records and
 * without calls to a service. A draft is made by spreading a change from `stopChanges` over
 * `EMPTY_STOP`, and `stopValues` derives price, percentage, profit and errors from it for one
 * position. Trigger prices also go straight to `checkTriggerPriceError`, whose codes lead on to
 * text keys. The last group passes wire triggers to the functions that sort them, share the
 * position out among them and merge updates into them.
 */
import type { FuturePositionSide } from '../wireFutures';
import type { WireTrigger } from '../wireFuturesRecords';
import { withTrigger } from './openTriggers';
import { setTPSLOrdersInvalidState, stopsAmong } from './positionStops';
import { draftOf, EMPTY_STOP, type StopDraft, type StopSubject, stopChanges, stopValues } from './stopDraft';
import { getTPSLErrorStringId } from './stopErrorTexts';
import { type StopMode, TPSLUtils } from './stopRules';
import { checkTriggerPriceError, type TriggerCheck } from './triggerCheck';
import { getGridTradeTPSLOrderId } from './useTradeTPSLParams';

/**
 * By default a take-profit of a whole long position: `GREATER_EQUAL` on a long is the profit side,
 * and there is no `amount`. `fields` is spread last, so a case overrides just what it is about.
 */
const trigger = (fields: Partial<WireTrigger>): WireTrigger => ({
  trigger_id: 't1',
  trigger_type: 'GREATER_EQUAL',
  trigger_price: '110',
  trigger_price_type: 'LAST_PRICE',
  trigger_position_id: 'p1',
  created_time: 1,
  status: 'OPEN',
  symbol: 'BTC.PERP/USDT',
  type: 'close',
  side: 'sell',
  position_side: 'long',
  ...fields,
});

describe('a stop', () => {
  const long = { position_side: 'long', leverage: 10, avgPrice: 100, positionQuantity: 2 } as const;
  // Side and sign of the amount must change together. Profit is the price difference times the
  // amount, so a fall from 100 to 99 brings (99 - 100) * -2 = 2.
  const short = { ...long, position_side: 'short', positionQuantity: -2 } as const;
  // Latest and mark price equal the average of 100, so a take-profit of a long at 101 lies beyond
  // both of them.
  const subject = (fields: Partial<StopSubject>): StopSubject => ({
    mode: 'tp',
    position: long,
    scenes: 'Position',
    latestPrice: '100',
    markPrice: '100',
    precision: 2,
    ...fields,
  });

  // A position worth 200 with 10x leverage has a margin of 20: a tenth of that is 2.
  it.each<[string, StopMode, 'long' | 'short', Partial<StopDraft>, price: string, percent: string, profit: string]>([
    ['a price', 'tp', 'long', stopChanges.price('101'), '101', '10', '2'],
    ['a percentage', 'tp', 'long', stopChanges.percent('10'), '101', '10', '2'],
    ['a profit', 'tp', 'long', stopChanges.profit('2'), '101', '10', '2'],
    ['a percentage to lose', 'sl', 'long', stopChanges.percent('10'), '99', '10', '-2'],
    ['an amount to lose', 'sl', 'long', stopChanges.profit('2'), '99', '10', '2'],
    ['a price below', 'tp', 'short', stopChanges.price('99'), '99', '10', '2'],
    ['an amount to lose', 'sl', 'short', stopChanges.profit('2'), '101', '10', '2'],
    ['nothing', 'tp', 'long', stopChanges.price(''), '', '', ''],
  ])('follows %s that was typed (%s of a %s position)', (_, mode, side, typed, triggerPrice, percent, profit) => {
    const position = side === 'long' ? long : short;
    const values = stopValues({ ...EMPTY_STOP, ...typed }, subject({ mode, position }));
    // The typed figure comes back as it was typed and the others follow from it. For a stop-loss
    // of 10 percent the price is 100 - 100 * 10 / 100 / 10 = 99 and the profit (99 - 100) * 2 =
    // -2, while a typed loss of 2 keeps its missing sign.
    expect(values).toMatchObject({ triggerPrice, percent, profit });
  });

  it('of a part brings that part of the profit', () => {
    const draft: StopDraft = { ...EMPTY_STOP, ...stopChanges.price('110'), closeMode: 'CloseAmount', closeQty: '0.5' };
    // (110 - 100) * 0.5 = 5, where the whole amount of 2 would bring 20.
    expect(stopValues(draft, subject({})).profit).toBe('5');
  });

  it('has no figures before the average price is known', () => {
    const position = { ...long, avgPrice: undefined };
    const values = stopValues({ ...EMPTY_STOP, ...stopChanges.percent('10') }, subject({ position }));
    // A percentage can't become a price without an average, so the trigger price stays empty and
    // is judged like an empty input.
    expect(values).toMatchObject({ triggerPrice: '', profit: '', error: { code: 'INVALID_PRICE' } });
  });

  it('begins with what there is already, in plain digits', () => {
    // Both prices are written with an exponent, which the draft has to turn into plain digits for
    // the inputs.
    const stop = trigger({ trigger_price: '1e-7', type: 'limit', price: '1.2E-7', amount: '30' });
    expect(draftOf(stop)).toMatchObject({ typed: { value: '0.0000001' }, triggerLimitPrice: '0.00000012' });
  });

  it('closes no more than there is, and a limit price needs one', () => {
    // The trigger price of 110 is valid for this long, so the calls differ just in how the stop
    // closes. That mistake is told in `closeError`, apart from the `error` of the trigger price.
    const errorOf = (draft: Partial<StopDraft>) =>
      stopValues({ ...EMPTY_STOP, ...stopChanges.price('110'), ...draft }, subject({})).closeError;
    expect(errorOf({ closeMode: 'CloseAmount', closeQty: '0' })?.code).toBe('INVALID_CLOSE_AMOUNT');
    // The error carries the amount that can be closed, 2, and not the 3 that was typed.
    expect(errorOf({ closeMode: 'CloseAmount', closeQty: '3' })).toMatchObject({ data: { amount: '2' } });
    const limit = (triggerLimitPrice: string) => ({
      ...stopChanges.checkLimit(true),
      closeQty: '2',
      triggerLimitPrice,
    });
    expect(errorOf(limit(''))?.code).toBe('INVALID_TRIGGER_LIMIT_PRICE');
    // A wrong limit price shares its code with a wrong trigger price; `field` tells which input is
    // meant.
    expect(errorOf(limit('90'))).toMatchObject({ code: 'LONG_TP_LT_LATEST', field: 'order_price' });
    // With a precision of 2 the error offers the typed price cut to two decimals.
    expect(errorOf(limit('110.123'))).toMatchObject({ code: 'INVALID_LIMIT_PRICE_STEP', data: { price: '110.12' } });
    // The change to `CloseAll` is spread after the limit, so its fields win where both set the
    // same one.
    expect(errorOf({ ...limit('110'), ...stopChanges.closeMode('CloseAll') })).toBeUndefined();
  });

  it('with the orders of a split lies beyond their prices', () => {
    const codeAt = (mode: StopMode, price: string, position: StopSubject['position']) =>
      stopValues(
        { ...EMPTY_STOP, ...stopChanges.price(price) },
        subject({
          mode,
          position,
          scenes: 'TradeLimit',
          limitPrice: '100',
          range: { topPrice: '110', bottomPrice: '90' },
        }),
      ).error?.code;
    // The range runs from 90 to 110, and its ends count as inside: a stop-loss of a long is
    // refused at 90 and accepted at 89. For a short the two ends swap roles, with the stop-loss
    // above the top and the take-profit below the bottom.
    expect([
      codeAt('sl', '90', long),
      codeAt('sl', '89', long),
      codeAt('tp', '110', long),
      codeAt('sl', '110', short),
      codeAt('tp', '90', short),
    ]).toEqual([
      'LONG_SL_GTE_BOTTOM_PRICE',
      undefined,
      'LONG_TP_LTE_TOP_PRICE',
      'SHORT_SL_LTE_TOP_PRICE',
      'SHORT_TP_GTE_BOTTOM_PRICE',
    ]);
  });
});

describe('a trigger price', () => {
  // Latest and mark price differ, 100 and 102, so the price in an error shows which of them was
  // compared.
  const check = (side: FuturePositionSide, mode: StopMode, triggerPrice: string, fields: Partial<TriggerCheck> = {}) =>
    checkTriggerPriceError({
      side,
      mode,
      triggerPrice,
      curPrice: '100',
      markPrice: '102',
      priceType: 'LAST_PRICE',
      scenes: 'Position',
      ...fields,
    });

  // The checks run while the table is built, and the tests compare their results. Near a
  // liquidation at 80, a stop at 85 is 5 / 80 = 0.0625 away, within the limit of 0.1, so the
  // nearest allowed price is 80 * 1.1 = 88. For the short at 120 it is 120 * 0.9 = 108. The market
  // order passes the mark price of 104 with 105 and then fails at the latest price of 106.
  it.each<[string, ReturnType<typeof check>, code?: string, price?: string]>([
    ['none', check('long', 'tp', ''), 'INVALID_PRICE'],
    ['0', check('long', 'sl', '0'), 'INVALID_PRICE_LT_ZERO'],
    ['before the price is known', check('long', 'tp', '110', { curPrice: '0' }), 'INVALID_CURRENT_PRICE'],
    ['that a long passed already', check('long', 'tp', '100'), 'LONG_TP_LT_LATEST', '100'],
    ['above a long', check('long', 'tp', '101'), undefined],
    ['that watches the mark price', check('long', 'tp', '101', { priceType: 'MARK_PRICE' }), 'LONG_TP_LT_MARK', '102'],
    [
      'of an order at the market, by mark and by latest price',
      check('long', 'tp', '105', { priceType: 'MARK_PRICE', scenes: 'TradeMarket', markPrice: '104', curPrice: '106' }),
      'LONG_TP_LT_LATEST',
      '106',
    ],
    [
      'above the order',
      check('short', 'tp', '96', { scenes: 'TradeLimit', limitPrice: '95' }),
      'SHORT_TP_GT_LIMIT',
      '95',
    ],
    [
      'that an order would meet at once',
      check('long', 'sl', '96', { scenes: 'TradeLimit', limitPrice: '95' }),
      'LIMIT_LONG_SL_GT_LATEST',
      '95',
    ],
    [
      'too near the liquidation',
      check('long', 'sl', '85', { liqPrice: '80', compareLiquidPrice: true, limit: 0.1 }),
      'SL_LIQ_OFFSET_LIMIT',
      '88',
    ],
    [
      'too near the liquidation of a short',
      check('short', 'sl', '115', { liqPrice: '120', compareLiquidPrice: true, limit: 0.1 }),
      'SL_LIQ_OFFSET_LIMIT',
      '108',
    ],
    [
      'beyond the liquidation',
      check('long', 'sl', '70', { liqPrice: '80', compareLiquidPrice: true }),
      'LONG_SL_LT_LIQ_PRICE',
      '80',
    ],
    [
      'of a short that no price liquidates',
      check('short', 'sl', '115', { liqPrice: '0', compareLiquidPrice: true }),
      undefined,
    ],
  ])('%s', (...[, error, code, price]) => {
    // Rows that expect no error leave out code and price, which then are undefined on both sides.
    expect([error?.code, error?.data?.price]).toEqual([code, price]);
  });

  it('has a text for each mistake, for its field', () => {
    expect(getTPSLErrorStringId({ code: 'LONG_TP_LT_LATEST' })).toBe('tp_error_lt_latest');
    // The second argument turns the text about the latest price into one about the limit price.
    expect(getTPSLErrorStringId({ code: 'LONG_TP_LT_LATEST' }, true)).toBe('tp_error_lt_limit');
    expect(getTPSLErrorStringId({ code: 'LONG_TP_LT_LATEST', field: 'order_price' })).toBe('order_tp_error_lt_latest');
    expect(getTPSLErrorStringId({ code: 'INVALID_TRIGGER_LIMIT_PRICE', field: 'order_price' }, true)).toBe(
      'invalid_trigger_limit_price',
    );
  });
});

describe('the stops of a position', () => {
  it('come in the order in which they fire, also where an account has one position for each contract', () => {
    const prices = (triggers: WireTrigger[]) => {
      const { allTpOrders, allSlOrders } = stopsAmong(triggers);
      return [allTpOrders, allSlOrders].map((stops) => stops.map(({ trigger_price }) => trigger_price));
    };
    const at = (trigger_price: string, trigger_type: WireTrigger['trigger_type'], fields = {}) =>
      trigger({ trigger_price, trigger_type, ...fields });
    const up = 'GREATER_EQUAL';
    const down = 'LESS_EQUAL';
    // The stop nearest to the price comes first: take-profits of a long rise from 105 and its
    // stop-losses fall from 95.
    expect(prices([at('110', up), at('105', up), at('90', down), at('95', down)])).toEqual([
      ['105', '110'],
      ['95', '90'],
    ]);
    // With `both` the side of the trigger decides: a buy closes a short, so the rising condition
    // now marks the stop-loss.
    const short = { position_side: 'both', side: 'buy' };
    expect(prices([at('110', up, short), at('90', down, short), at('95', down, short)])).toEqual([
      ['95', '90'],
      ['110'],
    ]);
  });

  it('close no more than the position', () => {
    const parts = (...amounts: (string | 'all')[]) =>
      setTPSLOrdersInvalidState(
        '-10',
        amounts.map((amount) => trigger(amount === 'all' ? {} : { type: 'market_qty', amount })),
      ).map(({ invalid, qtyPercent }) => (invalid ? 'none' : qtyPercent));
    // A stop is invalid once those before it have used up the position. The third 4 still finds 2
    // of 10 left and keeps its own 40 percent; the last one finds nothing.
    expect(parts('4', '4', '4', '1')).toEqual(['40.00', '40.00', '40.00', 'none']);
    // A stop without an amount takes what is left, here 10 - 2.5 = 7.5, so nothing remains for the
    // one behind it.
    expect(parts('2.5', 'all', '2')).toEqual(['25.00', '75.00', 'none']);
  });

  it('change by what the service tells of them', () => {
    const known = [trigger({}), trigger({ trigger_id: 't2' })];
    const [changed, isEnough] = withTrigger(known, { trigger_id: 't2', trigger_price: '120' });
    // The update is merged over the stored trigger by its id, so fields that it lacks stay as they
    // were.
    expect([changed[1], isEnough]).toEqual([{ ...known[1], trigger_price: '120' }, true]);
    expect(withTrigger(known, { trigger_id: 't1', status: 'CLOSED' })).toEqual([[known[1]], true]);
    // A new trigger may come without some of its data: all triggers are read again.
    expect(withTrigger(known, { trigger_id: 't3', status: 'OPEN' })).toEqual([known, false]);
    const added = trigger({ trigger_id: 't3' });
    // Even a complete new trigger, shown at once in front of the others, still reports that the
    // data isn't enough.
    expect(withTrigger(known, added)).toEqual([[added, ...known], false]);
  });

  it.each([
    ['buy', 3, 3],
    ['sell', 3, 1],
    ['buy', 1, 1],
  ] as const)('of a %s in %i orders hang on the one that fills first', (side, count, id) => {
    // The ids count up with the place in the list: a buy takes the last order and a sell the
    // first.
    const orders = Array.from({ length: count }, (_, index) => ({ id: String(index + 1) }));
    expect(getGridTradeTPSLOrderId(side, orders)).toBe(String(id));
  });

  it('are told apart from those of nothing', () => {
    // An id counts from two characters on, so "0" means that the trigger belongs to no position.
    expect(TPSLUtils.isTPSLOrder(trigger({ trigger_position_id: '0' }))).toBe(false);
    expect(TPSLUtils.isTrackOrder(trigger({ trigger_type: 'TRAILING_UP_BACK' }))).toBe(true);
  });
});
