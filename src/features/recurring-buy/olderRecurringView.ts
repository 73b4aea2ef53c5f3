/*
 * Gathers what the bots feature needs to show and operate a bot of the older kind, and exports it
 * as default for the load function in kind.ts.
 */
import { type BotView, showCancelAlertDialog, stoppingWork } from '@/features/bots';
import { checkDCAOrderRestore } from '@/lib/bot-trading/recurringBuy/checkDCAOrderRestore';
import { lazyScreenWith } from '@/ui/lazyScreen';
import { AipCardBody } from './card/AipCardBody';
import { olderMore } from './operations/olderMore';
import { recurringFacts } from './recurringFacts';
import { recurringPicture } from './recurringPicture';

const view: BotView<'aip'> = {
  CardBody: AipCardBody,
  Detail: lazyScreenWith('recurringBuyDetail')(() => import('./detail/AIPOrderDetail')),
  workOf: stoppingWork,
  stop: showCancelAlertDialog,
  more: olderMore,
  facts: recurringFacts,
  usePicture: recurringPicture,
  // Undefined means that there is nothing to recover. Otherwise the caller gets a function, and
  // the check runs when that is called with the API and the translator.
  recovery(bot) {
    if (!bot.exchangeAIPOrder.canRetry) return undefined;
    return ({ api, $st }) => checkDCAOrderRestore(bot, api, $st);
  },
};

export default view;
