import { type BotView, stoppingWork } from '@/features/bots';
import { EnhancedAipCardBody } from './card/EnhancedAipCardBody';
import { recurringMore } from './operations/recurringMore';
import { stopRecurringBuy } from './operations/stopRecurringBuy';
import { recurringFacts } from './recurringFacts';

const view: BotView<'enhanced_aip'> = {
  CardBody: EnhancedAipCardBody,
  workOf: stoppingWork,
  stop: stopRecurringBuy,
  more: recurringMore,
  facts: recurringFacts,
};

export default view;
