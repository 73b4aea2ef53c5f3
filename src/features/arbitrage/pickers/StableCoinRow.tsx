/*
 * Draws one stable coin as a radio button with its icon, name, optional balance and check mark. It
 * keeps no state and decides nothing: the pages that list the coins say which one is chosen and
 * what a press does.
 */
import { StyleSheet } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import type { ArbitrageCoin } from '@/lib/bot-trading/arbitrage/coinMargined';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { arbitrageIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { height: 60, flexDirection: 'row', alignItems: 'center', gap: 10 },
    faint: { opacity: 0.3 },
    name: { flex: 1, fontSize: 15, fontWeight: '700', color: theme.accent },
    amount: { fontSize: 14, color: theme.accentSub },
  });

interface Props {
  coin: ArbitrageCoin;
  isChosen: boolean;
  /** The user's balance of the coin, if it matters for the choice. */
  available?: string;
  /**
   * Changes only the opacity. The row still takes presses, so a caller that wants to refuse the
   * coin has to do it in `onPress`.
   */
  isFaint?: boolean;
  onPress: () => void;
}

export function StableCoinRow({ coin, isChosen, available, isFaint, onPress }: Props) {
  const styles = useStyle(createStyles);
  const { spotCoin, displayName } = coin;
  // Only an `available` of undefined leaves the amount out; any other text is shown as it is. The
  // test id is built from `spotCoin`, while the user reads `displayName`.
  return (
    <TouchableOpacity
      testID={arbitrageIds.stableCoin(spotCoin)}
      accessibilityRole="radio"
      aria-checked={isChosen}
      style={[styles.row, isFaint && styles.faint]}
      onPress={onPress}
    >
      <IconCoinMarket target={spotCoin} size={24} />
      <Text style={styles.name}>{displayName}</Text>
      {available !== undefined && <Text style={styles.amount}>{available}</Text>}
      <Icon name={isChosen ? 'ic_check_circle2' : 'ic_uncheck'} size={20} />
    </TouchableOpacity>
  );
}
