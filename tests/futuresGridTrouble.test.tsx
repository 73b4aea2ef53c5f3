/*
 * Makes changes to a running grid go wrong and checks that money and messages still agree. Its
 * sheets are opened through the real hooks, while tellExchange makes the exchange refuse, lose an
 * answer or leave a transfer unfinished. Balances are read around each attempt or series of
 * attempts, and what the user is told must fit the movement found there. Errors are caught and
 * handled as values, so a refusal and a success can be examined in the same way.
 */
import type { Observable } from 'rxjs';
import { GFAddPositionProcessor } from '@/lib/bot-trading/futuresGrid/addPosition';
import { GFLeverageSettingProcessor } from '@/lib/bot-trading/futuresGrid/leverageSetting';
import { GFMarginProcessor } from '@/lib/bot-trading/futuresGrid/marginTransfer';
import { GFReducePositionProcessor } from '@/lib/bot-trading/futuresGrid/reducePosition';
import { GFWithdrawnProfitProcessor } from '@/lib/bot-trading/futuresGrid/withdrawProfit';
import { $st } from '@/lib/bot-trading/testing';
import { isOutcomeUnknown } from '@/lib/common/failure';
import {
  answer,
  api,
  balanceOf,
  expectSameTotals,
  paidBy,
  sheet,
  tellExchange,
  wait,
  withContractBots,
} from './contractBotsApp';
import { GRID_TYPE, LONG, openGrid } from './futuresGridApp';

withContractBots();

type Grid = Awaited<ReturnType<typeof openGrid>>;
/**
 * The faults below are matched to requests by path, so this prefix must be the one under which the
 * app sends its changes.
 */
const BOTS = `/trading_bot_api/v1/${GRID_TYPE}`;

/** Changes by which owners move money. Each takes an amount, and has a sensible one of its own. */
const sheets = (grid: Grid) => {
  // Far more than the user has, so a refusal for lack of money can't come from this number. Being
  // a function, it takes up the order as last reread, even if sheets was called long before.
  const inputs = () => ({ ...grid, exchangeOrder: grid.order, balance: '1000000', $st });
  return {
    adjust_params: (invest = '300') => GFAddPositionProcessor({ ...inputs(), invest }),
    update_leverage: (leverage = '4') => GFLeverageSettingProcessor({ ...inputs(), leverage }),
    reduce: (percent = '50') => GFReducePositionProcessor({ ...inputs(), reduce_num_percent: percent }),
    margin: (amount = '100') => GFMarginProcessor({ ...inputs(), type: 'in', amount }),
    profit: (profit = '5') => GFWithdrawnProfitProcessor({ ...inputs(), profit, open_price: grid.curPrice }),
  };
};
type Sheet = { submit: () => Observable<unknown>; checkInfo?: object };

/** Opens a sheet and presses its button; answers what comes of it, or why nothing does. */
async function press(hook: () => Sheet): Promise<unknown> {
  const shown = await sheet(hook, ({ checkInfo }) => checkInfo !== undefined);
  // Submitting starts before the wait, because the answer may need the time that wait lets pass.
  // The catch is attached at once, so an early failure doesn't go unhandled meanwhile.
  const outcome = answer(shown.submit()).catch((error) => error);
  const [end] = await Promise.all([outcome, wait(2000)]);
  // Gives late effects five more seconds to arrive, so that a balance read after press is final.
  await wait(5000);
  return end;
}

/** Everything that a change could touch: the bot's record, and the user's available balance. */
const stateOf = async ({ id }: Grid) => {
  const { gridOrder } = await answer(api.getQueryGridBasicInfoObservable(id, GRID_TYPE));
  return { record: gridOrder?.originOrderData, free: String(await balanceOf('USDT')) };
};

it('a refused change moves nothing', async () => {
  const grid = await openGrid(LONG);
  await grid.move(1.03, 0.97, 1.03, 1);
  const { adjust_params, update_leverage, reduce, margin, profit } = sheets(grid);
  const before = await stateOf(grid);
  // Each amount breaks a different rule. The user has 19000 left after opening, for example, so
  // 20001 is too much, and the text must name the true limit. These refusals come as plain text,
  // which toMatch searches for the key.
  for (const [hook, text] of [
    [() => adjust_params('99999'), 'gf_add_position_error'],
    [() => update_leverage('50'), 'grid_futures_leverage_setting_invalid_leverage'],
    [() => reduce('100'), 'gf_reduce_position_reduce_too_much_error'],
    [() => margin('20001'), 'gf_margin_most 19000 USDT'],
    [() => profit('500'), 'grid_futures_cur_profit_check_error'],
  ] as const) {
    expect(await press(hook)).toMatch(text);
  }
  // The exchange changes its mind between its two answers.
  await tellExchange('faults', {
    kind: 'refuse',
    code: -7,
    method: 'POST',
    path: `${BOTS}/${grid.id}/adjust_params/`,
    times: 1,
  });
  // The sheet has found nothing wrong, so this refusal comes from the exchange as an error with
  // its code, not as a text of the sheet.
  expect(await press(adjust_params)).toMatchObject({ code: -7 });
  await tellExchange('transfers', { end: 'error' });
  // The request itself succeeds and the transfer fails afterwards, so the outcome is an ordinary
  // value with a state and not an error.
  expect(await press(margin)).toMatchObject({ state: 'refused' });
  // One comparison covers all seven attempts, since even one that took effect would show in the
  // record or the balance.
  expect(await stateOf(grid)).toEqual(before);
});

it('a bot that has ended while its sheets were open takes nothing more, and they say so', async () => {
  const grid = await openGrid(LONG);
  const { profit: _, ...others } = sheets(grid);
  // The sheets must be ready before the bot is closed. Opened later, they would see the ended bot
  // at once and the case would not arise.
  const open = await Promise.all(
    Object.values(others).map((hook) =>
      sheet<Sheet>(
        () => hook(),
        ({ checkInfo }) => checkInfo !== undefined,
      ),
    ),
  );
  await answer(api.cancelOrderObservable(grid.order));
  await wait();
  // Taken after the settlement has been paid, which would otherwise look like an effect of the
  // sheets.
  const before = await balanceOf('USDT');
  const ended = { message: 'The bot has ended.' };
  for (const { submit } of open) expect(await answer(submit()).catch((error) => error)).toMatchObject(ended);
  expect(await balanceOf('USDT')).toEqual(before);
});

it('when an answer is lost, money has moved once, and nobody is told that it hasn’t', async () => {
  const grid = await openGrid(LONG);
  await grid.move(1.03, 0.97, 1.03, 1);
  const all = sheets(grid);
  // The order matters, as each amount builds on the changes before. The 325 takes 1300 USDT, 1000
  // plus the added 300, to 1625. Half of that is 812.5, and the share of the earnings brings it to
  // 819.
  for (const [name, path, paid] of [
    ['adjust_params', 'adjust_params', -300],
    ['margin', 'transfer', -100],
    ['profit', 'transfer', 5],
    ['update_leverage', 'update_leverage', -325],
    // Half of the 1625 USDT in the grid, and of what they have earned.
    ['reduce', 'reduce', 819],
  ] as const) {
    // The change is carried out and only its answer goes missing. Sending it again would move the
    // money twice, and -600 instead of -300 would show it.
    await tellExchange('faults', { kind: 'lose', method: 'POST', path: `${BOTS}/${grid.id}/${path}/`, times: 1 });
    let outcome: unknown;
    const moved = await paidBy(async () => {
      outcome = await press(() => all[name]());
    });
    // The name is compared along with the amount just so that a failure says which change it was.
    expect([name, Math.round(moved)]).toEqual([name, paid]);
    const isTransfer = path === 'transfer';
    // A transfer reports the doubt as a state of its own, the other changes as an error that
    // isOutcomeUnknown recognizes.
    expect(isTransfer ? outcome : isOutcomeUnknown(outcome)).toEqual(isTransfer ? { state: 'unknown' } : true);
    await grid.reread();
    await expectSameTotals();
  }
});

it('a transfer that never ends says so, and is not to be sent again', async () => {
  const grid = await openGrid(LONG);
  const { margin } = sheets(grid);
  // Opened while the timers are still real, because the sheet needs them to get ready.
  const shown = await sheet(margin, ({ checkInfo }) => checkInfo !== undefined);
  await tellExchange('transfers', { end: 'pending' });
  let outcome: unknown;
  // Only timers such as setTimeout are faked, to run through the long polling quickly.
  // setImmediate stays real because the loop below relies on it.
  jest.useFakeTimers({ doNotFake: ['nextTick', 'setImmediate', 'queueMicrotask', 'Date', 'performance'] });
  try {
    shown.submit().subscribe((end) => {
      outcome = end;
    });
    while (!outcome) {
      jest.advanceTimersByTime(1000);
      // Lets real answers come in between two steps of the faked clock. Without this pause the
      // loop would block the event loop and outcome would never be set.
      await new Promise(setImmediate);
    }
  } finally {
    // In finally, so that a failure here doesn't leave faked timers to the tests after it.
    jest.useRealTimers();
  }
  expect(outcome).toEqual({ state: 'pending' });
  // 20000 - 1000 - 100: the money has left the balance although the transfer hasn't ended, which
  // is why sending it again would be wrong.
  expect((await balanceOf('USDT')).toNumber()).toBe(18_900);
});
