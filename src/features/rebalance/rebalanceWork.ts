import type { Translate } from '@/core/i18n/translate';
import type { BotWork } from '@/features/bots';
import { ExchangeOrderStatus, OrderInnerStatus } from '@/lib/trade/wireOrderStates';
import type { Rebalance } from './rebalanceBot';

const { prepare, lockCurrency, assetsAllocation, init, openPosition } = OrderInnerStatus;

/** How far a new bot is. */
const OPENING = new Map<unknown, number>([
  [prepare, 0.25],
  [lockCurrency, 0.25],
  [assetsAllocation, 0.5],
  [init, 0.75],
  [openPosition, 0.75],
]);

/** What covers the card of a bot while it is opened or closed. */
export function rebalanceWork({ state, innerStatus }: Rebalance, $st: Translate): BotWork | undefined {
  if (state === ExchangeOrderStatus.canceling) return { title: $st('trade_canceling_loading_title') };
  const progress = OPENING.get(innerStatus);
  if (state !== ExchangeOrderStatus.submitted || progress === undefined) return undefined;
  return { title: $st('grid_trade_create_loading_title'), progress };
}
