/*
 * Holds the form for buying a coin with dollars. `BuyForm` owns the typed amount and a subject
 * named `live`; `LiveEstimate` works out limits, estimate and error from the amount and the
 * payment method, and publishes them there as one purchase. The note, the quick amounts, the
 * comparison and `useBuyCrypto` take the purchase from that subject instead of computing their
 * own. The coin itself isn't state of the form: `useBuyCoin` supplies it, and `chooseBuyCoin` sets
 * it.
 */
import { memo, useEffect, useMemo, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { BehaviorSubject } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { useAppSelector } from '@/core/store/AppState';
import { useCoinTransferQuantity } from '@/core/swap/estimate';
import { spreadOf, useSymbolSwapConfig } from '@/core/swap/pairSwapConfig';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { type CardAccount, limitsText, useCardFeeRate, useCardLimits } from '@/features/cards';
import { useDepositWithdrawSheet } from '@/features/usd-funding';
import { useSnapshot } from '@/lib/common/streamHooks';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { parseBaseDisplay } from '@/lib/trade/symbolNames';
import { PaymentMethodChannel } from '@/lib/trade/wireOneStep';
import { PButton } from '@/ui/buttons/PButton';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { FieldNote } from '@/ui/inputs/FieldNote';
import { MarketsPending } from '@/ui/loading/MarketsPending';
import { Text } from '@/ui/text/Text';
import { PriceComparison } from '../comparison/PriceComparison';
import { feeRateText } from '../dealCost';
import { StakingLink } from '../parts/StakingLink';
import { chooseBuyCoin, useBuyCoin } from './buyCoins';
import { Estimate } from './Estimate';
import { InputArea, type QuickAmount } from './InputArea';
import { mostToSpend, purchaseError, useBuyCryptoLimit, useLeastPurchase } from './limits';
import { PaymentMethodSelector } from './PaymentMethodSelector';
import { hasDollars, useDollarsOfCard, usePaymentMethod } from './payments';
import { leftByCard, type Purchase, purchaseFacts } from './purchase';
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
/** Amount for which the price is shown while nothing is typed. */
const SOME_DOLLARS = '100';

/**
 * Always has a current value, which is undefined until `LiveEstimate` has published for the first
 * time. Readers have to allow for that.
 */
type LivePurchase = BehaviorSubject<Purchase | undefined>;

interface FiguresProps {
  symbol: SymbolRecord;
  amount: string;
  channel?: PaymentMethodChannel;
  card?: CardAccount;
  available?: string;
  fee: number;
  live: LivePurchase;
}

/**
 * Shows what the amount brings, and checks it at each new price. The rest of the form reads the result from `live`, so
 * that new prices don't draw it again.
 */
const LiveEstimate = memo(function LiveEstimate({ live, ...form }: FiguresProps) {
  const $st = useStr();
  const { symbol, amount, channel, card, available, fee } = form;
  const limits = useBuyCryptoLimit(channel, symbol, available, useCardLimits(card));
  const cardFee = useCardFeeRate(card !== undefined);
  // An empty amount stays empty, so that the estimate falls back to the sample of 100 dollars.
  // Otherwise only what `leftByCard` leaves of the amount is converted.
  const spent = amount && leftByCard(amount, cardFee);
  const estimate = useCoinTransferQuantity({ symbol, isBuy: true, amount: spent, sample: SOME_DOLLARS, spread: fee });
  // Checks the amount as typed, not `spent`: the limits apply to what the user pays, before the
  // card's fee is taken off.
  const error = purchaseError(amount, limits, $st);
  const { min, max = '', left } = limits;
  const hint = left && limitsText({ min, max, left });
  const purchase: Purchase = { ...form, limits, cardFee, estimate, error, hint };
  // Has no dependency list on purpose of freshness: each render publishes the purchase it has just
  // built. It must stay an effect, because calling `next` while rendering would update other
  // components in the middle of a render.
  useEffect(() => live.next(purchase));
  return <Estimate data={purchaseFacts(purchase)} />;
});

/** Tells what is wrong with the amount, or else gives a hint for choosing one. */
function AmountNote({ live }: { live: LivePurchase }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const error = useSnapshot(live, () => live.value?.error);
  const hint = useSnapshot(live, () => live.value?.hint);
  const { showDepositSheet } = useDepositWithdrawSheet();
  if (!error) return <FieldNote hint={hint} />;
  // The lack of dollars is recognized by its translated text. `purchaseError` has to return
  // exactly this string, or the button for adding dollars doesn't appear.
  return (
    <View style={styles.problem}>
      <View testID={buyIds.error} style={styles.error}>
        <FieldNote error={error} />
      </View>
      {error === $st('buy_crypto_error_balance') && (
        <TouchableOpacity testID={buyIds.addDollars} style={styles.add} onPress={() => showDepositSheet()}>
          <Text style={styles.addText}>{$st('buy_crypto_add_dollars')}</Text>
        </TouchableOpacity>
      )}
    </View>
  );
}

function Comparison({ symbol, amount, live }: Pick<FiguresProps, 'symbol' | 'amount' | 'live'>) {
  // Undefined until the first estimate is there, so the comparison has to cope without a price.
  const price = useSnapshot(live, () => live.value?.estimate?.price);
  return <PriceComparison coin={symbol.base} amount={amount} dir="BUY" price={price} market={symbol} />;
}

/**
 * Passes no callback: the chosen coin comes back through `chooseBuyCoin`, which `useBuyCoin`
 * follows.
 */
const chooseCoin = () => navigate(MainRouterName.BuyCryptoChooseAsset);

function BuyForm({ symbol }: { symbol: SymbolRecord }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const isSignedIn = useAppSelector(({ accountInfo }) => accountInfo.userId !== undefined);
  const [amount, setAmount] = useState('');
  const payment = usePaymentMethod();
  const { channel, isPending, available, card } = payment;
  const fee = spreadOf(useSymbolSwapConfig(symbol), true);
  // The initializer runs once, so the subject lasts as long as the form. A new one at each render
  // would cut its readers off from the purchases published before.
  const [live] = useState((): LivePurchase => new BehaviorSubject<Purchase | undefined>(undefined));
  const { isBusy, submit, view } = useBuyCrypto(live, payment, () => setAmount(''));
  // Reduced to a boolean, since the field only needs to know that there is an error, not which
  // one.
  const isWrong = useSnapshot(live, () => !!live.value?.error);
  const least = useLeastPurchase();
  useDollarsOfCard(available, amount, least, isBusy);

  const isByCard = channel === PaymentMethodChannel.BALANCE_CARD_CHECKOUT;
  // Offers the whole balance only when the balance pays and has dollars in it; with a card there
  // is no such amount.
  const hasAll = channel === PaymentMethodChannel.BALANCE && hasDollars(available);
  const quickAmounts = useMemo<QuickAmount[]>(() => {
    // Reads `live` when it is called, not when the list is built. The limits can therefore change
    // without a new list, and the amount is still current. Before the first purchase it gives an
    // empty text.
    const all = () => (live.value && mostToSpend(live.value.limits)) ?? '';
    return [
      ...QUICK_AMOUNTS.map((value) => ({ name: value, label: `$${value}`, value: () => value })),
      ...(hasAll ? [{ name: 'all', label: $st('buy_crypto_all'), value: all }] : []),
    ];
  }, [hasAll, live, $st]);
  // Taps are let through while the keyboard is open, so that one press is enough for a button;
  // otherwise the first would just close the keyboard.
  return (
    <ScrollView style={styles.scroll} contentContainerStyle={styles.page} keyboardShouldPersistTaps="handled">
      <InputArea
        coin={symbol.base}
        value={amount}
        isWrong={isWrong}
        quickAmounts={quickAmounts}
        awaitsQuickAmount={isPending}
        onChangeText={setAmount}
        onChooseCoinPress={chooseCoin}
      />
      <AmountNote live={live} />
      <PaymentMethodSelector
        channel={channel}
        isPending={isPending}
        available={available}
        card={card}
        fee={feeRateText(fee)}
      />
      <LiveEstimate
        symbol={symbol}
        amount={amount}
        channel={channel}
        card={card}
        available={available}
        fee={fee}
        live={live}
      />
      <PButton
        block
        type="primary"
        testID={buyIds.submit}
        loading={isBusy}
        text={
          isSignedIn ? $st('buy_crypto_submit', { coin: parseBaseDisplay(symbol.base) }) : $st('buy_crypto_sign_in')
        }
        onPress={submit}
      />
      {view}
      <StakingLink coin={symbol.base} />
      {/* Payments by card aren't compared: other sellers' prices include all fees, and the card's fee isn't known yet. */}
      {!isByCard && <Comparison symbol={symbol} amount={amount} live={live} />}
    </ScrollView>
  );
}

/** Tab for buying a coin with dollars. */
export default function BuyTabScreen() {
  const { to } = useRouteParams<{ to?: string }>();
  // Runs when `to` changes, not at each render, so a coin that the user picks later isn't
  // overwritten by the old parameter.
  useEffect(() => {
    if (to) chooseBuyCoin(to);
  }, [to]);
  const symbol = useBuyCoin();
  // The form has no key, so it stays mounted when the coin changes, and the typed amount is kept
  // for the new coin.
  return symbol ? <BuyForm symbol={symbol} /> : <MarketsPending />;
}
