import type { LimitedBot } from '@/lib/bot-trading/arbitrage/gapLimit';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';

export type UsdtArbitrage = BotOrder<'fsa'>;
export type CoinArbitrage = BotOrder<'cm_fsa'>;
export type ArbitrageBot = UsdtArbitrage | CoinArbitrage;

/** What both types tell of their legs. */
export const recordOf = (bot: ArbitrageBot) =>
  'exchangeFSAOrder' in bot ? bot.exchangeFSAOrder : bot.exchangeCMFSAOrder;

export const limitedBotOf = (bot: ArbitrageBot): LimitedBot => ({
  ...recordOf(bot),
  state: bot.state,
  innerStatus: bot.innerStatus,
});
