/*
 * Lets the user set up an infinity grid by hand. The entries belong to the parent: each field
 * reports a partial change through `onChange`, and `useInfinityParams` derives the investment, the
 * limits and the request from the whole. Errors, hints and the preview are all worked out from
 * these parameters on each render. `SideChip`, inside the amount field, chooses which coins pay
 * and keeps that choice in local storage for the next form.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { firstValueFrom } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import { AdvancedSettingRow, type BotCreateFormProps, TradeButton, useEarlierAmount } from '@/features/bots';
import {
  type InfinityUserParams,
  infinityRateError,
  infinityStopErrors,
} from '@/lib/bot-trading/grid/GridInfinityProcessor';
import { InvestCoinType } from '@/lib/bot-trading/grid/infinityQueries';
import { newInfinityGridAt } from '@/lib/bot-trading/grid/stopOutcome';
import { isSet } from '@/lib/bot-trading/isSet';
import { NO_AMOUNT } from '@/lib/bot-trading/TextAndSliderSyncTool';
import { percentText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { TradeField } from '@/ui/inputs/TradeField';
import { SelectorSheet } from '@/ui/sheets/SelectorSheet';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { Notes } from '@/ui/text/Notes';
import { AmountField } from '../form/AmountField';
import { FieldChoice } from '../form/FieldChoice';
import { StopPriceFields } from '../form/StopPriceFields';
import { outcomeText } from '../outcomeText';
import { gridIds } from '../testIds';
import { InfinityPreview } from './InfinityPreview';
import { investError, investFacts, investShortfall } from './infinityTexts';
import { type InfinityFields, useInfinityParams } from './useInfinityParams';

const styles = StyleSheet.create({ form: { gap: 18 }, stops: { gap: 16 } });

/**
 * Renamed because `quote` is the coin of the pair in the components below.
 */
const { both, quote: quoteOnly } = InvestCoinType;

interface Props extends BotCreateFormProps {
  /**
   * Kept by the parent, so the entries outlast this view when the user switches tabs.
   */
  fields: InfinityFields;
  onChange: (change: Partial<InfinityFields>) => void;
  isBusy: boolean;
  onCreate: (params: InfinityUserParams) => void;
}

interface SideProps extends Pick<Props, 'fields' | 'symbol' | 'onChange'> {
  /** The investment that the form shows. */
  invest: string;
}

/** Choice of the coins that pay. It is remembered. */
function SideChip({ fields, symbol, onChange, invest }: SideProps) {
  const $st = useStr();
  const appSheet = useAppSheet();
  const { baseDisplay: base, quote } = symbol;
  // There are just two texts. Wherever the chip reads the choice, anything other than `both`
  // counts as paying with the quote coin alone.
  const texts = { [both]: $st('trade_invest_side_both'), [quoteOnly]: $st('trade_invest_side_only', { quote }) };
  const setSide = (investCoinType: InvestCoinType) => {
    // The slider's share would be another sum of other coins.
    const isOtherSum = fields.amount.moved === 'slider' && investCoinType !== fields.investCoinType;
    // Choice and amount go out in one change, so no render sees the new coins with the old share.
    // Spreading `false` adds nothing, which leaves the amount untouched in the other case.
    onChange({ investCoinType, ...(isOtherSum && { amount: { ...NO_AMOUNT, text: invest } }) });
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: what is stored counts once, when the form opens
  useEffect(() => {
    // Only a stored `both` alters the form. With nothing stored, or with the quote coin, the
    // choice that the form opened with stands.
    const reading = LocalStorageManager.get(LocalStorageKey.IG_INVEST_COIN_TYPE).subscribe((stored) => {
      if (stored === both) setSide(both);
    });
    // Ends the reading with the chip, so that a late answer doesn't change a form that has been
    // left.
    return () => reading.unsubscribe();
  }, []);
  const choose = async () => {
    const side = await firstValueFrom(
      SelectorSheet({
        appSheet,
        title: $st('trade_ig_invest_side_alert_title'),
        content: $st('trade_ig_invest_side_alert_content', { base, quote }),
        items: ([quoteOnly, both] as const).map((key) => ({ key, name: texts[key] })),
        defaultKey: fields.investCoinType === both ? both : quoteOnly,
      }),
    );
    // Leaving the sheet without a choice changes neither the form nor what is stored.
    if (!side) return;
    setSide(side);
    // Not awaited: the form has already changed and doesn't depend on the storage.
    void LocalStorageManager.set(LocalStorageKey.IG_INVEST_COIN_TYPE, side);
  };
  return (
    <FieldChoice
      testID={gridIds.side}
      text={texts[fields.investCoinType === both ? both : quoteOnly]}
      onPress={() => void choose()}
    />
  );
}

/** Form for an infinity grid with settings by hand. */
export function IGManualItemView({ symbol, tradeAPI, fields, onChange, isBusy, onCreate }: Props) {
  const $st = useStr();
  const { quote, precision } = symbol;
  // Derived anew from the entries on each render; nothing calculated is kept in state, so it can't
  // fall behind the fields.
  const params = useInfinityParams(fields, symbol, tradeAPI);
  const setAmount = (amount: InfinityFields['amount']) => onChange({ amount });
  const { currentPrice, fee, minInvest: least, totalAvailable: available } = params;
  // Gets the limits and places of the current pair together with the setter of the amount.
  // Whatever text it returns appears as a note below the investment.
  const missing = useEarlierAmount(fields.amount, { least, available, places: precision }, quote, setAmount);
  // Folding only hides the stop prices. They stay in `fields` and so still count in `params`.
  const [isUnfolded, setUnfolded] = useState(false);
  // The grid has to begin below the market, so an equal price is an error as well: at a price of
  // 100, a low of 100 is refused and 99.9 is not. While either value is missing there is no error,
  // which keeps an untouched form quiet.
  const isAbove = isSet(currentPrice) && isSet(fields.low) && new SafeDecimal(fields.low).gte(currentPrice);
  const errors = infinityStopErrors(params, $st);
  // Serves both stop fields. Each passes its own typed price, and the result is calculated with
  // the current parameters of the form.
  const outcomeAt = (stop: string) => outcomeText(newInfinityGridAt(stop, params), quote, $st);
  // The factor is twice the fee, in percent: a fee of 0.001 gives 0.2. Rounding goes up so that
  // the hint never names less than that: 0.000777 gives 0.1554 and shows 0.16. While the fee is
  // unknown there is no figure.
  const leastProfit = SafeDecimal.known(fee)?.mul(200).toDP(2, SafeDecimal.ROUND_CEIL);
  return (
    <View style={styles.form}>
      <TradeField
        testID={gridIds.bottom}
        label={`${$st('grid_order_low')} (${quote})`}
        value={fields.low}
        precision={precision}
        error={isAbove ? $st('ig_trading_out_of_bounds_error') : undefined}
        onTextChanged={(low) => onChange({ low })}
      />
      <TradeField
        testID={gridIds.profit}
        label={$st('ig_trading_profit_per_rate_placeholder')}
        value={fields.profit}
        precision={1}
        hint={$st('grid_infinity_least_profit', { min: percentText(leastProfit) })}
        error={infinityRateError(params, $st)}
        onTextChanged={(profit) => onChange({ profit })}
      />
      <AmountField
        label={`${$st('trading_total_investment')} (${quote})`}
        value={params.invest}
        precision={precision}
        error={investError(params, $st)}
        hasSlider={fields.investCoinType === quoteOnly}
        share={params.investPercent}
        facts={investFacts(params, $st)}
        shortfall={investShortfall(params)}
        renderSuffixView={() => <SideChip {...{ fields, symbol, onChange }} invest={params.invest} />}
        onChange={setAmount}
      />
      {missing && <Notes lines={[missing]} />}
      <AdvancedSettingRow
        testID={gridIds.advanced}
        localStorageKey={LocalStorageKey.IG_MANUAL_ADVANCED_SETTING}
        isAdvanced={isUnfolded}
        onIsAdvancedChanged={setUnfolded}
      />
      {isUnfolded && (
        <View style={styles.stops}>
          <StopPriceFields
            settings={fields}
            quote={quote}
            precision={precision}
            stopLossError={errors.stopLoss}
            takeProfitError={errors.takeProfit}
            stopLossHint={outcomeAt(fields.stopLostPrice)}
            takeProfitHint={outcomeAt(fields.takeProfitPrice)}
            onChange={onChange}
          />
        </View>
      )}
      <InfinityPreview params={params} />
      <TradeButton text={$st('trade_create')} isBusy={isBusy} onPress={() => onCreate(params)} />
    </View>
  );
}
