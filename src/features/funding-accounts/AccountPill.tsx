/*
 * Wraps the line of an account in a rounded button with a chevron. It only reports the press: the
 * account comes from the parent, which also has to open the choice and pass the new account back.
 */
import { StyleSheet } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { AccountLine } from './AccountLine';
import type { FundingAccount } from './fundingAccount';
import { fundingIds } from './testIds';

/**
 * The radius is half of the least height, 54, so the ends are round. A name on two lines makes the
 * pill 72 high: 40 for the name, 16 for the state and 16 for the padding.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    pill: {
      width: '100%',
      maxWidth: 320,
      minHeight: 54,
      paddingVertical: 8,
      paddingHorizontal: 20,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      borderRadius: 27,
      backgroundColor: theme.bg,
    },
  });

interface Props {
  account: FundingAccount;
  /**
   * Only the button gets this; the account and the chevron are drawn the same.
   */
  disabled?: boolean;
  onPress: () => void;
}

/**
 * Button with the card or bank account that pays, on the page for the amount. A press lets the user choose another one.
 */
export function AccountPill({ account, disabled, onPress }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  return (
    <TouchableOpacity testID={fundingIds.chosen} disabled={disabled} style={styles.pill} onPress={onPress}>
      <AccountLine account={account} />
      <Icon name="chevronDown" size={18} color={theme.accentSub} />
    </TouchableOpacity>
  );
}
