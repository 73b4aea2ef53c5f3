/*
 * Lets a screen ask which account pays, on a bottom sheet with one radio row for each account. The
 * hook returns a function that takes a Choice and presents FundingPicker with it. The sheet's
 * content is built from that one call, so a new choice needs a new call. The answer comes back
 * through onSelect, and a caller that wants the new account marked next time passes its id as
 * chosenId.
 */
import { useCallback } from 'react';
import { StyleSheet, View } from 'react-native';
import { AppConstants } from '@/core/constants/AppConstants';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { PButton } from '@/ui/buttons/PButton';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { SheetScrollView } from '@/ui/sheets/DragArea';
import { SheetTitle } from '@/ui/sheets/SheetTitle';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { AccountLine } from './AccountLine';
import type { FundingAccount, FundingAccounts } from './fundingAccount';
import { fundingIds } from './testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    body: { flexGrow: 1, flexShrink: 1, paddingHorizontal: 24, paddingBottom: AppConstants.bottomOffset, gap: 16 },
    list: { gap: 10 },
    row: {
      minHeight: 58,
      paddingVertical: 8,
      paddingHorizontal: 16,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      borderRadius: 12,
      borderWidth: 1,
      borderColor: theme.secondarySub,
    },
    chosen: { borderColor: theme.zorvik },
  });

/**
 * What one opening of the sheet needs. The type parameter ties accounts to onSelect, so the caller
 * gets back its own account type and not the general one. If chosenId is undefined or matches no
 * account, the list has no tick and no row counts as checked.
 */
interface Choice<A extends FundingAccount> {
  title: string;
  accounts: readonly A[];
  /** The account that pays now. */
  chosenId: string | undefined;
  onSelect: (account: A) => void;
  /** Button to the page on which the user removes and adds accounts. */
  manage?: { text: string; accounts: FundingAccounts };
}

function FundingPicker<A extends FundingAccount>({ onClose, ...choice }: Choice<A> & { onClose: () => void }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const { accounts, chosenId, manage } = choice;
  return (
    <View style={styles.body}>
      <SheetTitle title={choice.title} />
      <SheetScrollView fits contentContainerStyle={styles.list}>
        {accounts.map((account) => (
          <TouchableOpacity
            key={account.id}
            accessibilityRole="radio"
            accessibilityState={{ checked: account.id === chosenId }}
            testID={fundingIds.account(account.id)}
            style={[styles.row, account.id === chosenId && styles.chosen]}
            onPress={() => {
              // The sheet closes before the choice is reported. As onClose is the sheet's
              // dismissAll, the other order could also close a sheet that onSelect opens.
              onClose();
              choice.onSelect(account);
            }}
          >
            <AccountLine account={account} />
            {account.id === chosenId && <Icon name="check" size={20} color={theme.zorvik} />}
          </TouchableOpacity>
        ))}
      </SheetScrollView>
      {manage && (
        <PButton
          block
          type="cancelV2"
          text={manage.text}
          testID={fundingIds.manage}
          onPress={() => {
            // Closes first here too, so that the sheet doesn't stay over the page that opens next.
            onClose();
            navigate(MainRouterName.AddCashUserBankAccount, { accounts: manage.accounts });
          }}
        />
      )}
    </View>
  );
}

/** Lets the user choose the card or bank account that pays. */
export function useAccountPicker() {
  const sheet = useAppSheet();
  // The function stays the same between renders while the sheet object does, so callers can list
  // it among an effect's dependencies.
  return useCallback(
    <A extends FundingAccount>(choice: Choice<A>) =>
      sheet.present(StackBottomSheetType.custom, <FundingPicker {...choice} onClose={sheet.dismissAll} />, ['80%']),
    [sheet],
  );
}
