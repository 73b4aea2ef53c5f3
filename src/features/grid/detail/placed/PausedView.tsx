/*
 * Tells that the grid is paused and, if it is the user's own, offers a button to resume it. The
 * button hands the bot and the desk to askToResume, which does the rest; nothing is kept in state
 * here.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { useDesk, useFromCopyTrade } from '@/features/bots';
import type { OrderOf } from '@/lib/trade/orderModel/ExchangeOrder';
import { PButton } from '@/ui/buttons/PButton';
import { Text } from '@/ui/text/Text';
import { askToResume } from '../../operations/askToResume';
import { gridDetailIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    state: { marginTop: 100, paddingHorizontal: 32, alignItems: 'center', gap: 20 },
    text: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: theme.accentSub },
  });

/** Stands in place of the orders of a paused grid. */
export function PausedView({ bot }: { bot: OrderOf<'gridV3'> }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const desk = useDesk();
  // A grid from copy trading shows the text without the button.
  const isOwn = !useFromCopyTrade();
  // Carries the same test id as GridStateView, as both stand in the same place of the page.
  return (
    <View testID={gridDetailIds.state} style={styles.state}>
      <Text style={styles.text}>{$st('grid_v3_detail_pause_des')}</Text>
      {isOwn && (
        <PButton
          type="primary"
          testID={gridDetailIds.resume}
          text={$st('gird_v3_restart_title')}
          onPress={() => askToResume(bot, desk)}
        />
      )}
    </View>
  );
}
