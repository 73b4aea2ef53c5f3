/*
 * Checks the way from filled-in fields to the question a user confirms, and the way back from an
 * existing bot to the fields of a form. The first group builds parameters with the app processor,
 * turns them into a request and reads the facts and notes of the question. The second group
 * changes a server record and passes it through followedFields. Texts are compared as message keys
 * followed by their values, because that is how the $st of the tests answers, so an expectation
 * shows which numbers reached a message. The last two tests cover the table of safety orders and
 * the reading of signals.
 */
import { isValidElement } from 'react';
import {
  MartingaleAppProcessor,
  type MartingaleForm,
  type MartingaleUserParams,
} from '@/lib/bot-trading/martingale/MartingaleAppProcessor';
import { MartingaleAppRequestProcessor } from '@/lib/bot-trading/martingale/MartingaleAppRequestProcessor';
import { $st } from '@/lib/bot-trading/testing';
import { BTC_USDT } from '@/lib/trade/api/testing';
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import { TradeUtils } from '@/lib/trade/TradeUtils';
import { MartingaleSubType, OrderFollowType } from '@/lib/trade/wireBotSettings';
import { safetyOrderTable } from '../pickers/safetyOrderTable';
import { readSignal } from '../signals/readSignal';
import { fieldErrors } from './fieldErrors';
import { evenFields, ladderFields } from './fields';
import { followedFields } from './followedFields';
import { martingaleQuestion } from './martingaleQuestion';

const { normal, smart_trade } = MartingaleSubType;

/**
 * Runs the real processor on even settings of the normal mode at a price of 1000. The given form
 * is spread last, so it can replace any of these values, the mode's own fields included. Many
 * expected figures below depend on this price and on the investment of 1900.
 */
function paramsOf(form: Partial<MartingaleForm>): MartingaleUserParams {
  const amount = { moved: 'text' as const, text: '1900', slider: 0 };
  return MartingaleAppProcessor({
    ...evenFields(normal),
    symbol: BTC_USDT,
    currentPrice: '1000',
    balance: '5000',
    amount,
    ...form,
  });
}

/**
 * Takes the same steps as the form does: parameters first, then the request, then the question
 * built from both. Facts are keyed by name, so a test can check one row without knowing its
 * position.
 */
function confirmed(form: Partial<MartingaleForm>) {
  const params = paramsOf(form);
  const {
    leaves,
    facts = [],
    notes,
    children,
  } = martingaleQuestion(MartingaleAppRequestProcessor(params, $st), params, $st);
  // The table is never rendered; its rows are read from the props of the element. With even
  // settings the children are false, which leaves the ladder undefined.
  const ladder = isValidElement<{ rows: unknown }>(children) ? children.props.rows : undefined;
  // The last note is left out: it is the same for all bots.
  return {
    leaves,
    ladder,
    plan: notes?.slice(0, -1),
    facts: Object.fromEntries(facts.map((fact) => [fact.name, fact.value])),
  };
}

describe('the confirmation', () => {
  it('names what is set, and what follows from it', () => {
    const { leaves, facts, ladder, plan } = confirmed({
      priceScaleParams: '2',
      triggerPrice: '900',
      triggerDirection: '-1',
      downStopPrice: '500',
      stop_loss_percentage: '-10',
    });
    // The whole object is compared, so a row that appears without a value being set fails the test
    // too. The trigger shows 10% because 900 lies that far below the price of 1000. Without an
    // upper stop price, the range ends in ∞.
    expect(facts).toEqual({
      pair: 'BTC/USDT',
      step: '2%',
      takeProfit: '1%',
      safetyOrders: '8',
      volumeScale: '1.5',
      signal: 'martingale_signal_immediately',
      trigger: 'price_below_current 900 USDT 10%',
      range: '500 – ∞ USDT',
      stopLoss: '-10% (martingale_stop_loss_sheet_total_profit)',
    });
    expect(leaves).toBe('1,900 USDT');
    expect(ladder).toBeUndefined();
    // 0.98 to the power of 8 is 0.8508: a fall of 14.92%.
    expect(plan).toEqual([
      'condition_grid_tip BTC price_below_current 900 USDT 10%.',
      'martingale_plan_buys 8 14.92%',
      'martingale_plan_sale 1%',
      'martingale_plan_range 500 – ∞ USDT',
      'martingale_plan_stop 10%',
      'martingale_plan_limit',
    ]);
  });

  it('shows a step in the quote coin as one', () => {
    // A fixed step is subtracted each time instead of being multiplied: five steps of 10 USDT lead
    // from 1000 to 950, a fall of 5%.
    const { facts, plan } = confirmed({ priceScaleType: 'fixed_num', priceScaleParams: '10', safetyOrders: '5' });
    expect(facts.step).toBe('10 USDT');
    expect(plan).toContain('martingale_plan_buys 5 5%');
  });

  it('lists the orders that were laid out one by one, and tells which of them wait', () => {
    const ladder = ladderFields(smart_trade);
    // The first order buys at once and keeps a tp of '0'; only the later ones get a rise to wait
    // for. One set tp is enough for the extra line in the plan.
    const rising = ladder.priceScaleParams.map((row, index) => ({ ...row, tp: index ? '0.5' : '0' }));
    // Both ladders go through the same checks of their facts here, and only the parts that differ
    // are returned for the expectations below.
    const [plain, waiting] = [confirmed(ladder), confirmed({ ...ladder, priceScaleParams: rising })].map(
      ({ facts, plan, ...rest }) => {
        expect(facts).toMatchObject({ fall: '-1%', takeProfit: '1%', profitTrailing: '0.2%' });
        expect(facts).not.toHaveProperty('safetyOrders');
        return { plan, ...rest };
      },
    );
    expect(waiting?.ladder).toEqual(rising);
    expect(plain?.plan).not.toContain('martingale_plan_ladder_rises');
    expect(waiting?.plan).toContain('martingale_plan_ladder_rises');
  });

  // No trigger price is set, so the signal supplies the first line of the plan, or none if the bot
  // starts immediately. Then the line about the buys moves up: 0.99 to the power of 8 is 0.9227, a
  // fall of 7.73%. The time '007' goes through Number and is told as 7.
  it.each([
    [{ type: 'immediately', param: {}, name: 'At once' }, 'martingale_plan_buys 8 7.73%'],
    [{ type: 'time_lapse', param: { time: '007' }, name: 'Later' }, 'martingale_plan_delay 7'],
    [{ type: 'rsi_7', param: { period: 7 }, name: 'RSI-7' }, 'martingale_plan_signal RSI-7'],
  ])('begins with what the bot waits for: %j', (signal, first) => {
    expect(confirmed({ signal }).plan?.[0]).toBe(first);
  });

  // The warning needs both the current price of 1000 and the starting price to be out of range. An
  // upper price of 999 alone gives it, but a trigger at 900 takes it away, since the bot then
  // starts inside. With an upper price of 9, both 1000 and 900 are too high. A price exactly on
  // the limit counts as inside.
  it.each([
    [{ stopPrice: '999' }, true],
    [{ stopPrice: '1000', downStopPrice: '900' }, false],
    [{ downStopPrice: '1001' }, true],
    [{ stopPrice: '999', triggerPrice: '900', triggerDirection: '-1' as const }, false],
    [{ stopPrice: '9', triggerPrice: '900', triggerDirection: '-1' as const }, true],
    [{ stopPrice: '1050', triggerPrice: '1100', triggerDirection: '1' as const }, false],
  ])('tells whether a bot with %j has to wait for its range', (form, waits) => {
    expect(confirmed(form).plan?.includes('grid_preview_outside')).toBe(waits);
  });

  // The request is made from valid parameters, so only the parameters handed to the question carry
  // the mistake. The plan is then empty, and the note about the risk is the one that remains.
  it('promises nothing about a bot that can’t be made', () => {
    const wrong = paramsOf({ ...evenFields(smart_trade), price_scale_trailing_percentage: '1' });
    const sent = MartingaleAppRequestProcessor(paramsOf({}), $st);
    expect(martingaleQuestion(sent, wrong, $st).notes).toHaveLength(1);
  });
});

// Price, balance and investment are equal in both cases; only the number of safety orders changes,
// so the error at 12 comes from that number.
test('orders that need more than a bot of the mode can have are the mistake, not the investment', () => {
  const tracking = { ...evenFields(smart_trade), amount: { moved: 'text' as const, text: '1900', slider: 0 } };
  const errorOf = (safetyOrders: string) => fieldErrors(paramsOf({ ...tracking, safetyOrders }), $st).invest;
  expect(['8', '12'].map(errorOf)).toEqual([undefined, 'martingale_needs_too_much']);
});

describe('a form that follows a bot', () => {
  // Changes go to two levels of the record: data to the order itself, coin to the first entry of
  // its portfolio. The subType is the mode of the form that is opened, which need not be the mode
  // of the bot.
  const follow = (data: object, coin: object, subType: MartingaleSubType, copyType?: OrderFollowType) => {
    const [first] = SERVER_BOTS.martingale.qv_order_data?.portfolio ?? [];
    const record = changedBot(SERVER_BOTS.martingale, { ...data, portfolio: [{ ...first, ...coin }] });
    return followedFields({ order: TradeUtils.convertToExchangeOrder(record), copyType }, subType, $st);
  };

  it('has its parameters in percent, and leaves the investment to the user', () => {
    // The server keeps the stop-loss as a fraction, so '-0.1' has to arrive as '-10'.
    const followed = follow(
      { stop_loss_percentage: '-0.1' },
      { stop_scaling_price: '90000', condition: '50000', condition_direction: '-1' },
      normal,
    );
    expect(followed).toMatchObject({
      isLadder: false,
      even: {
        priceScaleParams: '1.5',
        takeProfitRatio: '2',
        safetyOrders: '5',
        volume_scale: '1.5',
        stopPrice: '90000',
        triggerPrice: '50000',
        stop_loss_percentage: '-10',
        amount: { text: '' },
      },
    });
    // The amount is filled in only when a bot is reopened by migration, and even then not for a
    // tracking bot.
    expect(follow({}, {}, normal, OrderFollowType.migrate_reopen)?.even.amount.text).toBe('1000');
    const tracking = follow({ sub_order_type: 'smart_trade' }, {}, smart_trade, OrderFollowType.migrate_reopen);
    expect(tracking?.even.amount.text).toBe('');
    // A bot of the normal mode has nothing to offer the form of the tracking mode.
    expect(follow({}, {}, smart_trade)).toBeUndefined();
  });

  // A fixed step is a price, so '150' must not be multiplied by 100 as a fraction would be. A
  // stop-loss of 0 means that there is none, and the field stays unset.
  it('takes a step in the quote coin and a stop-loss of 0 as they are meant', () => {
    const fixed = { price_scale_type: 'fixed_num', price_scale_param: '150' };
    const even = follow({ stop_loss_percentage: 0 }, fixed, normal)?.even;
    expect(even).toMatchObject({ priceScaleType: 'fixed_num', priceScaleParams: '150' });
    expect(even?.stop_loss_percentage).toBeUndefined();
  });

  // The signal_param arrives as JSON text and has to be parsed, while the name is made for the
  // user: it contains the seconds for a delay.
  it.each([
    [{ signal_type: 'time_lapse', signal_param: '{"time":600}' }, { time: 600 }, /600/],
    [{ signal_type: 'rsi_7', signal_param: '{"period":7}' }, { period: 7 }, /^RSI-7$/],
  ])('waits for the same signal before each round: %j', (coin, param, name) => {
    const signal = { type: coin.signal_type, param, name: expect.stringMatching(name) };
    expect(follow({}, coin, normal)?.even.signal).toEqual(signal);
  });

  // A null from the server becomes '2.0', which differs from the 1.5 that a new form starts with.
  it('lets its orders grow as the exchange does where the bot doesn’t say how', () => {
    expect(follow({}, { volume_scale: null }, normal)?.even.volume_scale).toBe('2.0');
  });

  // Both price_scale and tp are fractions on the server and percentages in the form: 0.015 becomes
  // '1.5' and 0.003 becomes '0.3'. The shares are plain counts and stay as they are.
  it('has its ladder', () => {
    const data = [
      { price_scale: '0', shares: '1', tp: '0' },
      { price_scale: '0.015', shares: '2', tp: '0.003' },
    ];
    const coin = { price_scale_type: 'custom', price_scale_param: JSON.stringify({ data }) };
    const followed = follow({ sub_order_type: 'smart_trade', stop_loss_percentage: '-0.1' }, coin, smart_trade);
    // The settings by hand only take over what doesn't depend on the ladder.
    expect(followed?.even).toEqual({ ...evenFields(smart_trade), stop_loss_percentage: '-10' });
    expect(follow({}, coin, normal, OrderFollowType.migrate_reopen)?.even.amount.text).toBe('1000');
    expect(followed?.isLadder).toBe(true);
    expect(followed?.ladder.priceScaleParams).toEqual([
      { price_scale: '0', shares: '1', tp: '0' },
      { price_scale: '1.5', shares: '2', tp: '0.3' },
    ]);
  });
});

// The share follows from adding up all buys, where the first safety order is as large as the first
// buy. With a scale of 2 and 7 orders that is 1 + (1 + 2 + 4 + … + 64) = 128. With 1.5 and 8
// orders it is 1 + 49.26, shown as 50.3. Rows start at one order, hence the index of count - 1.
test.each([
  ['1.5', 8, '1/50.3', 'risk_level_high'],
  ['2', 7, '1/128', 'risk_level_medium'],
  ['2', 12, '1/4096', 'risk_level_low'],
  ['1', 12, '1/13', 'risk_level_high'],
])('orders that grow by %s: %i of them leave the first buy %s', (scale, count, initialBuy, riskLevel) => {
  expect(safetyOrderTable(scale, 15)[count - 1]).toEqual({ safetyOrders: String(count), initialBuy, riskLevel });
});

// A list stands for its first value, so [14, 7] gives 14. A key without a label, such as level,
// shows '--' for both label and value, yet its 30 must still be in param, which is what gets sent.
test('a signal is sent with the values that it has, also where there is only one', () => {
  const lang = { title: 'RSI', period: 'Length' };
  const signal = (param: unknown) => ({ signal_type: 'rsi_7', signal_param: JSON.stringify(param), lang });
  expect(readSignal(signal({ period: [14, 7], level: 30 }))).toEqual({
    title: 'RSI',
    description: '--',
    parameters: [
      { key: 'period', label: 'Length', value: '14' },
      { key: 'level', label: '--', value: '--' },
    ],
    param: { period: 14, level: 30 },
  });
  // Text that isn't valid JSON must not throw; it leaves no parameters.
  expect(readSignal({ ...signal({}), signal_param: '{' })).toMatchObject({ parameters: [], param: {} });
});
