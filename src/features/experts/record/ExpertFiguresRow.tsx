/*
 * Turns an expert's record into a row of three figures: total return, annualized return and share
 * of bots with a profit. Figures takes a record that is already known and works the numbers out
 * through expertFigures, so ExpertGameView can draw it above its chart. ExpertFiguresRow loads the
 * record by user id first and draws Figures only when the expert has at least one bot; otherwise a
 * line of text takes its place.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { percentText } from '@/lib/common/figures';
import { now } from '@/lib/common/serverTime';
import type { WireExpertRecord } from '@/lib/trade/wireExperts';
import { Loaded } from '@/ui/loading/Loaded';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { Text } from '@/ui/text/Text';
import { expertIds } from '../testIds';
import { expertFigures } from './expertRecord';
import { useExpertGameData } from './useExpertRecord';

/**
 * Equals one figure's height: 16 for the title line, 2 for the margin and 24 for the value line.
 * Change it together with those styles.
 */
const HEIGHT = 42;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    figures: { flexDirection: 'row', gap: 12 },
    figure: { flex: 1 },
    title: { fontSize: 12, lineHeight: 16, color: theme.accentSub },
    value: { marginTop: 2, fontSize: 17, lineHeight: 24, fontWeight: '700', color: theme.accent },
  });

/** Three figures that sum up an expert's bots. */
export function Figures({ record }: { record: WireExpertRecord }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const colorOf = useGainColor();
  // The annualized return depends on the time since the first bot started, so it is worked out
  // anew with the current server time on each render.
  const { gainTradingBotPercent, totalProfitPercent, annualizedReturns } = expertFigures(record, now());
  // Kept apart because the colour below is chosen from this signed text, not from the raw number.
  // An investment of 1000 with a profit of 100 gives 10 percent here.
  const profit = percentText(totalProfitPercent, { sign: true });
  // Each name serves as React key and as part of the test id, so it must stay unique. Only the
  // return has a colour; the other two leave it undefined and keep the accent colour of the value
  // style.
  const figures = [
    { name: 'return', title: $st('header_profit_rate'), value: profit, color: colorOf(profit) },
    { name: 'yearly', title: $st('header_annualized_profit_rate'), value: annualizedReturns },
    { name: 'winRate', title: $st('header_win_rate'), value: percentText(gainTradingBotPercent) },
  ];
  return (
    <View style={styles.figures}>
      {figures.map(({ name, title, value, color }) => (
        <View key={name} style={styles.figure}>
          <Text style={styles.title}>{title}</Text>
          <Text testID={expertIds.figure(name)} style={[styles.value, color !== undefined && { color }]}>
            {value}
          </Text>
        </View>
      ))}
    </View>
  );
}

/** Three figures that sum up an expert's bots, for a list of experts. They load by themselves. */
export function ExpertFiguresRow({ userId }: { userId: string }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <Loaded of={useExpertGameData(userId, true)} height={HEIGHT}>
      {(record) =>
        record.total_trading_bot > 0 ? (
          <Figures record={record} />
        ) : (
          <Text style={styles.title}>{$st('expert_no_bots')}</Text>
        )
      }
    </Loaded>
  );
}
