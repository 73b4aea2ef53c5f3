/*
 * Draws a round icon for a bot, either a symbol on a tinted circle or the image of its coin, both
 * of the same size.
 */
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { existingBotsOf } from '@/features/bots';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { Icon } from '@/ui/icons/Icon';

const SIZE = 28;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    circle: {
      width: SIZE,
      height: SIZE,
      borderRadius: SIZE / 2,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: theme.primarySub,
    },
  });

/** That of a bot's coin, or of its type for baskets of coins. */
export function BotIcon({ type, coin }: { type: string; coin: string | undefined }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  // The type's own icon wins even if a coin is given. Without one, a coin leaves this undefined
  // and its image is drawn; with neither, the symbol is `bot`.
  const icon = existingBotsOf(type)?.icon ?? (coin ? undefined : 'bot');
  if (!icon) return <IconCoinMarket target={coin ?? ''} size={SIZE} />;
  return (
    <View style={styles.circle}>
      <Icon name={icon} size={16} color={theme.primary} />
    </View>
  );
}
