import { StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { canChange, hasLoan } from '../../pairGrid';
import { useOrderDetailEnv } from '../orderDetailEnv';
import { gridDetailIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: {
      minHeight: 52,
      marginTop: 12,
      marginHorizontal: 12,
      paddingHorizontal: 16,
      flexDirection: 'row',
      alignItems: 'center',
      borderRadius: 16,
      backgroundColor: theme.card,
    },
    text: { flex: 1, fontSize: 14, lineHeight: 20, color: theme.accent },
  });

/** The ways to what else has happened to a grid's coins. */
export function RecordLinks() {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const { bot } = useOrderDetailEnv();
  const { id: orderId, orderType, base, baseDisplay, quote } = bot;
  const row = (testID: string, title: string, open: () => void) => (
    <TouchableOpacity testID={testID} accessibilityRole="link" style={styles.row} onPress={open}>
      <Text style={styles.text}>{title}</Text>
      <Icon name="chevronRight" size={16} color={theme.secondary} />
    </TouchableOpacity>
  );
  return (
    <>
      {canChange(bot) &&
        row(gridDetailIds.changes, $st('grid_position_change_record'), () =>
          navigate('GridPositionChangeRecordPage', { orderId, orderType, base, baseDisplay, quote }),
        )}
      {hasLoan(bot) &&
        row(gridDetailIds.interest, $st('interest_page_title'), () => navigate('gridLoanInterestPage', { orderId }))}
    </>
  );
}
