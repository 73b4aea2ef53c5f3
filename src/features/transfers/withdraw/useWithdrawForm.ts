/*
 * Keeps the state of the withdrawal form and takes it from typing to sending. Mistakes aren't
 * stored: they are worked out on each render from the typed values, the coin, the balance and the
 * saved addresses, and shown only for checked fields. `submit` runs these checks first, then
 * `mayGoOn` for the conditions on the user, then `ask`, which reads the coin afresh and opens the
 * question. Only the `send` of that question starts a withdrawal session.
 */
import { useNavigation } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { Keyboard } from 'react-native';
import { firstValueFrom } from 'rxjs';
import { whenAuthenticatorIsKnown } from '@/core/account/kycGates';
import { untilSignOut } from '@/core/account/signedInUser';
import { useAccountInfo } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { checkAddressValid } from '@/core/wallet/addressRules';
import { getMemoOrTag } from '@/core/wallet/chains';
import { dwCoins } from '@/core/wallet/dwCoins';
import { type Destination, findSavedAddress, useAddressWithCoin } from '@/core/wallet/savedAddresses';
import { useDestination } from '@/features/address-book';
import { showConstraintFactorAuthWarning } from '@/features/trading';
import { useWithdrawSession } from '@/features/withdrawals';
import { WithdrawSession } from '@/lib/account/transactionSessions';
import { VerifyCodeAction } from '@/lib/account/verifyVocabulary';
import { WhiteListStatus } from '@/lib/account/wireWhiteList';
import { amountText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useHandedOn } from '@/lib/common/streamHooks';
import type { DWCoinInfo } from '@/lib/trade/api/walletCalls';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toastError } from '@/ui/overlays/toast';
import { confirmMoney, type MoneyQuestion } from '@/ui/sheets/confirmMoney';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { screens } from '../lazyScreens';
import { openWithdrawals } from './openWithdrawals';
import { useWithdrawable } from './useWithdrawable';
import { arrivingAmount, validateWithdrawAmount } from './withdrawAmount';
import { dollarsOf, withdrawFacts } from './withdrawFacts';

/** From this worth on, in US dollars, a withdrawal needs an authenticator. */
const NEEDS_AUTHENTICATOR = 1000;

const isOpen = ({ supportWithdraw, withdraw_enabled }: DWCoinInfo): boolean => supportWithdraw && withdraw_enabled;

interface Options {
  /** The coin with its current fee and limits. */
  coin: DWCoinInfo;
  first: Destination | undefined;
  /** Checks whether withdrawals are stopped, and tells the user if they are. */
  mayWithdraw: () => Promise<boolean>;
}

/**
 * The memo is no field here: a missing one is not a mistake but something the user has to agree to
 * in the question.
 */
type Field = 'address' | 'amount';

/** Form for withdrawing a coin: keeps what the user types, tells what is wrong with it, and sends the coins. */
export function useWithdrawForm({ coin, first, mayWithdraw }: Options) {
  const $st = useStr();
  const navigation = useNavigation();
  const { apiKey, whitelistStatus } = useAccountInfo();
  const to = useDestination(first);
  const [amount, setAmount] = useState('');
  /** Fields that the user has left or tried to send. Mistakes show only there, never while the user types. */
  const [checked, setChecked] = useState<Partial<Record<Field, boolean>>>({});
  const withdrawable = useWithdrawable(coin.coinName);
  const addresses = useAddressWithCoin(coin.coinName);
  const [isPreparing, prepare] = useOneAttempt();
  const { isSending, send } = useWithdrawSession();
  // Carries the coin to the open question. `ask` also puts the freshly read coin into it.
  const live = useHandedOn(coin);
  useEffect(() => screens.WithdrawResult.preload(), []);

  // On a chain without memos this is empty, even if `to.memo` still holds text. Spaces around it
  // are dropped: ' 123 ' becomes '123', and spaces alone count as no memo.
  const memo = coin.withdraw_memo ? to.memo.trim() : '';
  // Holds the address as typed, for the search among saved addresses and for the result page; the
  // request takes `address` below instead.
  const destination = { coin: coin.coinName, chain: coin.protocol, address: to.address, memo };
  const saved = addresses.data && findSavedAddress(addresses.data, destination);
  /** The address as it is written on the whitelist, which can have other capitals. */
  const address = saved?.whitelist ? saved.address : to.address;

  // The address rules come first, and the whitelist speaks only if they find nothing. It refuses
  // when it is switched on, the saved addresses have been read and the match isn't whitelisted.
  const wrongAddress = (): string | undefined => {
    const isRefused = whitelistStatus === WhiteListStatus.on && addresses.data && !saved?.whitelist;
    return (
      checkAddressValid(to.address, coin, $st) ??
      (isRefused ? $st('disable_withdraw_not_whitelist_address') : undefined)
    );
  };
  // A falsy answer means either no mistake or no balance to judge by, which is why `submit` tests
  // `withdrawable.data` as well. `ask` and `question` pass a newer coin, to judge the same amount
  // by its fee and limits.
  const wrongAmount = (now = coin) => withdrawable.data && validateWithdrawAmount(amount, now, withdrawable.data, $st);

  const check = (field: Field, isDone: boolean) => setChecked((before) => ({ ...before, [field]: isDone }));
  // The marks are cleared too; otherwise the emptied fields would show mistakes at once.
  const empty = () => {
    to.empty();
    setAmount('');
    setChecked({});
    withdrawable.reload();
  };

  const mayGoOn = async (): Promise<boolean> => {
    const { price } = withdrawable;
    // With a price of 60000, an amount of 0.02 is worth 1200 and needs the authenticator, while
    // 0.01 is worth 600 and doesn't. Exactly 1000 needs it.
    if (price && new SafeDecimal(amount).mul(price).gte(NEEDS_AUTHENTICATOR)) {
      if (!(await firstValueFrom(ProgressHud.during(whenAuthenticatorIsKnown())))) {
        showConstraintFactorAuthWarning(
          $st('withdraw_otp_bound_dialog_title'),
          $st('withdraw_otp_bound_dialog_content'),
        );
        return false;
      }
    }
    // The focus is read last, after the waiting: the user can have left the page meanwhile, and
    // the question must not open over another one.
    return (await mayWithdraw()) && navigation.isFocused();
  };

  /** Question before the coins are sent, with the current fee. While it is open, it follows further changes. */
  const question = (now: DWCoinInfo): MoneyQuestion => {
    // Amount, address, memo and price are those of the render in which the user submitted; only
    // `now` changes while the question is open. What is shown is therefore what `send` puts into
    // the request.
    const name = getMemoOrTag(coin.coinName);
    const isMemoMissing = coin.withdraw_memo && !memo;
    const sending = { coin: now, amount, address, memo, price: withdrawable.price };
    const leaves = amountText(amount, coin.coinName, { exact: true });
    const dollars = dollarsOf(amount, sending);
    // A stopped coin outranks a wrong amount. Either one leads the warnings and makes `isReady`
    // false, for instance when a changed limit no longer allows the amount.
    const problem = isOpen(now) ? wrongAmount(now) : $st('withdraw_maintain_content');
    return {
      title: $st('withdraw.submit.confirm.title'),
      leaves,
      from: dollars && $st('withdraw_leaves_dollars', { dollars }),
      facts: withdrawFacts(sending, $st),
      warnings: [
        problem,
        $st('withdraw.submit.confirm.warning'),
        isMemoMissing && $st('withdraw_confirm_content_memo', { name }),
      ],
      agreement: isMemoMissing ? $st('withdraw_address_no_memo', { name }) : undefined,
      action: $st('withdraw_confirm'),
      isReady: !problem,
      send: async () => {
        // `currency` already stands for the coin on its chain, so the request has no chain of its
        // own.
        const { currency: code } = coin;
        const request = { exchange: apiKey?.exchange ?? '', code, address, tag: memo, amount, note: '' };
        await send<{ id: string }>({
          action: VerifyCodeAction.withdraw,
          leaves,
          begin: (params, deviceInfo) => new WithdrawSession(params).start(request, deviceInfo),
          onGone: empty,
          onSent: () =>
            navigate('WithdrawResult', { leaves, isSlow: coin.noReserve, destination, isSaved: saved !== undefined }),
          openHistory: openWithdrawals,
        });
        return true;
      },
    };
  };
  const ask = async () => {
    const asking = ProgressHud.during(dwCoins.fresh).pipe(untilSignOut());
    // If the stream ends without a value, as it can at sign-out, `firstValueFrom` would reject.
    // The empty list makes the search below find nothing, and `ask` ends quietly.
    const coins = await firstValueFrom(asking, { defaultValue: [] });
    // Searching by `coinName` could find the same coin on another chain.
    const now = coins.find(({ currency }) => currency === coin.currency);
    // If the coin has changed since the form was drawn, the form itself shows what is wrong.
    if (!now || !isOpen(now) || wrongAmount(now) || !navigation.isFocused()) return;
    live.next(now);
    await confirmMoney(question, live);
  };

  return {
    to,
    amount,
    addressError: checked.address ? wrongAddress() : undefined,
    amountError: checked.amount ? wrongAmount() : undefined,
    arriving: arrivingAmount(amount, coin.fee),
    withdrawable,
    isBusy: isPreparing || isSending,
    typeAddress: (...typed: Parameters<typeof to.typeAddress>) => {
      to.typeAddress(...typed);
      check('address', false);
    },
    typeAmount: (text: string) => {
      setAmount(text);
      check('amount', false);
    },
    /** Checks a field that the user has left. An empty field is no mistake yet. */
    leave: (field: Field) => check(field, (field === 'address' ? to.address : amount) !== ''),
    submit: () => {
      Keyboard.dismiss();
      setChecked({ address: true, amount: true });
      // Uses the values of this render and doesn't depend on the marks just set, which only make
      // the mistakes visible in the next one. Unlike `leave`, submitting marks empty fields too.
      if (wrongAddress() || wrongAmount() || !withdrawable.data) return;
      prepare(async () => {
        try {
          if (await mayGoOn()) await ask();
        } catch (error) {
          // Catches failures of both steps, from the authenticator check to the question.
          toastError(error);
        }
      });
    },
  };
}
