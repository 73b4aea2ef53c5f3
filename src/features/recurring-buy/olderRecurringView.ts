import { type BotView, showCancelAlertDialog, stoppingWork } from '@/features/bots';
import { AipCardBody } from './card/AipCardBody';
import { recurringFacts } from './recurringFacts';

const view: BotView<'aip'> = {
  CardBody: AipCardBody,
  workOf: stoppingWork,
  stop: showCancelAlertDialog,
  facts: recurringFacts,
};

export default view;
