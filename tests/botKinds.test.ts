import { BOT_KINDS, type BotType } from '@/lib/trade/orderModel/ExchangeOrder';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { kindOf } from '../sandbox/trading/bots/kinds';

const { gridFuture, reverse_fsa, SC, bitfinex_certificate } = ExchangeOrderType;
/** Types of bots whose records the app reads, but for which it has no form. */
const NOT_IN_SANDBOX: readonly BotType[] = [gridFuture, reverse_fsa, SC, bitfinex_certificate];

it('the sandbox exchange has every other type of bot: its kinds.ts names them', () => {
  const missing = Object.keys(BOT_KINDS).filter((type) => !kindOf(type));
  expect(missing.sort()).toEqual([...NOT_IN_SANDBOX].sort());
});
