/*
 * Draws the form for a grid that is set up field by field, with or without a `trend`. The entries
 * belong to the parent: changes go up through `onChange` or `onAdvancedChange` and return as
 * `fields`. From these `useGridParams` makes the parameters on which errors, hints, preview and
 * creation are based. The only state kept here is whether the advanced settings are unfolded.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import {
  AdvancedSettingRow,
  type BotCreateFormProps,
  TradeButton,
  typedConditionText,
  useEarlierAmount,
} from '@/features/bots';
import { GridClassicProcessor } from '@/lib/bot-trading/grid/GridClassicProcessor';
import type { GRID_TREND } from '@/lib/trade/wireBotSettings';
import { Notes } from '@/ui/text/Notes';
import { gridIds } from '../testIds';
import { followedFields } from './followedFields';
import { GridAdvancedParamsComponent } from './GridAdvancedParamsComponent';
import { GridBasicParamsComponent } from './GridBasicParamsComponent';
import { GridPreview } from './GridPreview';
import { InvestmentField } from './InvestmentField';
import { useCreateGrid } from './useCreateGrid';
import { type AdvancedSettings, type GridFields, useGridParams } from './useGridParams';
import { useOutcomeText } from './useOutcomeText';

const styles = StyleSheet.create({ form: { gap: 18 } });

interface Props extends BotCreateFormProps {
  trend?: GRID_TREND;
  fields: GridFields;
  onChange: (change: Partial<GridFields>) => void;
  /**
   * Apart from `onChange` because these settings are nested in `fields`: there, `advanced` could
   * only be given as a whole.
   */
  onAdvancedChange: (change: Partial<AdvancedSettings>) => void;
}

/** Form for a grid with settings by hand. */
export function GridTradingClassicManual({ trend, fields, onChange, onAdvancedChange, ...host }: Props) {
  const $st = useStr();
  const { symbol, tradeAPI } = host;
  // A missing count turns into `NaN` and an empty text into 0, so neither passes for a real count.
  const followedCount = Number(followedFields(host.followOrder).count);
  const params = useGridParams(fields, symbol, tradeAPI, { trend, followedCount });
  const errors = GridClassicProcessor.fieldErrors(params, $st);
  const setAmount = (amount: GridFields['amount']) => onChange({ amount });
  const { minInvest: least, totalAvailable: available, earnPrecision: places } = params;
  // This hook also gets `setAmount`, so the amount can change without the user typing. What it
  // returns is the text for the note below the field.
  const missing = useEarlierAmount(fields.amount, { least, available, places }, params.earnCoinDisplay, setAmount);
  // Both hints are worked out even while the advanced settings are folded, since hooks must run in
  // the same order on each render.
  const stopLossHint = useOutcomeText(fields.advanced.stopLostPrice, params);
  const takeProfitHint = useOutcomeText(fields.advanced.takeProfitPrice, params);
  // Puts the answer about the opening trade into the form. With "0.05" stored, the next attempt
  // finds a limit and doesn't ask again. Choosing no limit leaves an empty field as it was, so
  // this isn't called and the question returns.
  const onSlippageChosen = (openPriceLimit: string) => onAdvancedChange({ openPriceLimit });
  const { create, isBusy } = useCreateGrid(host, { params, onSlippageChosen });
  // If the form has the settings of another grid, the advanced settings are open at first, so that the user sees all
  // that was taken over.
  const isFollowing = host.followOrder?.order !== undefined;
  // `isFollowing` sets only the first value; later the user's choice counts. The row below gets no
  // storage key in that case, which keeps this special start apart from the usual stored setting.
  const [isUnfolded, setUnfolded] = useState(isFollowing);
  return (
    <View style={styles.form}>
      <GridBasicParamsComponent range={fields} params={params} errors={errors} onChange={onChange} />
      <InvestmentField params={params} error={errors.invest} onChange={setAmount} />
      {missing && <Notes lines={[missing]} />}
      <AdvancedSettingRow
        testID={gridIds.advanced}
        localStorageKey={isFollowing ? undefined : LocalStorageKey.GRID_PRO_MANUAL_ADVANCED_SETTING}
        isAdvanced={isUnfolded}
        onIsAdvancedChanged={setUnfolded}
      />
      {isUnfolded && (
        <GridAdvancedParamsComponent
          settings={fields.advanced}
          quote={symbol.quote}
          earnCoin={params.earnCoinDisplay}
          precision={symbol.precision}
          isShort={trend === 'short'}
          triggerError={errors.trigger}
          triggerHint={typedConditionText(params, $st)}
          stopLossError={errors.stopLoss}
          takeProfitError={errors.takeProfit}
          stopLossHint={stopLossHint}
          takeProfitHint={takeProfitHint}
          onChange={onAdvancedChange}
        />
      )}
      <GridPreview params={params} />
      <TradeButton text={$st('trade_create')} isBusy={isBusy} onPress={create} />
    </View>
  );
}
