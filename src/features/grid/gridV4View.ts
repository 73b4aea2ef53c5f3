/*
 * Binds the `gridV4` type to its own card body and to the same work, stop and menu functions that
 * `gridView` uses.
 */
import type { BotView } from '@/features/bots';
import type { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { GridV4OrderCardBody } from './card/GridV4OrderCardBody';
import { gridMore } from './gridMore';
import { gridWork } from './gridWork';
import { stopGrid } from './stopGrid';

const view: BotView<typeof ExchangeOrderType.gridV4> = {
  CardBody: GridV4OrderCardBody,
  workOf: gridWork,
  stop: stopGrid,
  more: gridMore,
};

export default view;
