/*
 * A clock button that opens the history page and passes on the screen it was given, so that the
 * route knows which kind of order was asked for.
 */
import { StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import type { BuySellScreenName } from '../routes';
import { buySellIds } from '../testIds';

/**
 * The padding on the right is part of the button: the icon ends 16 from its edge, yet a tap on
 * that strip still counts.
 */
const styles = StyleSheet.create({
  button: { height: 44, width: 60, paddingRight: 16, alignItems: 'flex-end', justifyContent: 'center' },
});

/** Opens the history of purchases, sales or conversions. */
export function HistoryButton({ screen }: { screen: BuySellScreenName }) {
  const theme = useTheme();
  const $st = useStr();
  return (
    <TouchableOpacity
      testID={buySellIds.history}
      accessibilityLabel={$st('buy_sell_history')}
      style={styles.button}
      onPress={() => navigate(MainRouterName.ConvertHistory, { screen })}
    >
      <Icon name="clock" size={20} color={theme.accent} />
    </TouchableOpacity>
  );
}
