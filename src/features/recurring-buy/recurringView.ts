import { type BotView, stoppingWork, usualOperations } from '@/features/bots';
import { EnhancedAipCardBody } from './card/EnhancedAipCardBody';
import { stopRecurringBuy } from './operations/stopRecurringBuy';
import { recurringFacts } from './recurringFacts';

const view: BotView<'enhanced_aip'> = {
  CardBody: EnhancedAipCardBody,
  workOf: stoppingWork,
  stop: stopRecurringBuy,
  more: (bot, desk) => usualOperations(bot, desk, () => stopRecurringBuy(bot, desk)),
  facts: recurringFacts,
};

export default view;
