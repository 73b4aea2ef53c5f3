/*
 * Shows the optional settings of a martingale: the signal it waits for, its stop loss, its price
 * range and its trigger price. The first three open an editor elsewhere and show the current value
 * in a row, while the trigger price is typed in place. Each editor answers through a callback that
 * becomes a partial change of the form's fields, so no value is kept here. Stop loss and price
 * range each set two fields in a single change.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { SettingJumpItem, typedConditionText } from '@/features/bots';
import { passedTriggerError } from '@/lib/bot-trading/grid/createRequest';
import type { MartingaleUserParams } from '@/lib/bot-trading/martingale/MartingaleAppProcessor';
import { TradeField } from '@/ui/inputs/TradeField';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { martingaleIds } from '../testIds';
import { showMartingaleStopLossSheet } from './MartingaleStopLossSheet';
import { stopLossText } from './martingaleQuestion';
import { rangeText } from './roundPlan';
import type { CommonFields } from './useMartingaleParams';

const styles = StyleSheet.create({ rows: { gap: 4 }, trigger: { marginTop: 10 } });

/**
 * The stop loss sheet gets its figures without a sign: "-10" becomes "10", and a missing loss
 * becomes an empty text. Only the first minus is removed.
 */
const withoutSign = (loss: string | undefined): string => (loss ?? '').replace('-', '');

interface Props {
  params: MartingaleUserParams;
  /**
   * Receives just the fields that were edited; the form has to merge them with the others.
   */
  onChange: (change: Partial<CommonFields>) => void;
}

/** Settings for when a bot begins, at which prices it buys, and at which loss it stops. */
export function MartingaleAdvancedCell({ params, onChange }: Props) {
  const $st = useStr();
  const sheet = useAppSheet();
  // Unset prices become empty texts, as the field and the range picker work with text.
  const { symbol, signal, stopPrice = '', downStopPrice = '', triggerPrice = '' } = params;
  const { base, quote, precision } = symbol;
  // The order of the arguments counts: the first loss belongs to stop_loss_percentage, the second
  // to unrealized_stop_loss_percentage. Both arguments are plain texts, so the compiler wouldn't
  // notice a swap. The sheet's answer is stored as it comes, without a sign being put back here.
  const setStopLoss = () =>
    showMartingaleStopLossSheet(
      sheet,
      withoutSign(params.stop_loss_percentage),
      withoutSign(params.unrealized_stop_loss_percentage),
      (stop_loss_percentage, unrealized_stop_loss_percentage) =>
        onChange({ stop_loss_percentage, unrealized_stop_loss_percentage }),
    );
  // An empty stop loss text falls back to "not set" through ||, whereas the range falls back
  // through ?? and so only if its text is missing altogether.
  return (
    <View style={styles.rows}>
      <SettingJumpItem
        testID={martingaleIds.jump('signal')}
        icon="flashlight"
        title={$st('trade_signal')}
        value={signal?.name ?? $st('martingale_signal_immediately')}
        onPress={() =>
          navigate('MartingaleSignalTypeChoose', {
            base,
            quote,
            curSignal: signal,
            // The chosen signal replaces the former one. While there is none, the row says that
            // the bot starts immediately.
            configure: (chosen) => onChange({ signal: chosen }),
          })
        }
      />
      <SettingJumpItem
        testID={martingaleIds.jump('stopLoss')}
        icon="shield"
        title={$st('martingale_stop_loss_percentage')}
        value={stopLossText(params, $st) || $st('not_set')}
        onPress={setStopLoss}
      />
      <SettingJumpItem
        testID={martingaleIds.jump('range')}
        icon="sliders"
        title={$st('martingale_price_range')}
        tip={$st('martingale_price_range_tip')}
        value={rangeText(params) ?? $st('not_set')}
        onPress={() =>
          navigate('MartingalePriceRangePicker', {
            symbol,
            upStopPrice: stopPrice,
            downStopPrice,
            // The names differ between the two sides: the upper bound is stopPrice in the fields
            // but upStopPrice for the picker, which reports the lower bound first.
            onEnter: (lower, upper) => onChange({ downStopPrice: lower, stopPrice: upper }),
          })
        }
      />
      <TradeField
        testID={martingaleIds.field('trigger')}
        style={styles.trigger}
        label={`${$st('trade_trigger_price')} (${quote}, ${$st('trade_input_optional')})`}
        value={triggerPrice}
        error={passedTriggerError(params, $st)}
        hint={typedConditionText(params, $st)}
        precision={precision}
        tip={{
          title: $st('trade_trigger_price'),
          content: $st('martingale_order_trigger_price_tip'),
          enter: $st('button_ok'),
        }}
        onTextChanged={(text) => onChange({ triggerPrice: text })}
      />
    </View>
  );
}
