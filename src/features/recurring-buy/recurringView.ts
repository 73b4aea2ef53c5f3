/*
 * Ties the cards, actions, facts and picture of `enhanced_aip` bots together in one default
 * export. The detail screen comes through a dynamic import, the cards through plain ones.
 */
import { type BotView, stoppingWork } from '@/features/bots';
import { lazyScreenWith } from '@/ui/lazyScreen';
import { EnhancedAipCardBody } from './card/EnhancedAipCardBody';
import { EnhancedAipMineOrderCard } from './card/EnhancedAipMineOrderCard';
import { recurringMore } from './operations/recurringMore';
import { stopRecurringBuy } from './operations/stopRecurringBuy';
import { recurringFacts } from './recurringFacts';
import { recurringPicture } from './recurringPicture';

/**
 * `recurringPicture` calls no hooks itself, although it fills a slot that is named like one.
 */
const view: BotView<'enhanced_aip'> = {
  CardBody: EnhancedAipCardBody,
  CopyBody: EnhancedAipMineOrderCard,
  Detail: lazyScreenWith('botCopies', 'recurringBuyDetail')(() => import('./detail/EnhancedAipOrderDetail')),
  workOf: stoppingWork,
  stop: stopRecurringBuy,
  more: recurringMore,
  facts: recurringFacts,
  usePicture: recurringPicture,
};

export default view;
