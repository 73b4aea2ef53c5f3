/*
 * Changes one dollar coin into another at one to one: the typed amount is what gets sent, and the
 * same figure is shown as what comes back. A tap on the button passes the checks of the input,
 * then the KYC prompt and the single-attempt guard, and then opens a confirmation that is handed
 * the request to run. The outcome comes back as a boolean that decides whether the field is
 * emptied. The coin pair is one state, so that choosing a coin on one side can adjust the other in
 * the same update.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { firstValueFrom } from 'rxjs';
import { useCoinBalance } from '@/core/balances/balanceHooks';
import { AppConstants } from '@/core/constants/AppConstants';
import { useStr } from '@/core/i18n/useTranslators';
import { useTradeAPI } from '@/core/market/providerHooks';
import { useRouteParams } from '@/core/navigation/hooks';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { usePageFocused } from '@/core/PageFocusManager';
import { isOutcomeUnknown } from '@/lib/common/failure';
import { amountText } from '@/lib/common/figures';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { PButton } from '@/ui/buttons/PButton';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { FormPage } from '@/ui/layout/FormPage';
import { toast, toastError } from '@/ui/overlays/toast';
import { confirmMoney } from '@/ui/sheets/confirmMoney';
import { Notes } from '@/ui/text/Notes';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { useKycPromptSheet } from '../useKycPromptSheet';
import { ConvertAmountCard } from './ConvertAmountCard';
import { convertIds } from './testIds';

const styles = StyleSheet.create({ body: { paddingHorizontal: 16, gap: 12 } });

const DECIMALS = 8;
const COINS = AppConstants.usdCoins;
/** Coin into which a dollar coin is changed, unless the user chooses another one. */
const usualTarget = (coin: string): string => (coin === 'USD' ? 'BUSD' : 'USD');

/** Page for changing one dollar coin into another. All of them are worth the same. */
export default function ConvertStableCoinPage() {
  const $st = useStr();
  const api = useTradeAPI();
  const { base = 'USD' } = useRouteParams<'ConvertStableCoin'>();
  // The two coins start out different and stay so: a base of "USD" gives USD to BUSD, and any
  // other base goes to USD. The update in choose keeps this up.
  const [{ from, to }, setPair] = useState({ from: base, to: usualTarget(base) });
  const [amount, setAmount] = useState('');
  const { kycPromptProxy } = useKycPromptSheet();
  const [, run] = useOneAttempt();
  const balance = useCoinBalance(from, usePageFocused());
  // Stays undefined until the balance is known. The same string serves as the shown balance, as
  // the limit and as the amount that "Max" fills in, so tapping "Max" can't exceed the limit.
  const available = balance && NumberCommonUtils.formatterDecimalToStr(balance.available, DECIMALS);
  // An unknown balance doesn't count as too little, so no error shows under the field while it
  // loads. The submit check has to catch that case by itself.
  const isTooMuch = available !== undefined && new SafeDecimal(amount).gt(available);
  const choose = (side: 'from' | 'to') =>
    navigate(MainRouterName.ChooseAsset, {
      coins: COINS,
      chosen: side === 'from' ? from : to,
      // A user who chooses the coin of the other side wants the two to change places.
      onSelect: (coin) =>
        setPair((pair) => {
          const other = side === 'from' ? 'to' : 'from';
          // With USD to BUSD, choosing BUSD as "from" finds it on the other side, so "to" takes
          // the old "from" and the pair becomes BUSD to USD. Choosing a third coin leaves the
          // other side alone. The cast is needed because computed keys lose the exact type of the
          // pair.
          return { ...pair, [other]: pair[other] === coin ? pair[side] : pair[other], [side]: coin } as typeof pair;
        }),
    });

  // Resolves to false only if the request is known to have failed. True means that it went through
  // or may have done so.
  const send = async (): Promise<boolean> => {
    try {
      // An answer that completes without a value counts as success. Without the default,
      // firstValueFrom would reject with an EmptyError and a finished conversion would be handled
      // as an error.
      await firstValueFrom(api.convertStableCoin(from, to, amount), { defaultValue: undefined });
      toast($st('convert_stable_coin_success', { amount: amountText(amount, to, { exact: true }) }));
      return true;
    } catch (error) {
      // Only a definite failure keeps the typed amount for another try. If the outcome is unknown,
      // the coins may already have been changed, so the user is told so and the attempt is treated
      // as sent.
      if (!isOutcomeUnknown(error)) {
        toastError(error);
        return false;
      }
      tellOutcomeUnknown({ title: $st('convert_unknown_title'), text: $st('convert_stable_coin_unknown') });
      return true;
    }
  };
  // The sheet's figures and send come from the same render, so the pair and amount that the user
  // confirms are the ones that go out.
  const ask = async () => {
    const isSent = await confirmMoney({
      title: $st('convert_confirm', { from, to }),
      leaves: amountText(amount, from, { exact: true }),
      facts: [{ name: 'get', title: $st('convert_get'), value: amountText(amount, to, { exact: true }) }],
      action: $st('convert_submit'),
      send,
    });
    if (isSent) setAmount('');
  };
  const submit = () => {
    // The order matters: a missing or zero amount is named first, then a balance that hasn't
    // loaded, and only then is the comparison with the balance meaningful.
    const wrong = () => {
      if (!new SafeDecimal(amount).gt(0)) return $st('convert_enter_amount');
      if (available === undefined) return $st('convert_not_ready');
      return isTooMuch ? $st('convert_error_balance') : undefined;
    };
    const text = wrong();
    if (text) toast(text);
    else kycPromptProxy(() => run(ask));
  };
  return (
    <FormPage bodyStyle={styles.body} header={<NavigationHeader title={$st('convert_stable_coin_title')} />}>
      <ConvertAmountCard
        name="from"
        title={$st('convert_amount')}
        coin={from}
        value={amount}
        decimals={DECIMALS}
        balance={{ available }}
        most={available}
        error={isTooMuch ? $st('convert_error_balance') : undefined}
        onCoinPress={() => choose('from')}
        onChangeText={setAmount}
      />
      <ConvertAmountCard
        name="to"
        title={$st('convert_get')}
        coin={to}
        value={amount && amountText(amount, to, { exact: true, unit: false })}
        onCoinPress={() => choose('to')}
      />
      <Notes lines={[$st('convert_stable_coin_desc')]} />
      <PButton block type="primary" testID={convertIds.submit} text={$st('convert_submit')} onPress={submit} />
    </FormPage>
  );
}
