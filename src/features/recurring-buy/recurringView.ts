import { aboutOperation, type BotView, noteOperation, stopOperation, stoppingWork } from '@/features/bots';
import { ExchangeOrderStatus } from '@/lib/trade/wireOrderStates';
import { EnhancedAipCardBody } from './card/EnhancedAipCardBody';
import { stopRecurringBuy } from './operations/stopRecurringBuy';
import { recurringFacts } from './recurringFacts';

const view: BotView<'enhanced_aip'> = {
  CardBody: EnhancedAipCardBody,
  workOf: stoppingWork,
  stop: stopRecurringBuy,
  more: (bot, desk) => [
    ...(bot.state === ExchangeOrderStatus.submitted ? [stopOperation(desk, () => stopRecurringBuy(bot, desk))] : []),
    ...noteOperation(bot, desk),
    aboutOperation(bot, desk),
  ],
  facts: recurringFacts,
};

export default view;
