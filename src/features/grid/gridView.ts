/*
 * Gathers what the bot screens need for pair grids: card, detail screen, progress, stopping, menu,
 * settings and picture. The detail screen is behind a dynamic import, so its code isn't loaded
 * together with this view.
 */
import type { BotView } from '@/features/bots';
import { RetryOrderUtils } from '@/lib/bot-trading/RetryOrderUtils';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { lazyScreenWith } from '@/ui/lazyScreen';
import { GridOrderCardBody } from './card/GridOrderCardBody';
import { GridV4CopyOrderInfoCard } from './card/GridV4CopyOrderInfoCard';
import { gridMore } from './gridMore';
import { gridParameters } from './gridParameters';
import { gridWork } from './gridWork';
import type { PairGridType } from './pairGrid';
import { stopGrid } from './stopGrid';
import { useGridPicture } from './useGridPicture';

const view: BotView<PairGridType> = {
  CardBody: GridOrderCardBody,
  CopyBody: GridV4CopyOrderInfoCard,
  Detail: lazyScreenWith()(() => import('./detail/GridProDetail')),
  workOf: gridWork,
  stop: stopGrid,
  more: gridMore,
  facts: gridParameters,
  usePicture: useGridPicture,
  recovery(bot) {
    // The type is checked first because `exchangeGridOrder` belongs to that type. Otherwise the
    // result is a function, so the check for a restore begins only when it is called.
    if (bot.orderType !== ExchangeOrderType.grid || !bot.exchangeGridOrder.canRetry) return undefined;
    return ({ api, $st }) => RetryOrderUtils.checkGridOrderRestore(bot, api, $st);
  },
};

export default view;
