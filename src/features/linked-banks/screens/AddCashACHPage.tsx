/*
 * Takes the user from a linked bank account to an amount that can be previewed. The page loads the
 * accounts, and one hook keeps the chosen account and offers the ways to pick, remove or add one.
 * An approved account gets the amount form, any other state a view of what is wrong, and an empty
 * choice the offer to link a bank. A valid amount goes on to the preview page together with the
 * bank record, so nothing is paid here.
 */
import { useNavigation } from '@react-navigation/native';
import { type ReactNode, useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useAccountData } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate, popTo } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { AppReportEventName } from '@/core/reports/eventNames';
import { ReportManager } from '@/core/reports/ReportManager';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { ACHActivityBanner, OpenWay, UsdAmountInput, useAchActivityConfig } from '@/features/bank-payments';
import {
  AccountPill,
  EBankState,
  type FundingAccounts,
  useAccountPicker,
  useChosenAccount,
} from '@/features/funding-accounts';
import { useEmailBindSheet } from '@/features/security';
import { removeLinkedBank } from '@/lib/trade/api/linkedBankCalls';
import { PButton } from '@/ui/buttons/PButton';
import { plainNumber } from '@/ui/inputs/numberText';
import { TitledPage } from '@/ui/layout/TitledPage';
import { Loaded } from '@/ui/loading/Loaded';
import { type AchAccount, requestAchAccounts, useAchBindCards } from '../achAccount';
import { amountProblem, useAchCardLimit } from '../achLimits';
import { screens } from '../lazyScreens';
import { AccountView, NoAccount } from '../parts/AccountView';
import { linkedBankIds } from '../testIds';
import { useAchBind } from '../useBankLink';

const styles = StyleSheet.create({
  page: { width: '100%', maxWidth: 480, alignSelf: 'center', alignItems: 'center', padding: 24 },
  banner: { marginBottom: 16 },
});

const CHANNEL = { channel: 'ach' };

interface Props {
  accounts: readonly AchAccount[];
  reload: () => void;
}

/** Lets the user choose, remove and add linked bank accounts. */
function useAccounts({ accounts, reload }: Props) {
  const $st = useStr();
  const navigation = useNavigation();
  const openPicker = useAccountPicker();
  // The choice is kept under a storage key by account id. There may be no chosen account, which
  // the callers below have to expect.
  const [account, choose] = useChosenAccount(accounts, LocalStorageKey.DEPOSTE_ACH_SELECTED_ID_CACHE);
  // Runs only after the service has accepted the new bank. The bank is chosen by id first, then
  // the list is read again, because the list at hand doesn't contain it yet.
  const { onCreate } = useAchBind((bank) => {
    choose(bank.id);
    reload();
    // The user may have linked the bank from the page with all accounts, which closes now.
    navigation.dispatch(popTo(MainRouterName.AddCashACH));
  });
  // What the page for managing accounts needs: its texts and the calls to read, remove and add. It
  // reads the accounts by itself through requestAchAccounts and doesn't use the list that this
  // page has loaded.
  const managed: FundingAccounts = {
    title: $st('ach_accounts'),
    empty: $st('ach_accounts_none'),
    question: $st('ach_remove_question'),
    read: requestAchAccounts,
    // The report is sent when removal is asked for, whatever the service answers. The result goes
    // back to the caller, which has to deal with a failure.
    remove: (id) => {
      void ReportManager.report(AppReportEventName.deposit_fiat_remove_card, CHANNEL);
      return removeLinkedBank(id);
    },
    add: onCreate,
  };
  const open = () =>
    openPicker({
      title: $st('ach_choose'),
      accounts,
      chosenId: account?.id,
      onSelect: ({ id }) => choose(id),
      manage: { text: $st('ach_manage'), accounts: managed },
    });
  // Without a chosen account there is no pill, so the picker can't be opened from this page and
  // only connect is left.
  return { account, connect: onCreate, pill: account && <AccountPill account={account} onPress={open} /> };
}

interface AmountProps {
  account: AchAccount;
  pill: ReactNode;
  banner: ReactNode;
}

/** Form for the amount that a linked account pays. */
function AchAmount({ account: { record: bank }, pill, banner }: AmountProps) {
  const $st = useStr();
  // Kept as the text that was typed, which may be unfinished, such as "25."; plainNumber turns
  // that into "25" when the amount leaves the form.
  const [amount, setAmount] = useState('0');
  const [problem, setProblem] = useState<string>();
  const limits = useAchCardLimit(bank.channel);
  const [email] = useAccountData();
  const askForEmail = useEmailBindSheet('bankPayment');
  // Starts loading the lazy screens while the user types, so that the following steps have less to
  // wait for. This happens once for each time the form is mounted.
  useEffect(() => {
    for (const { preload } of Object.values(screens)) preload();
  }, []);
  const preview = () => {
    void ReportManager.report(AppReportEventName.deposit_fiat_submit, CHANNEL);
    // The check runs on each press and its result replaces the earlier one, so a corrected amount
    // also clears the old message. Nothing is opened while there is a problem.
    const wrong = amountProblem(amount, limits, $st);
    setProblem(wrong);
    if (wrong) return;
    // The payment is confirmed by an emailed code, so the user needs an email address.
    if (email) navigate(MainRouterName.AddCashACHPreview, { amount: plainNumber(amount), bank });
    else askForEmail();
  };
  return (
    <UsdAmountInput
      amount={amount}
      errorText={problem}
      banner={banner}
      bankSelector={pill}
      onAmountChange={(change) => {
        // A message belongs to the amount it was made for, so it goes away with the first change
        // and comes back only through another press of the button.
        setAmount(change);
        setProblem(undefined);
      }}
      submitBtn={
        <PButton block type="primary" text={$st('ach_preview')} testID={linkedBankIds.preview} onPress={preview} />
      }
    />
  );
}

function AchDeposit(props: Props) {
  const { bottom } = useSafeAreaInsets();
  const { account, connect, pill } = useAccounts(props);
  const activity = useAchActivityConfig('deposit');
  const banner = activity && <ACHActivityBanner data={activity} />;
  // The form has no key, so the typed amount stays when the user switches between two approved
  // accounts.
  if (account?.state === EBankState.Approved) return <AchAmount account={account} pill={pill} banner={banner} />;
  // The view below is keyed by the account id, so React builds a new one for another account and
  // no state is carried over from the last.
  return (
    <ScrollView contentContainerStyle={[styles.page, { paddingBottom: bottom + 24 }]}>
      {banner && <View style={styles.banner}>{banner}</View>}
      {pill}
      {account ? (
        <AccountView key={account.id} account={account} reload={props.reload} onConnect={connect} />
      ) : (
        <NoAccount onConnect={connect} />
      )}
    </ScrollView>
  );
}

/**
 * Page for the amount of a deposit from a linked bank account. If no account can pay, the page leads to one that can.
 */
export default function AddCashACHPage() {
  const $st = useStr();
  const accounts = useAchBindCards();
  // Reports one visit for each time the page is mounted, without waiting for the accounts to load.
  useEffect(() => {
    void ReportManager.report(AppReportEventName.deposit_fiat_enter, { app_enter_from: 'ach' });
  }, []);
  return (
    <TitledPage title={$st('dollar_way_bank_saved')}>
      <OpenWay channels={['CIRCLE-ACH', 'CHECKOUT-ACH']}>
        <Loaded of={accounts}>{(all) => <AchDeposit accounts={all} reload={accounts.reload} />}</Loaded>
      </OpenWay>
    </TitledPage>
  );
}
