import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { AdvancedSettingRow, type BotCreateFormProps, TradeButton } from '@/features/bots';
import { GridClassicProcessor } from '@/lib/bot-trading/grid/GridClassicProcessor';
import { profitPerGridDesc } from '@/lib/bot-trading/grid/profitPerGrid';
import { FieldNote, TradeField } from '@/ui/inputs/TradeField';
import { gridIds } from '../testIds';
import { GridAdvancedParamsComponent } from './GridAdvancedParamsComponent';
import { GridPreview } from './GridPreview';
import { InvestmentField } from './InvestmentField';
import { useCreateGrid } from './useCreateGrid';
import { type AdvancedSettings, type GridFields, useGridParams } from './useGridParams';

const styles = StyleSheet.create({
  form: { gap: 18 },
  range: { flexDirection: 'row', gap: 12 },
  price: { flex: 1, minWidth: 0 },
});

interface Props extends BotCreateFormProps {
  fields: GridFields;
  onChange: (change: Partial<GridFields>) => void;
  onAdvancedChange: (change: Partial<AdvancedSettings>) => void;
}

/** A grid by hand. */
export function GridTradingClassicManual({ fields, onChange, onAdvancedChange, ...host }: Props) {
  const $st = useStr();
  const { symbol, tradeAPI } = host;
  const params = useGridParams(fields, symbol, tradeAPI);
  const errors = GridClassicProcessor.fieldErrors(params, $st);
  const onSlippageChosen = (openPriceLimit: string) => onAdvancedChange({ openPriceLimit });
  const { create, isBusy } = useCreateGrid(host, { params, onSlippageChosen });
  const [isUnfolded, setUnfolded] = useState(false);
  const profit = profitPerGridDesc(params.profitPerGrid);
  const priceField = (testID: string, name: 'bottom' | 'top', label: string) => (
    <TradeField
      testID={testID}
      style={styles.price}
      label={`${label} (${symbol.quote})`}
      value={fields[name]}
      precision={symbol.precision}
      isWrong={!!errors.range}
      onTextChanged={(text) => onChange({ [name]: text })}
    />
  );
  return (
    <View style={styles.form}>
      <View>
        <View style={styles.range}>
          {priceField(gridIds.bottom, 'bottom', $st('grid_order_low'))}
          {priceField(gridIds.top, 'top', $st('grid_order_high'))}
        </View>
        <FieldNote error={errors.range} />
      </View>
      <TradeField
        testID={gridIds.count}
        label={$st('gird_row_count')}
        value={fields.count}
        precision={0}
        error={errors.count}
        hint={
          profit
            ? $st('grid_form_profit', { profit, grids: Number(fields.count) - 1 })
            : $st('grid_form_count_hint', { max: params.realMaxGrids })
        }
        onTextChanged={(count) => onChange({ count })}
      />
      <InvestmentField params={params} error={errors.invest} onChange={(amount) => onChange({ amount })} />
      <AdvancedSettingRow
        testID={gridIds.advanced}
        localStorageKey={LocalStorageKey.GRID_PRO_MANUAL_ADVANCED_SETTING}
        isAdvanced={isUnfolded}
        onIsAdvancedChanged={setUnfolded}
      />
      {isUnfolded && (
        <GridAdvancedParamsComponent
          settings={fields.advanced}
          quote={symbol.quote}
          precision={symbol.precision}
          triggerError={errors.trigger}
          stopLossError={errors.stopLoss}
          takeProfitError={errors.takeProfit}
          onChange={onAdvancedChange}
        />
      )}
      <GridPreview params={params} />
      <TradeButton text={$st('trade_create')} isBusy={isBusy} onPress={create} />
    </View>
  );
}
