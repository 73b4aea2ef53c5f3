import { useCallback, useEffect, useMemo, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { useAppSelector } from '@/core/store/AppState';
import { useCoinTransferQuantity } from '@/core/swap/estimate';
import { spreadOf, useSymbolSwapConfig } from '@/core/swap/swapConfig';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { useDepositWithdrawSheet } from '@/features/usd-funding';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { PaymentMethodChannel } from '@/lib/trade/wireOneStep';
import { PButton } from '@/ui/buttons/PButton';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { FieldNote } from '@/ui/inputs/TradeField';
import { MarketsPending } from '@/ui/loading/MarketsPending';
import { toast } from '@/ui/overlays/toast';
import { Text } from '@/ui/text/Text';
import { PriceComparison } from '../comparison/PriceComparison';
import { chooseBuyCoin, useBuyCoin } from './buyCoins';
import { Estimate } from './Estimate';
import { InputArea, type QuickAmount } from './InputArea';
import { mostToSpend, purchaseError, useBuyCryptoLimit } from './limits';
import { PaymentMethodSelector } from './PaymentMethodSelector';
import { usePaymentMethod } from './payments';
import { feeRateText, purchaseFacts } from './purchase';
import { buyIds } from './testIds';
import { useBuyCrypto } from './useBuyCrypto';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    scroll: { flex: 1 },
    page: { width: '100%', maxWidth: 480, alignSelf: 'center', padding: 16, paddingBottom: 32, gap: 12 },
    problem: { flexDirection: 'row', alignItems: 'flex-start', justifyContent: 'space-between', gap: 12 },
    error: { flex: 1 },
    add: { minHeight: 32, justifyContent: 'center' },
    addText: { fontSize: 13, fontWeight: '500', color: theme.primary },
  });

const QUICK_AMOUNTS = ['50', '100', '500'];
/** What the price is shown for while nothing is typed. */
const SOME_DOLLARS = '100';

function BuyForm({ symbol }: { symbol: SymbolRecord }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const isSignedIn = useAppSelector(({ accountInfo }) => accountInfo.userId !== undefined);
  const [amount, setAmount] = useState('');
  const { channel, available } = usePaymentMethod();
  const limits = useBuyCryptoLimit(channel, symbol, available);
  const fee = spreadOf(useSymbolSwapConfig(symbol), true);
  const estimate = useCoinTransferQuantity({ symbol, isBuy: true, amount: amount || SOME_DOLLARS, spread: fee });
  const error = purchaseError(amount, limits, $st);
  const isPoor = available !== undefined && error === $st('buy_crypto_error_balance');
  const { showDepositSheet } = useDepositWithdrawSheet();
  const facts = { symbol, amount, fee, estimate };
  const purchase = channel && { ...facts, channel, error };
  const { isBusy, buy } = useBuyCrypto(purchase, () => setAmount(''));

  const all = channel === PaymentMethodChannel.BALANCE ? mostToSpend(limits) : undefined;
  const quickAmounts = useMemo<QuickAmount[]>(
    () => [
      ...QUICK_AMOUNTS.map((value) => ({ name: value, label: `$${value}`, value })),
      ...(all && all !== '0' ? [{ name: 'all', label: $st('buy_crypto_all'), value: all }] : []),
    ],
    [all, $st],
  );
  const chooseCoin = useCallback(() => navigate(MainRouterName.BuyCryptoChooseAsset), []);

  const submit = () => {
    const missing = () => {
      if (!channel) return $st('buy_crypto_no_payment');
      if (!amount) return $st('buy_crypto_enter_amount');
      return error ?? (estimate ? undefined : $st('buy_crypto_no_price'));
    };
    const text = isSignedIn ? missing() : undefined;
    if (text) toast(text);
    else buy(purchase ?? { ...facts, channel: PaymentMethodChannel.BALANCE });
  };
  return (
    <ScrollView style={styles.scroll} contentContainerStyle={styles.page} keyboardShouldPersistTaps="handled">
      <InputArea
        coin={symbol.base}
        value={amount}
        quickAmounts={quickAmounts}
        onChangeText={setAmount}
        onChooseCoinPress={chooseCoin}
      />
      {error && (
        <View style={styles.problem}>
          <View testID={buyIds.error} style={styles.error}>
            <FieldNote error={error} />
          </View>
          {isPoor && (
            <TouchableOpacity testID={buyIds.addDollars} style={styles.add} onPress={() => showDepositSheet()}>
              <Text style={styles.addText}>{$st('buy_crypto_add_dollars')}</Text>
            </TouchableOpacity>
          )}
        </View>
      )}
      <PaymentMethodSelector channel={channel} available={available} fee={feeRateText(fee)} />
      <Estimate data={purchaseFacts({ ...facts, channel })} />
      <PButton
        block
        type="primary"
        testID={buyIds.submit}
        loading={isBusy}
        text={isSignedIn ? $st('buy_crypto_submit', { coin: symbol.base }) : $st('buy_crypto_sign_in')}
        onPress={submit}
      />
      <PriceComparison coin={symbol.base} amount={amount} dir="BUY" price={estimate?.price} market={symbol} />
    </ScrollView>
  );
}

/** Buys a coin for dollars. */
export default function BuyTabScreen() {
  const { to } = useRouteParams<{ to?: string }>();
  useEffect(() => {
    if (to) chooseBuyCoin(to);
  }, [to]);
  const symbol = useBuyCoin();
  return symbol ? <BuyForm symbol={symbol} /> : <MarketsPending />;
}
