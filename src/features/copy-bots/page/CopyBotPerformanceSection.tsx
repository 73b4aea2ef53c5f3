import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { amountText } from '@/lib/common/figures';
import { now } from '@/lib/common/serverTime';
import { useAnswer } from '@/lib/common/streamHooks';
import { copyTradeReads } from '@/lib/trade/api/copyTradeReads';
import type { WireCopyBot } from '@/lib/trade/wireCopyTrade';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { Text } from '@/ui/text/Text';
import { headlineOf } from '../headline';
import { Maker } from '../parts/Maker';
import { copyIds } from '../testIds';
import { CopyBotLineChart } from './CopyBotLineChart';
import { Section } from './Section';
import { StatisticPeriodFilter } from './StatisticPeriodFilter';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    value: { marginTop: 14, fontSize: 30, lineHeight: 38, fontWeight: '700' },
    small: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    copies: { marginTop: 6, marginBottom: 10, flexDirection: 'row', justifyContent: 'space-between' },
  });

/** What a bot has earned, over which time, and how many trust it. */
export function CopyBotPerformanceSection({ bot }: { bot: WireCopyBot }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const colorOf = useGainColor();
  const [period, setPeriod] = useState(0);
  const { data: overView } = useAnswer(bot.qv_order_id, () => copyTradeReads.queryBotStatisticOverview(bot));
  const { title, value } = headlineOf({ ...bot, overView }, $st, now());
  return (
    <Section>
      <TouchableOpacity
        accessibilityRole="link"
        onPress={() => navigate(MainRouterName.KolPage, { kolUserId: bot.user_id })}
      >
        <Maker isLink bot={bot} />
      </TouchableOpacity>
      <Text testID={copyIds.headline} style={[styles.value, { color: colorOf(value) }]}>
        {value}
      </Text>
      <Text style={styles.small}>{title}</Text>
      <View style={styles.copies}>
        <Text testID={copyIds.copies} style={styles.small}>
          {$st('copy_count', { count: bot.invest_num })}
        </Text>
        {bot.invest_num > 0 && (
          <Text style={styles.small}>{amountText(bot.invest_num_amount, bot.investment_token)}</Text>
        )}
      </View>
      <CopyBotLineChart bot={bot} period={period} />
      <StatisticPeriodFilter overview={overView} selected={period} onSelect={setPeriod} />
    </Section>
  );
}
