import { type BotView, showCancelAlertDialog, stoppingWork, usualOperations } from '@/features/bots';
import { AipCardBody } from './card/AipCardBody';
import { recurringFacts } from './recurringFacts';

const view: BotView<'aip'> = {
  CardBody: AipCardBody,
  workOf: stoppingWork,
  stop: showCancelAlertDialog,
  more: (bot, desk) => usualOperations(bot, desk, () => showCancelAlertDialog(bot, desk)),
  facts: recurringFacts,
};

export default view;
