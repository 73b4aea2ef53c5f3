/*
 * Fills a bottom sheet with one line for each coin that has a trigger price: its name, the
 * direction and the exact price in the quote coin. The caller passes coins that are already
 * filtered, and the view shows them in the order given. The confirm button dismisses the sheets
 * and changes nothing in the bot.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { priceWithCoin } from '@/lib/common/figures';
import { SheetContentWrap } from '@/ui/sheets/SheetContentWrap';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import { rebalanceIds } from '../testIds';
import type { triggerCoinsOf } from './triggers';

/**
 * The one direction value that reads as down; any other value, a missing one included, reads as
 * up.
 */
const FALLS = -1;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    text: { marginBottom: 8, fontSize: 14, lineHeight: 20, color: theme.accentSub },
    coin: { marginTop: 8, fontSize: 14, lineHeight: 20, fontWeight: '500', color: theme.accent },
  });

interface Props {
  quote: string;
  /**
   * The type is taken from the function that filters the coins, so the two cannot drift apart.
   * That filter drops coins with an empty or zero condition.
   */
  triggerCoins: ReturnType<typeof triggerCoinsOf>;
}

/** Lists the prices that a bot waits for, and whether each has to rise or fall there. */
export function SROrderTriggerView({ quote, triggerCoins }: Props) {
  const styles = useStyle(createStyles);
  const sheet = useAppSheet();
  const $st = useStr();
  return (
    <SheetContentWrap
      title={$st('order_trigger_price')}
      content={
        <View testID={rebalanceIds.triggers}>
          <Text style={styles.text}>{$st('sr_order_trigger_title', { count: triggerCoins.length })}</Text>
          {triggerCoins.map(({ orderId, baseDisplay, condition, conditionDirection }) => (
            <Text key={orderId} style={styles.coin}>
              {baseDisplay} {$st(conditionDirection === FALLS ? 'trade_direction_down' : 'trade_direction_up')}{' '}
              {priceWithCoin(condition, quote, { exact: true })}
            </Text>
          ))}
        </View>
      }
      confirmButton={$st('trade_got_it')}
      onConfirm={sheet.dismissAll}
    />
  );
}
