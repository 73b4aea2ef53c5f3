/*
 * Lets the user type a fee rate or pick a preset, then asks how widely it should apply and sends
 * it to the service. The field's text, in percent, is the one piece of state; the rate to send,
 * the marked preset and the confirm button are all derived from it through feeRateOf. Percentages
 * are for the eye, while defaultFee, the request and onSaved deal in fractions.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { filter, switchMap } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import type { Desk } from '@/features/bots';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { TradeField } from '@/ui/inputs/TradeField';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';
import { SelectorSheet } from '@/ui/sheets/SelectorSheet';
import { SheetContentWrap } from '@/ui/sheets/SheetContentWrap';
import { Text } from '@/ui/text/Text';

/** Fee rates to choose from, in percent. */
const PRESETS = ['0.25', '0.2', '0.15', '0.1', '0.075', '0.05', '0.025', '0.02', '0.01'];

/**
 * Keys of the two choices in the second sheet. The request carries them as numbers: 1 for the
 * whole exchange, 0 for this order.
 */
const ONE = 'order';
const ALL = 'exchange';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    text: { fontSize: 14, lineHeight: 20, color: theme.accentSub },
    presets: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, marginVertical: 16 },
    preset: {
      width: '31%',
      height: 36,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 8,
      backgroundColor: theme.c_F2F4F7_26282C,
    },
    chosen: { backgroundColor: theme.primary },
    presetText: { fontSize: 14, color: theme.accent },
    chosenText: { color: '#FFFFFF' },
  });

/** The fee rate as the service wants it, a fraction; nothing for a text that is no rate. */
export function feeRateOf(percent: string): string | undefined {
  // An empty field or a lone "." has no digit and is turned away before it reaches the decimal
  // parser.
  if (!/\d/.test(percent)) return undefined;
  // "0.075" becomes "0.00075". Decimal arithmetic avoids the rounding errors that floats could
  // bring into the rate.
  const rate = new SafeDecimal(percent).div(100);
  // Zero is a valid fee, a negative one is not.
  return rate.gte(0) ? rate.toString() : undefined;
}

/**
 * The rate given to onSaved is a fraction like defaultFee, as a number.
 */
interface Props {
  exchange: string;
  orderId: string;
  /** Fee rate with which the field is filled in, as a fraction. */
  defaultFee: number | undefined;
  desk: Desk;
  onSaved: (rate: number) => void;
}

/** Sets the fee rate that an exchange doesn't tell: for one bot, or for all on that exchange. */
export function UserFeeRateSheet({ exchange, orderId, defaultFee, desk, onSaved }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // Turns a fraction of 0.00075 into the text "0.075". It is read on the first render, so a later
  // defaultFee doesn't overwrite what the user typed.
  const [percent, setPercent] = useState(defaultFee ? new SafeDecimal(defaultFee).mul(100).toString() : '');
  const rate = feeRateOf(percent);
  // Nothing is sent until a scope has been chosen. Leaving the selector without a choice gives
  // undefined, which the filter drops, so this sheet stays as it was. The rate is the one from the
  // render in which the button was pressed.
  const save = () => {
    if (rate === undefined) return;
    SelectorSheet({
      appSheet: desk.sheet,
      title: $st('profit_adjust_title'),
      content: $st('profit_adjust_define_warning_content', { exchange: ExchangeID.standardName(exchange) }),
      items: [
        { key: ONE, name: $st('profit_adjust_define_warning_just_order') },
        { key: ALL, name: $st('profit_adjust_define_warning_apply_all') },
      ],
      defaultKey: ONE,
    })
      .pipe(
        filter((choice) => choice !== undefined),
        switchMap((choice) =>
          ProgressHud.during(desk.api.userDefineGridFeeRate(orderId, choice === ALL ? 1 : 0, rate)),
        ),
      )
      .subscribe({
        // The service can answer without error and still refuse. Such an answer and a failed
        // request show the same toast, and onSaved isn't called.
        next: (isSaved) => (isSaved ? onSaved(Number(rate)) : toast($st('grid_err_error_manual'))),
        error: () => toast($st('grid_err_error_manual')),
      });
  };
  return (
    <SheetContentWrap
      title={$st('profit_adjust_title')}
      keyboardShouldPersistTaps="handled"
      content={
        <View>
          <Text style={styles.text}>{$st('profit_adjust_content')}</Text>
          <View style={styles.presets}>
            {PRESETS.map((preset) => {
              // Compares values instead of texts, so a typed "0.10" also marks the preset "0.1".
              // An invalid text marks none.
              const isChosen = rate !== undefined && new SafeDecimal(rate).mul(100).eq(preset);
              return (
                <TouchableOpacity
                  key={preset}
                  accessibilityRole="radio"
                  aria-checked={isChosen}
                  style={[styles.preset, isChosen && styles.chosen]}
                  onPress={() => setPercent(preset)}
                >
                  <Text style={[styles.presetText, isChosen && styles.chosenText]}>{preset}%</Text>
                </TouchableOpacity>
              );
            })}
          </View>
          <TradeField label={$st('profit_adjust_hint')} value={percent} precision={6} onTextChanged={setPercent} />
        </View>
      }
      cancelButton={$st('trade_cancel')}
      onCancel={desk.sheet.dismissAll}
      confirmButton={$st('button_ok')}
      confirmDisabled={rate === undefined}
      onConfirm={save}
    />
  );
}
