import type { Translate } from '@/core/i18n/translate';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { ExchangeOrderStatus } from '@/lib/trade/wireOrderStates';
import type { BotWork } from '../BotKind';

/** Overlay on the card of a bot that its owner has stopped, until the bot has ended. */
export const stoppingWork = ({ state }: BotOrder, $st: Translate): BotWork | undefined =>
  state === ExchangeOrderStatus.canceling ? { title: $st('trade_canceling_loading_title') } : undefined;
