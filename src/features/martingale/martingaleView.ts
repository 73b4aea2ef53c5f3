/*
 * Ties the martingale's parts together in the one object that BotView describes, which is the
 * default export. Only the detail page is loaded lazily; the card, actions and other parts come
 * along with this module.
 */
import type { BotView } from '@/features/bots';
import { lazyScreenWith } from '@/ui/lazyScreen';
import { MartingaleCardBody } from './card/MartingaleCardBody';
import { martingaleFacts } from './detail/params/parameters';
import { SharedLadder } from './detail/params/SharedLadder';
import { martingaleMore, stopMartingale } from './martingaleMore';
import { martingalePicture } from './martingalePicture';
import { martingaleWork } from './martingaleWork';

const view: BotView<'martingale'> = {
  CardBody: MartingaleCardBody,
  Detail: lazyScreenWith()(() => import('./detail/MTGDetail')),
  workOf: martingaleWork,
  stop: stopMartingale,
  more: martingaleMore,
  facts: martingaleFacts,
  Plan: SharedLadder,
  usePicture: martingalePicture,
};

export default view;
