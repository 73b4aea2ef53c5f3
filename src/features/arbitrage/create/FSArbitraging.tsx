/*
 * Builds the form that creates an arbitrage bot and keeps what the user enters. The outer
 * component owns amount, limit, pair and leverage, finds the two markets for the pair, and checks
 * the remaining quota before it shows the inner form. The inner form combines those values with
 * prices and balance into one set of parameters, which feeds the fields, the liquidation estimate
 * and the request. Choosing another coin opens a separate page, whose callback writes the choice
 * back into the outer state.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useCoinBalance } from '@/core/balances/balanceHooks';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { navigate } from '@/core/navigation/navigate';
import { usePageFocused } from '@/core/PageFocusManager';
import { type BotCreateFormProps, BotUnAvailablePage, TradeButton } from '@/features/bots';
import type { FollowOrder } from '@/features/trading';
import { FSArbitragingProcessor, getCreateOrderRequest } from '@/lib/bot-trading/arbitrage/FSArbitragingProcessor';
import { useFundingRateOf } from '@/lib/bot-trading/arbitrage/fundingRates';
import { useByLegPrices } from '@/lib/bot-trading/arbitrage/legPrices';
import type { ArbitrageLegs } from '@/lib/bot-trading/arbitrage/legs';
import { queryMinInvest, queryStandardMinInvest } from '@/lib/bot-trading/arbitrage/limits';
import { type AmountInput, NO_AMOUNT } from '@/lib/bot-trading/TextAndSliderSyncTool';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { PairName } from '@/lib/quotation/symbolRecord';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { LoadingView } from '@/ui/loading/LoadingView';
import { MarketsPending } from '@/ui/loading/MarketsPending';
import { SliderBar } from '@/ui/tabs/SliderBar';
import { Notes } from '@/ui/text/Notes';
import { isArbitrage, isUsdtMargined } from '../arbitrageBot';
import { GapLimitField } from '../gap/GapLimitField';
import { GapNow } from '../gap/GapNow';
import { isMainCoin, LEVERAGES, MOST_LEVERAGE } from '../rank/fundingList';
import type { ChosenFunding } from '../routes';
import { arbitrageIds } from '../testIds';
import { useQuota } from '../useQuota';
import { CoinButton } from './CoinButton';
import { firstFields } from './firstFields';
import { NextFunding, YearlyReturns } from './fundingParts';
import { InvestmentField } from './InvestmentField';
import { LiquidationPrice } from './LiquidationPrice';
import { useArbitrageLegs } from './useArbitrageLegs';
import { useCreateArbitrage } from './useCreateArbitrage';

const styles = StyleSheet.create({ form: { gap: 18 }, figures: { gap: 4 }, loading: { height: 320 } });

/**
 * Last resort for a form that was opened without a pair, when the host's own symbol has no
 * matching markets.
 */
const USUAL_PAIR: PairName = { base: 'BTC', quote: 'USDT' };
/**
 * In percent, so this is a gap of -0.1 %. It is a string because the limit is kept as field text.
 */
const USUAL_LIMIT = '-0.1';

/**
 * Each step below the highest is offered for any coin, and the highest for main coins only. The
 * slider and the terms of a copied bot both use this list, so a copied bot can't bring in a step
 * that the slider doesn't offer.
 */
const leveragesOf = (base: string) => LEVERAGES.filter((times) => times < MOST_LEVERAGE || isMainCoin(base));

/** Pair and leverage of the bot that the form copies. */
function followedTerms({ order }: FollowOrder = {}): { pair?: PairName; leverage?: number } {
  // An empty object overrides nothing when it is spread, so the pair and leverage from the route
  // stay in force.
  if (!isArbitrage(order) || !isUsdtMargined(order)) return {};
  const { base, quote, exchangeFSAOrder: record } = order;
  // Undefined if the bot's leverage is no longer among those offered for its coin. The key is
  // still present then, so it also replaces a leverage from the route, and the form starts with 2.
  return { pair: { base, quote }, leverage: leveragesOf(base).find((times) => times === record.leverage) };
}

interface FormProps {
  host: BotCreateFormProps;
  amount: AmountInput;
  onAmount: (amount: AmountInput) => void;
  /** Price gap from which on the bot opens its position, in percent. */
  limit: string;
  onLimit: (limit: string) => void;
  /**
   * Both markets are known here: the parent renders this form only after it has found them.
   */
  legs: ArbitrageLegs;
  leverage: number;
  onLeverage: (leverage: number) => void;
  /** Amount that the user may still invest in the coin. */
  remain?: string;
}

/**
 * Holds none of the entered values itself. The parent mounts it anew for another coin, which
 * resets the hooks in here but keeps the amount and limit, as those live in the parent.
 */
function FormOfCoin({ host, legs, remain, ...form }: FormProps) {
  const $st = useStr();
  const isFocused = usePageFocused();
  const { amount, limit, leverage } = form;
  const { spotSymbol, swapSymbol } = legs;
  const { base, quote } = spotSymbol;
  // The least investment depends on the prices of both markets and on the leverage, so it can
  // change while the user is typing.
  const minInvest = useByLegPrices(legs, isFocused, (prices) =>
    queryMinInvest(legs, { ...prices, leverage }, queryStandardMinInvest(base)),
  );
  // The investment is paid in the quote coin, so that is the balance to compare with. It is
  // undefined as long as no balance is known.
  const balance = useCoinBalance(quote, isFocused)?.available;
  // One result serves the investment field, the liquidation estimate and the request. Deriving any
  // of them separately could make the form show one amount and send another.
  const params = FSArbitragingProcessor({
    legs,
    amount,
    priceDiffPercent: limit,
    leverage,
    balance,
    minInvest,
    remain,
  });
  const funding = useFundingRateOf(base, { leverage, enabled: isFocused });
  // The request is built when the button is pressed, not on each render, because building it
  // throws a text if the form has a mistake.
  const { create, isBusy } = useCreateArbitrage(host, { limit, request: () => getCreateOrderRequest(params, $st) });
  return (
    <>
      <SliderBar
        items={leveragesOf(base).map((times) => ({
          value: times,
          text: $st('market_page_arbitrage_leverage', { leverage: times }),
        }))}
        value={LEVERAGES.find((times) => times === leverage)}
        onSelected={form.onLeverage}
      />
      <YearlyReturns funding={funding} />
      <InvestmentField params={params} coin={quote} amount={amount} onChange={form.onAmount} />
      <View style={styles.figures}>
        <NextFunding contract={swapSymbol} />
        <LiquidationPrice legs={legs} invest={params.invest} leverage={leverage} />
      </View>
      <View>
        <GapLimitField value={limit} onChange={form.onLimit} />
        <GapNow spot={spotSymbol} swap={swapSymbol} limit={limit} />
      </View>
      <TradeButton text={$st('trade_create')} isBusy={isBusy} onPress={create} />
      <Notes lines={[$st('fsa_form_what', { coin: base }), $st('fsa_form_gap')]} />
    </>
  );
}

/** Form for a bot that holds a coin and sells its contract, with USDT as margin. */
export default function FSArbitraging(host: BotCreateFormProps) {
  const $st = useStr();
  const asked = useRouteParams<'futureSpotArbitrage'>();
  const { base, quote } = host.symbol;
  // Worked out on the first render only, so later changes of the route or the host don't overwrite
  // what the user has entered. Later spreads win: the terms of a copied bot replace those of the
  // route, and amount and limit come from `firstFields` in either case.
  const [first] = useState(() => ({
    ...asked,
    ...followedTerms(host.followOrder),
    ...firstFields(host.followOrder, USUAL_LIMIT),
  }));
  const [amount, setAmount] = useState<AmountInput>(first.amount);
  const [limit, setLimit] = useState(first.limit);
  // Stays undefined until the route, a copied bot or the user names a pair. Only then does the
  // form stop trying substitutes.
  const [pair, setPair] = useState(first.pair);
  const [leverage, setLeverage] = useState(first.leverage ?? 2);
  // A named pair is tried alone, so that the user is told if it has no markets instead of silently
  // getting another coin. Otherwise the first match counts: a host symbol of ETH/BTC leads to
  // ETH/BTC, then ETH/USDT, then BTC/USDT.
  const legs = useArbitrageLegs(pair ? [pair] : [{ base, quote }, { base, quote: 'USDT' }, USUAL_PAIR]);
  // Falls back to the named pair, so that the button still shows the coin whose markets weren't
  // found.
  const coin = legs?.spotSymbol.base ?? pair?.base ?? '';
  const { isLoading, remain } = useQuota(host.tradeAPI, coin, legs?.spotSymbol.quote ?? 'USDT');
  // A quota that isn't known doesn't block the form. The comparison is strict: with a standard
  // minimum of 20, a remainder of 19.9 counts as used up, but 20 doesn't.
  const isUsedUp = remain !== undefined && new SafeDecimal(remain).lt(queryStandardMinInvest(coin));
  // Undefined means that the markets aren't loaded yet, whereas null means that no pair fits and
  // is handled below. This return has to stay after the hooks, which must run in the same order on
  // each render.
  if (legs === undefined) return <MarketsPending height={320} />;
  const choose = () =>
    navigate('MarketFutureSpotPage', {
      onCoinSelected: (chosen: ChosenFunding) => {
        // An amount that comes from an earlier bot was in that bot's coin, so it is cleared. What the user has typed
        // stays.
        if (amount.earlier && chosen.base !== coin) setAmount(NO_AMOUNT);
        // From here on only this pair is looked up, and the substitutes for an unnamed pair no
        // longer apply.
        setPair({ base: chosen.base, quote: chosen.quote ?? 'USDT' });
        // The leverage comes with the chosen entry and replaces the one set in the form.
        setLeverage(chosen.leverage);
      },
    });
  // Missing markets are reported before a used-up quota. The value is false when neither applies,
  // which lets the form through.
  const unavailable = !legs ? 'trade_choose_symbol_support_fsa' : isUsedUp && 'fsa_quota_used_up';
  // Loading is checked first, so that no message about the coin or its quota appears before the
  // quota has been read. The coin button stays visible in each of the three cases.
  return (
    <View style={styles.form} testID={arbitrageIds.form(ExchangeOrderType.fsa)}>
      <CoinButton coin={coin} name={legs ? `${coin}/${legs.spotSymbol.quote}` : coin} onPress={choose} />
      {isLoading ? (
        <View style={styles.loading}>
          <LoadingView />
        </View>
      ) : unavailable ? (
        <BotUnAvailablePage desc={$st(unavailable)} enterText={$st('fsa_choose_other_coin')} onEnterPress={choose} />
      ) : (
        legs && (
          <FormOfCoin
            key={coin}
            {...{ host, amount, limit, legs, leverage, remain }}
            onAmount={setAmount}
            onLimit={setLimit}
            onLeverage={setLeverage}
          />
        )
      )}
    </View>
  );
}
