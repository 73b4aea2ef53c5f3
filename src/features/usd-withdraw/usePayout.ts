import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { Keyboard } from 'react-native';
import { firstValueFrom, from } from 'rxjs';
import { untilSignOut } from '@/core/account/signedInUser';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { wayIsStillOpen } from '@/core/wallet/dollarChannels';
import { forgetFiles } from '@/features/uploads';
import { useWithdrawRestriction, useWithdrawSession } from '@/features/withdrawals';
import { type BankOfWithdrawal, DollarWithdrawSession } from '@/lib/account/DollarWithdrawSession';
import { VerifyCodeAction } from '@/lib/account/verifyVocabulary';
import { amountText } from '@/lib/common/figures';
import type { SignatureBank, SignatureTransferType } from '@/lib/trade/dollarBanks';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast, toastError } from '@/ui/overlays/toast';
import { confirmMoney, type MoneyQuestion } from '@/ui/sheets/confirmMoney';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { bankTitle, DAYS } from './bankTitle';
import { arrivingDollars, mostDollars, wrongDollars } from './payoutRules';
import { useNewBank } from './useNewBank';
import { useAllowedDollars, usePayoutTerms } from './usePayoutTerms';

export const openDollarWithdrawals = (): void =>
  navigate(MainRouterName.dwHistory, { screen: 'withdrawRecord', subScreenActivity: 'withdrawUSDRecord' });

export const openDollarDeposits = (): void =>
  navigate(MainRouterName.dwHistory, { screen: 'depositUSDRecord', subScreenActivity: 'depositUSDRecord' });

interface Options {
  type: SignatureTransferType;
  banks: readonly SignatureBank[];
  /** Reads the bank accounts again: after a withdrawal, the exchange adds a new one by itself. */
  reloadBanks: () => void;
  onSent: () => void;
}

/**
 * Form for withdrawing dollars to a bank: keeps the amount and the account, tells what is wrong, and sends the dollars.
 */
export function usePayout({ type, banks, reloadBanks, onSent }: Options) {
  const $st = useStr();
  const navigation = useNavigation();
  const [amount, setAmount] = useState('');
  /** Whether mistakes in the amount show. They don't while the user types. */
  const [isChecked, setChecked] = useState(false);
  /** Id of the bank account that the user has chosen. Until they choose one, the account that they used last counts. */
  const [chosen, choose] = useState<string>();
  const bank = banks.find((each) => each.bankId === (chosen ?? banks[0]?.bankId));
  const newBank = useNewBank();
  const terms = usePayoutTerms(type);
  const allowed = useAllowedDollars();
  // Tells the user if withdrawals are stopped, but lets them try: dollars may still be withdrawn, and the exchange
  // decides.
  useWithdrawRestriction();
  const [isPreparing, prepare] = useOneAttempt();
  const { isSending, send } = useWithdrawSession();
  const wrongAmount = () => allowed.data && wrongDollars(amount, terms, allowed.data, $st);

  const dollars = (value: string | undefined) => amountText(value, 'USD', { exact: true });
  const question = (to: BankOfWithdrawal, name: string): MoneyQuestion => ({
    title: $st('usd_withdraw_question'),
    leaves: dollars(amount),
    facts: [
      { name: 'fee', title: $st('usd_withdraw_fee'), value: dollars(terms.fee) },
      { name: 'arrives', title: $st('usd_withdraw_arrives'), value: dollars(arrivingDollars(amount, terms)) },
      { name: 'bank', title: $st('usd_withdraw_bank'), value: name },
      { name: 'time', title: $st('usd_withdraw_time'), value: $st('usd_withdraw_days', { days: DAYS[type] }) },
    ],
    action: $st('usd_withdraw_button'),
    send: async () => {
      await send({
        action: VerifyCodeAction.fiat_currency_withdraw,
        leaves: dollars(amount),
        begin: (params, deviceInfo) => new DollarWithdrawSession(params).start({ type, amount, to }, deviceInfo),
        onGone: (isSure) => {
          if (isSure) forgetFiles(newBank.files);
          setAmount('');
          setChecked(false);
          choose(undefined);
          newBank.empty();
          allowed.reload();
          reloadBanks();
        },
        onSent,
        openHistory: openDollarWithdrawals,
      });
      return true;
    },
  });
  const ask = (to: BankOfWithdrawal, name: string) =>
    prepare(async () => {
      try {
        const asking = ProgressHud.during(from(wayIsStillOpen(['FBO'], 'withdraw'))).pipe(untilSignOut());
        // If withdrawals to banks have closed meanwhile, the page says so by itself.
        const isOpen = await firstValueFrom(asking, { defaultValue: false });
        // A message may have opened another page meanwhile, above which the question must not open.
        if (isOpen && navigation.isFocused()) await confirmMoney(question(to, name));
      } catch (error) {
        toastError(error);
      }
    });

  return {
    amount,
    amountError: isChecked ? wrongAmount() : undefined,
    allowed,
    terms,
    /** Absent for an account that the exchange doesn't know yet. */
    bank,
    newBank,
    isSending: isPreparing || isSending,
    arriving: arrivingDollars(amount, terms),
    chooseBank: choose,
    typeAmount: (text: string) => {
      setAmount(text);
      setChecked(false);
    },
    takeAll: () => allowed.data && setAmount(mostDollars(terms, allowed.data)),
    /** Checks the amount when the user has left its field. An empty field is no mistake yet. */
    leaveAmount: () => setChecked(amount !== ''),
    submit: () => {
      Keyboard.dismiss();
      setChecked(true);
      if (!allowed.data) return;
      const added = bank ? undefined : newBank.finish();
      const problem = wrongAmount();
      if (bank) {
        if (!problem) ask({ bankId: bank.bankId }, bankTitle(bank.bankName, bank.bankNumber));
        return;
      }
      // The form of a new bank is long: what is wrong may be out of sight.
      if (problem) toast(problem);
      else if (added && 'problem' in added) toast(added.problem);
      else if (added) ask(added, bankTitle(added.bank.bankName, added.bank.account));
    },
  };
}
