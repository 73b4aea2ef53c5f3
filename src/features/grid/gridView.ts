import type { BotView } from '@/features/bots';
import { GridOrderCardBody } from './card/GridOrderCardBody';
import { gridWork } from './gridWork';
import { operationsOf } from './operationsOf';
import type { PairGridType } from './pairGrid';
import { stopGrid } from './stopGrid';

const view: BotView<PairGridType> = {
  CardBody: GridOrderCardBody,
  workOf: gridWork,
  stop: stopGrid,
  more: operationsOf,
};

export default view;
