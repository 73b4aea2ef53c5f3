import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { LiquidationTip } from '@/features/bots';
import { getInnerOrder } from '@/lib/trade/orderModel/innerOrder';
import { ExchangeOrderStatus } from '@/lib/trade/wireOrderStates';
import type { MarginGrid } from '../pairGrid';
import { gridCardIds } from '../testIds';

/** The owner of a grid is warned when the price is nearer than this fraction of the liquidation price. */
const NEAR = 0.15;

/** Warns before the coins of a grid no longer cover what the grid owes. A press opens the page for its margin. */
export function DebtTip({ bot, visible }: { bot: MarginGrid; visible: boolean }) {
  const $st = useStr();
  const { liquidatedPrice, liquidatedDirection } = getInnerOrder(bot);
  if (!liquidatedDirection) return null;
  const isSubmitted = bot.state === ExchangeOrderStatus.submitted;
  return (
    <LiquidationTip
      testID={gridCardIds.debtTip}
      {...{ bot, visible, liquidatedPrice }}
      near={NEAR}
      textOf={(value) => $st('leverage_grid_tip', { value })}
      onPress={isSubmitted ? () => navigate('MarginSetting', { orderId: bot.id, orderInfo: bot }) : undefined}
    />
  );
}
