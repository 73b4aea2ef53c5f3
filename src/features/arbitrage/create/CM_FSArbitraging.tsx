/*
 * Collects the two coins, the amount and the gap limit for a coin-margined arbitrage bot, and
 * creates it. The starting values come from a followed bot if there is one, otherwise from the
 * host's symbol, the stored paying coin and a usual limit. At each render the processor combines
 * the current fields with market data and balance into one set of parameters, which feeds both the
 * investment field and the request. Changing a coin can also clear the amount, so coin changes
 * have to go through the shared wrapper.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useCoinBalance } from '@/core/balances/balanceHooks';
import { useStr } from '@/core/i18n/useTranslators';
import { getSymbolData, useExchangeSymbolData } from '@/core/market/symbolHooks';
import { navigate } from '@/core/navigation/navigate';
import { usePageFocused } from '@/core/PageFocusManager';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { type BotCreateFormProps, TradeButton } from '@/features/bots';
import {
  CM_FSAGetOrderRequest,
  CM_FSArbitragingAppProcessor,
} from '@/lib/bot-trading/arbitrage/CM_FSArbitragingProcessor';
import {
  type ArbitrageCoin,
  CM_FSASupportCoins,
  CM_FSASupportQuotes,
  CM_Per_Contract_Price,
} from '@/lib/bot-trading/arbitrage/coinMargined';
import { useFundingRateOf } from '@/lib/bot-trading/arbitrage/fundingRates';
import { type AmountInput, NO_AMOUNT } from '@/lib/bot-trading/TextAndSliderSyncTool';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Notes } from '@/ui/text/Notes';
import { Text } from '@/ui/text/Text';
import { GapLimitField } from '../gap/GapLimitField';
import { GapNow } from '../gap/GapNow';
import { arbitrageIds } from '../testIds';
import { CoinButton } from './CoinButton';
import { firstFields } from './firstFields';
import { NextFunding, YearlyReturns } from './fundingParts';
import { InvestmentField } from './InvestmentField';
import { useCreateArbitrage } from './useCreateArbitrage';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    form: { gap: 18 },
    coin: { height: 44, paddingHorizontal: 12, flexDirection: 'row', alignItems: 'center', gap: 4 },
    coinText: { fontSize: 13, fontWeight: '700', color: theme.accent },
  });

/**
 * The first entry of each list serves as the fallback, so reordering those lists changes the
 * form's defaults.
 */
const [BTC] = CM_FSASupportCoins;
const [USDT] = CM_FSASupportQuotes;
const USUAL_LIMIT = '-0.5';

const coinNamed = (name: string): ArbitrageCoin | undefined =>
  CM_FSASupportCoins.find(({ spotCoin }) => spotCoin === name);

/**
 * Accepts null and undefined because the name may come from storage or from a form without an
 * earlier bot. Such names, like unsupported ones, find no coin.
 */
const payingCoinNamed = (name: string | null | undefined): ArbitrageCoin | undefined =>
  CM_FSASupportQuotes.find(({ spotCoin }) => spotCoin === name);

/** Coin that the user invests: the one that they chose last time, unless the form begins with another one. */
function useInvestCoin(first?: string): [coin: ArbitrageCoin, choose: (coin: ArbitrageCoin) => void] {
  // Stays undefined when the form brings no supported coin, which lets the stored one show
  // through.
  const [chosen, setChosen] = useState(() => payingCoinNamed(first));
  // USDT fills in until storage has answered.
  const [stored, setStored] = useState<ArbitrageCoin>(USDT);
  useEffect(() => {
    const reading = LocalStorageManager.get(LocalStorageKey.CM_FSA_DEFAULT_QUOTE).subscribe((name) => {
      // A stored name that is missing or no longer in the list falls back to USDT.
      setStored(payingCoinNamed(name) ?? USDT);
    });
    // Ends the read when the form goes away, so a late answer doesn't set state on it.
    return () => reading.unsubscribe();
  }, []);
  // Shows the coin at once and saves it for the next form without waiting for the write.
  const choose = (coin: ArbitrageCoin) => {
    setChosen(coin);
    void LocalStorageManager.set(LocalStorageKey.CM_FSA_DEFAULT_QUOTE, coin.spotCoin);
  };
  // The choice outranks the stored coin, so a storage answer that arrives after the user has
  // chosen can't replace it.
  return [chosen ?? stored, choose];
}

function InvestCoinButton({ coin, onChoose }: { coin: ArbitrageCoin; onChoose: (coin: ArbitrageCoin) => void }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  // The chooser page gets the callback itself and reports the coin through it.
  const choose = () => navigate('CMFSAInvestChooseCoin', { selectCoin: coin.spotCoin, onChoose });
  return (
    <TouchableOpacity testID={arbitrageIds.investCoin} style={styles.coin} onPress={choose}>
      <Text style={styles.coinText}>{coin.displayName}</Text>
      <Icon name="chevronDown" size={14} color={theme.accentSub} />
    </TouchableOpacity>
  );
}

/** Form for a bot that holds a coin and sells its contract, with the coin itself as margin. */
export default function CM_FSArbitraging(host: BotCreateFormProps) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const isFocused = usePageFocused();
  // Held in state so it is worked out once. The fields below start from it, and later renders
  // don't reset what the user has typed.
  const [first] = useState(() => firstFields(host.followOrder, USUAL_LIMIT));
  const { order } = host.followOrder ?? {};
  // Tries the followed bot's coin, then the host's symbol. A coin that isn't supported for this
  // kind of bot ends up as BTC.
  const [baseCoin, setBaseCoin] = useState(() => coinNamed(order?.base ?? host.symbol.base) ?? BTC);
  // The earlier bot's quote coin is taken just when its amount is taken too, because the amount is
  // meaningless in another coin. Otherwise the stored coin applies.
  const [quoteCoin, setQuoteCoin] = useInvestCoin(first.amount.earlier ? order?.quote : undefined);
  const [amount, setAmount] = useState<AmountInput>(first.amount);
  const [limit, setLimit] = useState(first.limit);
  /** Chooses a coin. If the amount comes from an earlier bot, it is cleared, since it was in that bot's coin. */
  const choosing = (before: ArbitrageCoin, choose: (coin: ArbitrageCoin) => void) => (coin: ArbitrageCoin) => {
    // Choosing the same coin again keeps the amount, and so does any change once the amount is no
    // longer marked as coming from an earlier bot. Coins are compared by reference, so pass
    // entries of the supported lists, not copies.
    if (amount.earlier && coin !== before) setAmount(NO_AMOUNT);
    choose(coin);
  };
  const { spotCoin: base, swapCoin, displayName } = baseCoin;
  const quote = quoteCoin.spotCoin;
  // Recomputed at each render, so a new price, balance or field value shows up without an effect.
  // The balance is undefined until it is known.
  const params = CM_FSArbitragingAppProcessor({
    baseCoin,
    quoteCoin,
    symbol: getSymbolData(base, quote, useExchangeSymbolData()),
    balance: useCoinBalance(quote, isFocused)?.available,
    amount,
    priceDiffPercent: limit,
  });
  const funding = useFundingRateOf(base, { coinMargined: true, enabled: isFocused });
  // The request is passed as a function, so it is built when the hook calls it and not at each
  // render.
  const { create, isBusy } = useCreateArbitrage(host, { limit, request: () => CM_FSAGetOrderRequest(params, $st) });
  const chooseCoin = () =>
    navigate('CMFeeRatePage', {
      selectCoin: base,
      // The page returns its own kind of entry, so the coin is looked up again by name. An
      // unsupported one resolves to the current coin, which changes nothing and keeps the amount.
      onCoinSelect: (chosen) => choosing(baseCoin, setBaseCoin)(coinNamed(chosen.base) ?? baseCoin),
    });
  // Uses the contract's names for both coins, which are kept apart from the spot names. GapNow
  // below needs both pairs, as it compares the spot market with this contract.
  const contract = { base: swapCoin, baseDisplay: displayName, quote: quoteCoin.swapCoin, isSpot: false };
  return (
    <View style={styles.form} testID={arbitrageIds.form(ExchangeOrderType.cm_fsa)}>
      <CoinButton coin={base} name={displayName} onPress={chooseCoin} />
      <YearlyReturns funding={funding} />
      <InvestmentField
        params={params}
        coin={quote}
        amount={amount}
        onChange={setAmount}
        renderSuffixView={() => <InvestCoinButton coin={quoteCoin} onChoose={choosing(quoteCoin, setQuoteCoin)} />}
      />
      <NextFunding contract={contract} />
      <View>
        <GapLimitField value={limit} onChange={setLimit} />
        <GapNow spot={{ base, quote }} swap={contract} limit={limit} />
      </View>
      <TradeButton text={$st('trade_create')} isBusy={isBusy} onPress={create} />
      <Notes
        lines={[
          $st('cm_fsa_form_what', { coin: displayName }),
          $st('cm_fsa_form_contracts', { value: CM_Per_Contract_Price(base).toString() }),
          $st('fsa_form_gap'),
        ]}
      />
    </View>
  );
}
