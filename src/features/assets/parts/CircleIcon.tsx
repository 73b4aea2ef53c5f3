import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { existingBotsOf } from '@/features/bots';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { Icon, type IconName } from '@/ui/icons/Icon';

/** As large as the icons of coins beside it. */
export const ICON_SIZE = 28;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    circle: {
      width: ICON_SIZE,
      height: ICON_SIZE,
      borderRadius: ICON_SIZE / 2,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: theme.primarySub,
    },
  });

export function CircleIcon({ name }: { name: IconName }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  return (
    <View style={styles.circle}>
      <Icon name={name} size={16} color={theme.primary} />
    </View>
  );
}

/** That of a bot's coin, or of its type for baskets of coins. */
export function BotIcon({ type, coin }: { type: string; coin: string | undefined }) {
  const icon = existingBotsOf(type)?.icon;
  return icon || !coin ? <CircleIcon name={icon ?? 'bot'} /> : <IconCoinMarket target={coin} size={ICON_SIZE} />;
}
