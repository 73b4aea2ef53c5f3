/*
 * Draws the part of the purchase form where the coin is chosen and the dollars are typed. The
 * amount is owned by the parent: typing and the quick buttons both report through onChangeText,
 * and the new text comes back as value. The only state kept here is whether the field has the
 * focus, which decides if a fake cursor is drawn. A press anywhere in the amount area is passed on
 * to the number field through a ref.
 */
import { memo, useRef, useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { parseBaseDisplay } from '@/lib/trade/symbolNames';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { Icon } from '@/ui/icons/Icon';
import { NumberInput, type NumberInputHandle } from '@/ui/inputs/NumberInput';
import { HairLineDivider } from '@/ui/layout/HairLineDivider';
import { Text } from '@/ui/text/Text';
import { FakeInputCursor } from '../parts/FakeInputCursor';
import { buyIds } from './testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { borderRadius: 16, overflow: 'hidden', backgroundColor: theme.c_F8F9FB_1B1C1F },
    coin: { minHeight: 60, paddingHorizontal: 16, flexDirection: 'row', alignItems: 'center', gap: 8 },
    label: { flex: 1, fontSize: 14, lineHeight: 20, color: theme.accentSub },
    coinName: { fontSize: 17, lineHeight: 24, fontWeight: '700', color: theme.accent },
    amount: { paddingHorizontal: 16, paddingTop: 14, paddingBottom: 10 },
    field: { height: 48, paddingHorizontal: 0, borderWidth: 0 },
    dollar: { marginRight: 6, fontWeight: '700', color: theme.accent },
    typed: { fontWeight: '700', color: theme.accent },
    none: { color: theme.accentSub },
    line: { flexDirection: 'row', alignItems: 'center' },
    number: { flex: 1, justifyContent: 'center' },
    cursor: { position: 'absolute', left: -4 },
    quick: {
      flexDirection: 'row',
      gap: 1,
      backgroundColor: theme.divider,
      borderTopWidth: 1,
      borderColor: theme.divider,
    },
    quickButton: {
      flex: 1,
      minHeight: 44,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: theme.c_F8F9FB_1B1C1F,
    },
    quickText: { fontSize: 14, fontWeight: '500', color: theme.primary },
  });

/** The longer the amount, the smaller it is written. */
const fontSizeOf = ({ length }: string): number => {
  // The length includes the dollar sign that the caller puts in front. An amount of 11 characters
  // makes 12 and is written at 30, one of 12 makes 13 and drops to 24, one of 16 drops to 20, and
  // one of 20 drops to 16.
  if (length > 20) return 16;
  if (length > 16) return 20;
  return length > 12 ? 24 : 30;
};

/**
 * Number of decimals that the amount field is given as its precision.
 */
const CENTS = 2;

/**
 * A button below the amount. Its value is a function, so the amount is worked out at the press and
 * can follow a balance that has changed since the button was drawn.
 */
export interface QuickAmount {
  label: string;
  /** Gives the amount when the user presses the button. */
  value: () => string;
  /** Name of the button in tests. */
  name: string;
}

interface Props {
  coin: string;
  onChooseCoinPress: () => void;
  value: string;
  /** Whether the amount can't be paid. The note below tells why. */
  isWrong: boolean;
  /**
   * Gets typed text and quick amounts alike, so the parent can't tell from this call which of the
   * two it was.
   */
  onChangeText: (amount: string) => void;
  /**
   * An empty list hides the whole row of buttons, and with it the place kept by awaitsQuickAmount.
   */
  quickAmounts: readonly QuickAmount[];
  /** Another quick amount is still to come: its place is kept, so that none moves under a finger. */
  awaitsQuickAmount: boolean;
}

/** Fields for the coin and the amount in dollars. New prices don't draw them again. */
export const InputArea = memo(function InputArea({ coin, value, quickAmounts, ...props }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  // The text field is smaller than the area around it. Through this handle, a press on the label
  // or the dollar sign focuses the field too.
  const field = useRef<NumberInputHandle>(null);
  // The fake cursor shows only while the field is empty and without focus. Once focused, the field
  // has a cursor of its own, and two would be seen without this state.
  const [isFocused, setFocused] = useState(false);
  const label = $st('buy_crypto_amount_label');
  // Measured with the dollar sign, because the sign and the number share one line and one font
  // size.
  const fontSize = fontSizeOf(`$${value}`);
  return (
    <View style={styles.card}>
      <TouchableOpacity testID={buyIds.coin} style={styles.coin} onPress={props.onChooseCoinPress}>
        <Text style={styles.label}>{$st('buy_cyrpto_choose_crypto')}</Text>
        <IconCoinMarket target={coin} size={24} />
        <Text style={styles.coinName}>{parseBaseDisplay(coin)}</Text>
        <Icon name="chevronDown" size={16} color={theme.accentSub} />
      </TouchableOpacity>
      <HairLineDivider />
      <TouchableOpacity
        accessible={false}
        focusable={false}
        role="none"
        style={styles.amount}
        onPress={() => field.current?.requestFocus()}
      >
        <Text style={styles.label}>{label}</Text>
        <View style={styles.line}>
          <Text style={[styles.dollar, { fontSize }, value === '' && styles.none]}>$</Text>
          <View style={styles.number}>
            {value === '' && !isFocused && <FakeInputCursor style={styles.cursor} />}
            <NumberInput
              ref={field}
              value={value}
              precision={CENTS}
              isWrong={props.isWrong}
              style={styles.field}
              inputStyle={[styles.typed, { fontSize }]}
              inputProps={{ testID: buyIds.amount, accessibilityLabel: label, placeholder: '0' }}
              onChanged={props.onChangeText}
              onFocus={() => setFocused(true)}
              onBlur={() => setFocused(false)}
            />
          </View>
        </View>
      </TouchableOpacity>
      {quickAmounts.length > 0 && (
        <View style={styles.quick}>
          {quickAmounts.map(({ name, label: text, value: amount }) => (
            <TouchableOpacity
              key={name}
              testID={buyIds.quick(name)}
              style={styles.quickButton}
              onPress={() => {
                // The keyboard is closed first, as a quick amount replaces what was typed and
                // needs no more typing.
                Keyboard.dismiss();
                props.onChangeText(amount());
              }}
            >
              <Text style={styles.quickText}>{text}</Text>
            </TouchableOpacity>
          ))}
          {props.awaitsQuickAmount && <View style={styles.quickButton} />}
        </View>
      )}
    </View>
  );
});
