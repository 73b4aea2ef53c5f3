/*
 * Shows the user's accounts of one kind, and lets the user remove them or add another. The route
 * brings the texts and the functions that read, remove and add, so the same page serves cards and
 * bank accounts. The list is never edited here: after an attempt to remove an account it is read
 * again, and what was read decides whether the button for adding appears.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { firstValueFrom } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { useOwnLive } from '@/core/useLive';
import { isOutcomeUnknown } from '@/lib/common/failure';
import { followByReading } from '@/lib/common/follow';
import { NormalAlert } from '@/ui/alerts/NormalAlert';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { LeaveButton } from '@/ui/buttons/LeaveButton';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { NavigationRight } from '@/ui/headers/NavigationHeader';
import { Icon } from '@/ui/icons/Icon';
import { TitledPage } from '@/ui/layout/TitledPage';
import { Loaded } from '@/ui/loading/Loaded';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toastError } from '@/ui/overlays/toast';
import { AccountLine } from './AccountLine';
import type { FundingAccount, FundingAccounts } from './fundingAccount';
import { fundingIds } from './testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    list: { width: '100%', maxWidth: 480, alignSelf: 'center', padding: 16, gap: 10 },
    row: {
      minHeight: 64,
      paddingVertical: 10,
      paddingLeft: 16,
      flexDirection: 'row',
      alignItems: 'center',
      borderRadius: 12,
      backgroundColor: theme.bg,
    },
    remove: { width: 52, height: 44, alignItems: 'center', justifyContent: 'center' },
  });

/** Most cards, or most bank accounts, that a user can have. */
const MOST = 3;

/**
 * A component of its own, so that its hooks run only once there are accounts to read.
 */
function AccountList({ accounts }: { accounts: FundingAccounts }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  // The title is part of the key, to keep the lists of cards and of bank accounts apart.
  const list = useOwnLive(['funding accounts', accounts.title], (reloads) =>
    followByReading({ name: 'funding accounts', read: accounts.read, reloads }),
  );
  // Asks first, then removes the account and reads the list again. A failure is told here and not
  // thrown, because the press handler doesn't wait for the result.
  const remove = async ({ id, name }: FundingAccount) => {
    const texts = { leftText: $st('button_cancel'), rightText: $st('funding_remove') };
    const answer = await firstValueFrom(
      NormalAlert({ title: $st('funding_remove_title', { name }), content: accounts.question, ...texts }),
    );
    // Only the right button removes. Cancel, or an answer of another kind, leaves everything as it
    // is, without a reload.
    if (answer !== 'right') return;
    try {
      // `remove` has to emit a value: `firstValueFrom` rejects if the stream ends without one, and
      // that would be told as a failure.
      await firstValueFrom(ProgressHud.during(accounts.remove(id)));
    } catch (failure) {
      // If the outcome is unknown, the account may be gone already, so the user gets a text for
      // that in place of a plain error.
      if (isOutcomeUnknown(failure)) tellOutcomeUnknown({ text: $st('funding_remove_unknown') });
      else toastError(failure);
    }
    // Runs after a failure too, since the new list can show whether an account with an unknown
    // outcome is still there.
    list.reload();
  };
  // False until the list has been read, so that nobody can add an account before their number is
  // known. With two accounts the button is there, with three it isn't.
  const canAdd = list.data !== undefined && list.data.length < MOST;
  const add = (
    <NavigationRight
      icon="plus"
      accessibilityLabel={$st('funding_add')}
      testID={fundingIds.add}
      onPress={accounts.add}
    />
  );
  return (
    <TitledPage title={accounts.title} rightComponent={canAdd && add}>
      <Loaded of={list} empty={accounts.empty}>
        {(all) => (
          <ScrollView contentContainerStyle={styles.list}>
            {all.map((account) => (
              <View key={account.id} testID={fundingIds.account(account.id)} style={styles.row}>
                <AccountLine account={account} />
                <TouchableOpacity
                  accessibilityLabel={`${$st('funding_remove')} ${account.name}`}
                  testID={fundingIds.remove(account.id)}
                  style={styles.remove}
                  onPress={() => remove(account)}
                >
                  <Icon name="trash" size={20} color={theme.accentSub} />
                </TouchableOpacity>
              </View>
            ))}
          </ScrollView>
        )}
      </Loaded>
    </TitledPage>
  );
}

/** Page on which the user removes and adds cards, or bank accounts. */
export default function FundingAccountsPage() {
  // The type says that `accounts` is there, but it can be missing at run time, so it is checked
  // before the list is built.
  const { accounts } = useRouteParams<'AddCashUserBankAccount'>();
  // A reload in the browser loses `accounts`: all that the user can do is leave.
  return accounts ? <AccountList accounts={accounts} /> : <LeaveButton />;
}
