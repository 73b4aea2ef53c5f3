import { ScrollView } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { BotSettingRow } from '@/features/bots';
import { shareText } from '../../coins/portfolioChanges';
import { useRebalanceDetail } from '../rebalanceDetail';
import { rebalanceDetailIds } from '../testIds';

const PAGE = { paddingVertical: 12, gap: 12 };

const percentText = (fraction: number | undefined) => (fraction === undefined ? undefined : shareText(fraction));

/** The bot's rule and its stops. */
export function SROrderParamsTab() {
  const $st = useStr();
  const { bot, rule } = useRebalanceDetail();
  const { stopProfitPercent, stopLossPercent } = bot.exchangeSROrder;
  return (
    <ScrollView testID={rebalanceDetailIds.parameters} contentContainerStyle={PAGE}>
      <BotSettingRow
        testID={rebalanceDetailIds.parameter('rule')}
        title={$st('sr_rules_modify_title')}
        value={rule.name}
      />
      <BotSettingRow
        testID={rebalanceDetailIds.parameter('takeProfit')}
        title={$st('martingale_take_profit_percentage')}
        value={percentText(stopProfitPercent)}
      />
      <BotSettingRow
        testID={rebalanceDetailIds.parameter('stopLoss')}
        title={$st('martingale_stop_loss_percentage')}
        value={percentText(stopLossPercent)}
      />
    </ScrollView>
  );
}
