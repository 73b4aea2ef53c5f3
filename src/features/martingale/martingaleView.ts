import type { BotView } from '@/features/bots';
import { MartingaleCardBody } from './card/MartingaleCardBody';
import { martingaleFacts } from './detail/params/parameters';
import { martingaleMore, stopMartingale } from './martingaleMore';
import { martingaleWork } from './martingaleWork';

const view: BotView<'martingale'> = {
  CardBody: MartingaleCardBody,
  workOf: martingaleWork,
  stop: stopMartingale,
  more: martingaleMore,
  facts: martingaleFacts,
};

export default view;
