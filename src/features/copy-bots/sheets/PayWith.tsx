/*
 * Draws the coins as a wrapping row of chips that acts as a radio group. It keeps no state: a
 * press reports the coin, and the mark moves only once the parent passes a new choice.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { Text } from '@/ui/text/Text';
import { copyIds } from '../testIds';

/**
 * The radius of 17 is half the height of 34, which rounds the ends fully. The chosen style changes
 * just colours, so the row doesn't shift when the choice moves.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    title: { marginBottom: 8, fontSize: 13, lineHeight: 18, color: theme.accentSub },
    coins: { marginBottom: 16, flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
    coin: {
      height: 34,
      paddingHorizontal: 10,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 6,
      borderRadius: 17,
      borderWidth: 1,
      borderColor: theme.divider,
    },
    chosen: { borderColor: theme.primary, backgroundColor: theme.primarySub },
    text: { fontSize: 14, fontWeight: '500', color: theme.accent },
  });

interface Props {
  /**
   * Shown in the given order. Each coin is also its chip's key, so none may appear twice.
   */
  coins: readonly string[];
  /**
   * Compared exactly; if it isn't among the coins, no chip is marked.
   */
  chosen: string;
  /**
   * Also called when the chosen coin is pressed again.
   */
  onChoose: (coin: string) => void;
}

/** Lets the user choose the coin that pays for a copy. */
export function PayWith({ coins, chosen, onChoose }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <View>
      <Text style={styles.title}>{$st('copy_pay_with')}</Text>
      <View role="radiogroup" accessibilityLabel={$st('copy_pay_with')} style={styles.coins}>
        {coins.map((coin) => (
          <TouchableOpacity
            key={coin}
            accessibilityRole="radio"
            aria-checked={coin === chosen}
            testID={copyIds.payWith(coin)}
            style={[styles.coin, coin === chosen && styles.chosen]}
            onPress={() => onChoose(coin)}
          >
            <IconCoinMarket target={coin} size={18} />
            <Text style={styles.text}>{coin}</Text>
          </TouchableOpacity>
        ))}
      </View>
    </View>
  );
}
