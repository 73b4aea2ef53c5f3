/*
 * Checks the figures of the signal bot's form and the request made of them. Each row changes the
 * shared form, runs `SmartCopyProcessor` and reads `investState`. The request test hands such
 * figures on to `SmartCopyRequestProcessor`.
 */
import { ExchangeOrderType } from '../../trade/wireOrderTypes';
import { SmartCopyProcessor, SmartCopyRequestProcessor, transferFutureBase } from './SmartCopyProcessor';

/**
 * The balance has one decimal more than `precision` and is cut to 200.12, not rounded to 200.13,
 * so the first two rows lie on either side of the limit.
 */
const form = {
  orderType: ExchangeOrderType.SC,
  amount: { moved: 'text', text: '120', slider: 0 },
  balance: '200.129',
  coins: [
    { base: 'BTC', percent: '0.6' },
    { base: 'ETH', percent: '0.4' },
  ],
  precision: 2,
  signal_type: 'trend',
  signal_param: '7',
  leverage: '2',
} as const;

// An unknown balance leaves no maximum either, so 5000 passes.
it.each([
  ['takes what the user has', '200.12', {}, 'normal'],
  ['takes no more than that, whatever the bot takes', '200.13', { investMax: '1000' }, 'notEnough'],
  ['takes no more than the bot does', '150', { investMax: '100' }, 'large'],
  ['takes no less than 50', '49.99', {}, 'small'],
  ['takes as little as it is told to', '20', { investMin: '10' }, 'normal'],
  ['says nothing before there is an amount', '', {}, 'normal'],
  ['takes nothing from an empty balance', '50', { balance: '0' }, 'notEnough'],
  ['says nothing about a balance that is not known yet', '5000', { balance: undefined }, 'normal'],
])('a bot that follows a signal %s', (_what, text, more, state) => {
  const params = SmartCopyProcessor({ ...form, ...more, amount: { ...form.amount, text } });
  expect(params.investState.state).toBe(state);
});

it('asks for every coin with the same rules', () => {
  const rules = { signal_type: 'trend', signal_param: '7', leverage: '2' };
  // `toEqual` ignores keys that are undefined, here the two stop ratios that the form leaves out.
  expect(SmartCopyRequestProcessor(SmartCopyProcessor(form))).toEqual({
    type: 'smart_copy',
    quote: 'USDT',
    base: '-',
    quote_total_investment: '120',
    portfolio: [
      { base: 'BTC', percent: '0.6', ...rules },
      { base: 'ETH', percent: '0.4', ...rules },
    ],
    profit_stop_maker: false,
    compound: false,
  });
});

it.each([
  ['ETH.PERP', 'ETH'],
  ['ETH', 'ETH'],
  ['', ''],
  [undefined, undefined],
])('the coin of %p is %p', (base, coin) => {
  expect(transferFutureBase(base)).toBe(coin);
});
