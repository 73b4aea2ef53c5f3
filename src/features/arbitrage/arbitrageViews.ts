import type { Translate } from '@/core/i18n/translate';
import { type BotView, type BotWork, showCancelAlertDialog } from '@/features/bots';
import { ExchangeOrderStatus, OrderInnerStatus } from '@/lib/trade/wireOrderStates';
import type { ArbitrageBot } from './arbitrageBot';
import { ArbitrageCardBody } from './card/ArbitrageCardBody';

const { prepare, lockCurrency, openPosition } = OrderInnerStatus;
const OPENING: readonly (OrderInnerStatus | undefined)[] = [prepare, lockCurrency, openPosition];

function workOf({ state, innerStatus }: ArbitrageBot, $st: Translate): BotWork | undefined {
  if (state === ExchangeOrderStatus.canceling) return { title: $st('trade_canceling_loading_title') };
  if (state !== ExchangeOrderStatus.submitted || !OPENING.includes(innerStatus)) return undefined;
  return { title: $st('fsa_opening'), text: $st('fsa_opening_text') };
}

const common = { CardBody: ArbitrageCardBody, workOf, stop: showCancelAlertDialog };

export const views: { fsa: BotView<'fsa'>; cm_fsa: BotView<'cm_fsa'> } = { fsa: common, cm_fsa: common };
