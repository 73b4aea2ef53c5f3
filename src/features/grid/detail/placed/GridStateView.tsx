import { StyleSheet, View } from 'react-native';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useLocale, useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { isWaiting } from '@/features/bots';
import { queryOrderErrorMessage } from '@/lib/trade/serverErrors/closeReasons';
import { Icon } from '@/ui/icons/Icon';
import { CardOverlay } from '@/ui/loading/CardOverlay';
import { Text } from '@/ui/text/Text';
import { gridWork } from '../../gridWork';
import { triggerText } from '../../triggerText';
import { useOrderDetailEnv } from '../orderDetailEnv';
import { gridDetailIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    state: {
      height: 260,
      marginTop: 12,
      marginHorizontal: 12,
      alignItems: 'center',
      justifyContent: 'center',
      gap: 8,
      paddingHorizontal: 32,
    },
    title: { marginTop: 8, fontSize: 16, lineHeight: 22, fontWeight: '500', textAlign: 'center', color: theme.accent },
    text: { fontSize: 13, lineHeight: 18, textAlign: 'center', color: theme.accentSub },
  });

/** In place of the orders: what the grid does or waits for, or how it ended. */
export function GridStateView() {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const locale = useLocale();
  const dates = useDateFormatter();
  const { bot } = useOrderDetailEnv();
  const work = gridWork(bot, $st);
  if (work) {
    return (
      <View testID={gridDetailIds.state} style={styles.state}>
        <CardOverlay {...work} />
      </View>
    );
  }
  const waits = isWaiting(bot);
  const text = waits
    ? triggerText(bot, $st, locale)
    : `${$st(queryOrderErrorMessage(bot.orderType, bot.state, bot.msg))} · ${dates.year_minute(bot.closeTimestamp)}`;
  return (
    <View testID={gridDetailIds.state} style={styles.state}>
      <Icon name={waits ? 'clock' : 'bot'} size={36} color={theme.secondary} />
      <Text style={styles.title}>{$st(waits ? 'grid_detail_waits' : 'grid_detail_stop_order')}</Text>
      <Text style={styles.text}>{text}</Text>
    </View>
  );
}
