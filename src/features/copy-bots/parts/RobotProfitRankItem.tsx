/*
 * Shows one bot of the ranking as a row that can be pressed, with its place, coin, names and
 * return, and the time in which it earned that return. The return is turned into text once, and
 * that text also picks the colour. A press reports the pair to the parent, then hands the bot to
 * `openCopyBot`. The row is memoised, so a parent that passes a new `onOpen` on each render makes
 * it render again.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { now } from '@/lib/common/serverTime';
import type { RobotProfitFilterTimeType, WireRankedBot } from '@/lib/trade/wireCopyTrade';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { Text } from '@/ui/text/Text';
import { daysOf, nameOf, returnText } from '../headline';
import { openCopyBot } from '../openCopyBot';
import { copyIds } from '../testIds';
import { Place } from './Place';
import { periodText } from './periods';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: {
      marginHorizontal: 14,
      marginBottom: 8,
      padding: 14,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      borderRadius: 16,
      borderWidth: 1,
      borderColor: theme.divider,
      backgroundColor: theme.card,
    },
    texts: { flex: 1, minWidth: 0 },
    name: { fontSize: 15, lineHeight: 21, fontWeight: '700', color: theme.accent },
    small: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    right: { alignItems: 'flex-end' },
    value: { fontSize: 18, lineHeight: 24, fontWeight: '700' },
  });

interface Props {
  item: WireRankedBot;
  /** Place in the list, from 0. */
  index: number;
  /**
   * Changes just the text below the return. The return itself is shown as it came in `item.rota`.
   */
  period: RobotProfitFilterTimeType;
  /** Called with the pair of the bot that the user opens. */
  onOpen?: (symbol: string) => void;
}

/** Row of the ranking: a bot, and what it earned in the period. */
export const RobotProfitRankItem = memo(function RobotProfitRankItem({ item, index, period, onOpen }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const colorOf = useGainColor();
  const value = returnText(item.rota);
  // Taken at each render. With 3 days in the 7 day ranking, 3 < 7 makes `periodText` name 3 days;
  // from 7 days on it names the period.
  const days = daysOf(item, now());
  // A bot without `params` still gets a row: both names are empty, the pair reads "/", and
  // `onOpen` is called with that too.
  const { base = '', quote = '' } = item.params ?? {};
  return (
    <TouchableOpacity
      testID={copyIds.rank(item.qv_order_id)}
      style={styles.row}
      onPress={() => {
        onOpen?.(`${base}/${quote}`);
        openCopyBot(item, 'ranking');
      }}
    >
      <Place index={index} />
      <IconCoinMarket target={base} size={32} />
      <View style={styles.texts}>
        <Text style={styles.name} numberOfLines={1}>
          {item.bot_name}
        </Text>
        <Text style={styles.small} numberOfLines={1}>
          {`${base}/${quote} · ${nameOf(item, $st)}`}
        </Text>
      </View>
      <View style={styles.right}>
        <Text style={[styles.value, { color: colorOf(value) }]}>{value}</Text>
        <Text style={styles.small}>{periodText(period, days, $st)}</Text>
      </View>
    </TouchableOpacity>
  );
});
