import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { type AmountInput, TextAndSliderSyncTool } from '@/lib/bot-trading/TextAndSliderSyncTool';
import { amountText } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { MessageKey } from '@/locales/en';
import { TradeField } from '@/ui/inputs/TradeField';
import { TradeSlider } from '@/ui/inputs/TradeSlider';
import { toastBottom } from '@/ui/overlays/toast';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { botIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    slider: { marginTop: 14, marginBottom: 8 },
    noSlider: { height: 24 },
    name: { fontSize: 13, color: theme.accentSub },
    value: { fontSize: 13 },
  });

interface AmountLimits {
  coin: string;
  /** Decimals of the amount. */
  places: number;
  /** The most that can be moved. While it isn't known nothing can be moved, unless there is a quota. */
  most: string | undefined;
  /** The most that the other side takes: a second limit beside `most`. The text `tooMuch` takes {max} and {quote}. */
  quota?: { most: string; tooMuch: MessageKey };
  /** Name of `most`, where that isn't the user's own balance. */
  mostName?: MessageKey;
  least?: string;
  /** The amount has to be a multiple of this: the field shows exactly what is sent. */
  step?: string;
  /** Text for an amount above `most`. It takes {max} and {quote}. */
  tooMuch?: MessageKey;
  /** Text for users who confirm without an amount. */
  missing?: MessageKey;
  /** Begins with all that can be moved, and follows it until the user changes the amount. */
  startsFull?: boolean;
  /** Begins with this amount. */
  startsWith?: string;
}

const ALL: AmountInput = { moved: 'slider', text: '', slider: 1 };

/** An amount that the user types or sets with the slider, and its error. */
export function useAmountEntry(limits: AmountLimits) {
  const { coin, places, most, quota, least = '', step, tooMuch = 'fsa_order_add_position_max' } = limits;
  const { missing = 'fsa_order_add_position_none_input' } = limits;
  const $st = useStr();
  const [input, onInput] = useState<AmountInput>(
    limits.startsFull ? ALL : { moved: 'text', text: limits.startsWith ?? '', slider: 0 },
  );
  const [entered, share] = TextAndSliderSyncTool.gridInvestAndInvestPercent(input, most, places);
  const inSteps = step && entered ? new SafeDecimal(entered).divToInt(step).mul(step).toString() : entered;
  const text = input.moved === 'slider' && inSteps !== '0' ? inSteps : entered;
  const amount = new SafeDecimal(text);
  const min = amountText(least, coin, { rounding: SafeDecimal.ROUND_CEIL });
  const hint = least ? $st('fsa_order_add_position_range_min', { min }) : undefined;
  const isWaiting = most === undefined && !quota;
  const tooMuchOf = (max: string, key: MessageKey) =>
    $st(key, { max: amountText(max, coin, { unit: false }), quote: coin });
  const errorOf = () => {
    if (!text || isWaiting) return undefined;
    if (most !== undefined && amount.gt(most)) return tooMuchOf(most, tooMuch);
    if (quota && amount.gt(quota.most)) return tooMuchOf(quota.most, quota.tooMuch);
    if (least && amount.lt(least)) return hint;
    return step && !amount.eq(inSteps) ? $st('amount_in_steps', { step: amountText(step, coin) }) : undefined;
  };
  const error = errorOf();
  return {
    coin,
    places,
    most,
    mostName: limits.mostName,
    text,
    // The slider stays where the user has left it.
    share: input === ALL && text ? 1 : share,
    hint,
    error,
    onInput,
    isWaiting,
    isReady: amount.gt(0) && !error,
    /** Hands an amount within the limits over, or says what is wrong. */
    take(use: (amount: string) => void): void {
      if (error) toastBottom(error);
      else if (!amount.gt(0)) toastBottom($st(missing));
      else if (!isWaiting) use(amount.toDecimalPlaces(places, SafeDecimal.ROUND_DOWN).toString());
    },
  };
}

/** The field for an amount, its slider, and the most that it can be. */
export function AmountEntry({ coin, places, most, mostName, error, ...entry }: ReturnType<typeof useAmountEntry>) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  return (
    <View>
      <TradeField
        testID={botIds.amount}
        label={`${$st('fsa_order_add_position_total_need')} (${coin})`}
        value={entry.text}
        precision={places}
        error={error}
        hint={entry.hint}
        onTextChanged={(text) => entry.onInput({ moved: 'text', text, slider: 0 })}
      />
      {most === undefined && !entry.isWaiting ? (
        // Without a known maximum, the slider has nothing to show a share of.
        <View style={[styles.slider, styles.noSlider]} />
      ) : (
        <TradeSlider
          style={styles.slider}
          mainColor={error ? theme.warning : theme.primary}
          bgColor={theme.secondarySub}
          progress={entry.share}
          onProgressChanged={({ nativeEvent }) =>
            entry.onInput({ moved: 'slider', text: '', slider: nativeEvent.progress })
          }
        />
      )}
      <LeftRightTextRow
        leftText={$st(mostName ?? 'sr_order_add_position_max')}
        rightText={most === undefined ? UNKNOWN_FIGURE : amountText(most, coin)}
        leftTextStyle={styles.name}
        rightTextStyle={styles.value}
      />
    </View>
  );
}
