/*
 * Lists the bot's rule, take-profit and stop-loss with their current values. A tap on the rule
 * opens the page for editing the portfolio, while the other two open a sheet for their one
 * setting. What a tap may do is decided in one place for all three rows, from whose bot it is and
 * from its state.
 */
import { ScrollView } from 'react-native';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { BotSettingRow, useDesk, useFromCopyTrade } from '@/features/bots';
import { ExchangeOrderStatus } from '@/lib/trade/wireOrderStates';
import { toast } from '@/ui/overlays/toast';
import { shareText } from '../../coins/portfolioChanges';
import { openStopSheet } from '../../edit/openStopSheet';
import { useRebalanceDetail } from '../rebalanceDetail';
import { rebalanceDetailIds } from '../testIds';

const PAGE = { paddingVertical: 12, gap: 12 };

/**
 * A limit that isn't set stays undefined, so its row gets no value. A fraction of 0 is still
 * written as a text.
 */
const percentText = (fraction: number | undefined) => (fraction === undefined ? undefined : shareText(fraction));

/** Tab with the bot's rule, take-profit and stop-loss. */
export function SROrderParamsTab() {
  const desk = useDesk();
  const { $st } = desk;
  const { bot, rule } = useRebalanceDetail();
  const { stopProfitPercent, stopLossPercent } = bot.exchangeSROrder;
  const isOfOthers = useFromCopyTrade();
  // Gives the handler for a row. A bot of someone else gets none, a submitted bot gets the change
  // itself, and in other states a tap explains why nothing can be set. Ownership is checked first,
  // so a copied bot never shows that message.
  const whileOpen = (change: () => void) => {
    if (isOfOthers) return undefined;
    if (bot.state === ExchangeOrderStatus.submitted) return change;
    return () => toast($st('bot_order_detail_param_set_unavailable'));
  };
  return (
    <ScrollView testID={rebalanceDetailIds.parameters} contentContainerStyle={PAGE}>
      <BotSettingRow
        testID={rebalanceDetailIds.parameter('rule')}
        title={$st('sr_rules_modify_title')}
        value={rule.name}
        onPress={whileOpen(() => navigate(MainRouterName.SRCoinAndPortfolioEditPage, { order: bot }))}
      />
      <BotSettingRow
        testID={rebalanceDetailIds.parameter('takeProfit')}
        title={$st('martingale_take_profit_percentage')}
        value={percentText(stopProfitPercent)}
        onPress={whileOpen(() => openStopSheet(bot, 'takeProfitPercentage', desk))}
      />
      <BotSettingRow
        testID={rebalanceDetailIds.parameter('stopLoss')}
        title={$st('martingale_stop_loss_percentage')}
        value={percentText(stopLossPercent)}
        onPress={whileOpen(() => openStopSheet(bot, 'stopLossPercentage', desk))}
      />
    </ScrollView>
  );
}
