import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { type BotCreateFormProps, TradeButton } from '@/features/bots';
import { GridClassicProcessor } from '@/lib/bot-trading/grid/GridClassicProcessor';
import { profitPerGridDesc } from '@/lib/bot-trading/grid/profitPerGrid';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { FieldNote, TradeField } from '@/ui/inputs/TradeField';
import { Text } from '@/ui/text/Text';
import { gridIds } from '../testIds';
import { GridAdvancedParamsComponent } from './GridAdvancedParamsComponent';
import { GridPreview } from './GridPreview';
import { InvestmentField } from './InvestmentField';
import { useCreateGrid } from './useCreateGrid';
import { type AdvancedSettings, type GridFields, useGridParams } from './useGridParams';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    form: { gap: 18 },
    range: { flexDirection: 'row', gap: 12 },
    price: { flex: 1, minWidth: 0 },
    advanced: { minHeight: 36, flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', gap: 4 },
    advancedText: { fontSize: 14, fontWeight: '500', color: theme.accent },
  });

const UNFOLDED_KEY = 'grid_pro_manual_advanced_setting';

/** Whether the user works with the advanced settings; remembered. */
function useUnfolded(): [isUnfolded: boolean, toggle: () => void] {
  const [isUnfolded, setUnfolded] = useState(false);
  useEffect(() => {
    const reading = LocalStorageManager.get(UNFOLDED_KEY).subscribe((stored) => setUnfolded(stored === 'true'));
    return () => reading.unsubscribe();
  }, []);
  const toggle = () => {
    setUnfolded(!isUnfolded);
    void LocalStorageManager.set(UNFOLDED_KEY, String(!isUnfolded));
  };
  return [isUnfolded, toggle];
}

interface Props extends BotCreateFormProps {
  fields: GridFields;
  onChange: (change: Partial<GridFields>) => void;
  onAdvancedChange: (change: Partial<AdvancedSettings>) => void;
}

/** A grid by hand. */
export function GridTradingClassicManual({ fields, onChange, onAdvancedChange, ...host }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { symbol, tradeAPI } = host;
  const params = useGridParams(fields, symbol, tradeAPI);
  const errors = GridClassicProcessor.fieldErrors(params, $st);
  const onSlippageChosen = (openPriceLimit: string) => onAdvancedChange({ openPriceLimit });
  const { create, isBusy } = useCreateGrid(host, { params, onSlippageChosen });
  const [isUnfolded, toggle] = useUnfolded();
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
      <TouchableOpacity testID={gridIds.advanced} aria-expanded={isUnfolded} style={styles.advanced} onPress={toggle}>
        <Text style={styles.advancedText}>{$st('grid_form_advanced')}</Text>
        <Icon name={isUnfolded ? 'chevronUp' : 'chevronDown'} size={18} />
      </TouchableOpacity>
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
