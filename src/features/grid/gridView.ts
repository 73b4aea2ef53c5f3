import type { BotView } from '@/features/bots';
import { GridOrderCardBody } from './card/GridOrderCardBody';
import { gridMore } from './gridMore';
import { gridParameters } from './gridParameters';
import { gridWork } from './gridWork';
import type { PairGridType } from './pairGrid';
import { stopGrid } from './stopGrid';

const view: BotView<PairGridType> = {
  CardBody: GridOrderCardBody,
  workOf: gridWork,
  stop: stopGrid,
  more: gridMore,
  facts: gridParameters,
};

export default view;
