import { StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { botIds } from '../testIds';

/** Amount of a coin that the user lacks. */
export interface Shortfall {
  coin: string;
  amount: string;
}

/**
 * What a balance lacks for the largest of several needs. Nothing while the balance is enough or unknown; unknown needs
 * don't count.
 */
export function shortfallOf(
  coin: string,
  available: DecimalInput,
  ...needs: readonly DecimalInput[]
): Shortfall | undefined {
  const has = SafeDecimal.known(available);
  const needed = SafeDecimal.max(0, ...needs.flatMap((need) => SafeDecimal.known(need) ?? []));
  return has && needed.gt(has) ? { coin, amount: needed.sub(has).toString() } : undefined;
}

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    link: { minHeight: 36, flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', gap: 2 },
    text: { fontSize: 13, lineHeight: 18, fontWeight: '500', color: theme.primary },
  });

/** Offers the ways to get more of a coin to users who have too little of it. */
export function GetMoreCoins({ coin, amount }: Shortfall) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  return (
    <TouchableOpacity
      testID={botIds.getMore}
      hitSlop={4}
      style={styles.link}
      onPress={() => navigate('TradingBNEHelp', { lackingCount: amount, quote: coin })}
    >
      <Text style={styles.text}>{$st('form_get_more_coins', { coin })}</Text>
      <Icon name="chevronRight" size={16} color={theme.primary} />
    </TouchableOpacity>
  );
}
