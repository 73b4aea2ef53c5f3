/*
 * Draws an account with its icon, its name above its state, and a shield if it is verified. It has
 * no state and handles no press, so that a button or a row of a list can hold it and add its own
 * controls. The text comes from `stateText`, so maintenance takes the place of the account's own
 * state.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { type FundingAccount, stateText } from './fundingAccount';

/**
 * `line` fills the free width, while `texts` can shrink but doesn't grow. The shield therefore
 * follows the name directly, not at the far edge.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    line: { flex: 1, minWidth: 0, flexDirection: 'row', alignItems: 'center', gap: 12 },
    texts: { flexShrink: 1, minWidth: 0 },
    name: { fontSize: 15, lineHeight: 20, fontWeight: '500', color: theme.accent },
    state: { fontSize: 12, lineHeight: 16, color: theme.accentSub },
  });

/** Name, icon and state of a card or bank account, in one line. */
export function AccountLine({ account }: { account: FundingAccount }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  return (
    <View style={styles.line}>
      <Icon name={account.icon} size={24} />
      <View style={styles.texts}>
        <Text numberOfLines={2} style={styles.name}>
          {account.name}
        </Text>
        <Text numberOfLines={1} style={styles.state}>
          {stateText(account, $st)}
        </Text>
      </View>
      {account.isVerified && <Icon name="shieldCheck" size={18} color={theme.primary} />}
    </View>
  );
}
