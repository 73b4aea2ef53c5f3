import { type BotView, type Desk, gridOrderCancel } from '@/features/bots';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { ExchangeOrderStatus } from '@/lib/trade/wireOrderStates';
import { MartingaleCardBody } from './card/MartingaleCardBody';

function stop(bot: BotOrder<'martingale'>, desk: Desk): void {
  const { coins, currentRoundBase, currentQuoteAmount } = bot.exchangeMTGOrder;
  const coin = coins.find(({ base }) => base === currentRoundBase) ?? coins[0];
  const held = { baseAmount: coin?.currentBaseAmount ?? 0, quoteAmount: currentQuoteAmount, earnCoin: bot.quote };
  gridOrderCancel(bot, held, desk);
}

const view: BotView<'martingale'> = {
  CardBody: MartingaleCardBody,
  workOf: (bot, $st) =>
    bot.state === ExchangeOrderStatus.canceling ? { title: $st('trade_canceling_loading_title') } : undefined,
  stop,
};

export default view;
