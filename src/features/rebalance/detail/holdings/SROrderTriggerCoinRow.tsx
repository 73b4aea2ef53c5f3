/*
 * Draws one row with a coin's icon, its name and its trigger price in the quote coin, and adds a
 * note to the name of a coin whose trigger time is set.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { priceWithCoin } from '@/lib/common/figures';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { Text } from '@/ui/text/Text';
import type { Rebalance } from '../../rebalanceBot';
import { rebalanceDetailIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { minHeight: 48, flexDirection: 'row', alignItems: 'center', gap: 8 },
    name: { flex: 1, fontSize: 13, lineHeight: 18, color: theme.accent },
    price: { fontSize: 13, lineHeight: 18, fontWeight: '700', color: theme.accent },
  });

interface Props {
  /**
   * Taken from the bot's own list of coins, so the row follows changes to that type.
   */
  item: Rebalance['exchangeSROrder']['coins'][number];
  quote: string;
}

/** Row of a coin with the trigger price that the bot waits for, or waited for. */
export function SROrderTriggerCoinRow({ item, quote }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { base, baseDisplay, isLeverage, condition, triggerTime } = item;
  // A trigger time that is missing or 0 adds nothing. The space belongs to the addition, so a name
  // without the note doesn't end in a blank.
  const began = triggerTime ? ` (${$st('sr_trigger_by_this_coin')})` : '';
  return (
    <View testID={rebalanceDetailIds.trigger(base)} style={styles.row}>
      <IconCoinMarket target={base} size={20} isLeverage={isLeverage} />
      <Text style={styles.name}>{baseDisplay + began}</Text>
      <Text style={styles.price}>{priceWithCoin(condition, quote, { exact: true })}</Text>
    </View>
  );
}
