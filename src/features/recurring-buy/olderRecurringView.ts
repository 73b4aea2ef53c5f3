import { type BotView, showCancelAlertDialog, stoppingWork, usualOperations } from '@/features/bots';
import { checkDCAOrderRestore } from '@/lib/bot-trading/recurringBuy/checkDCAOrderRestore';
import { AipCardBody } from './card/AipCardBody';
import { recurringFacts } from './recurringFacts';

const view: BotView<'aip'> = {
  CardBody: AipCardBody,
  workOf: stoppingWork,
  stop: showCancelAlertDialog,
  more: (bot, desk) => usualOperations(bot, desk, () => showCancelAlertDialog(bot, desk)),
  facts: recurringFacts,
  recovery(bot) {
    if (!bot.exchangeAIPOrder.canRetry) return undefined;
    return ({ api, $st }) => checkDCAOrderRestore(bot, api, $st);
  },
};

export default view;
