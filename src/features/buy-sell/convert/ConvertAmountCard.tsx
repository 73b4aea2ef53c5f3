import { useRef, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { AppReportEventName } from '@/core/reports/eventNames';
import { ReportManager } from '@/core/reports/ReportManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { amountText } from '@/lib/common/figures';
import { parseBaseDisplay } from '@/lib/trade/symbolNames';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { Icon } from '@/ui/icons/Icon';
import { FieldNote } from '@/ui/inputs/FieldNote';
import { NumberInput, type NumberInputHandle } from '@/ui/inputs/NumberInput';
import { Text } from '@/ui/text/Text';
import { explainAvailableBalance } from '../parts/explainAvailableBalance';
import { FakeInputCursor } from '../parts/FakeInputCursor';
import { convertIds } from './testIds';
import { useAddFundsSheet } from './useAddFundsSheet';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { padding: 16, borderRadius: 16, backgroundColor: theme.c_F8F9FB_1B1C1F },
    row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
    title: { flex: 1, fontSize: 14, lineHeight: 20, color: theme.accentSub },
    available: { flexShrink: 1, minHeight: 24, flexDirection: 'row', alignItems: 'center', gap: 4 },
    availableText: { flexShrink: 1, fontSize: 13, lineHeight: 18, textAlign: 'right', color: theme.accentSub },
    amountRow: { marginTop: 10, minHeight: 48, flexDirection: 'row', alignItems: 'center', gap: 12 },
    chosen: { maxWidth: '50%' },
    coin: { flexShrink: 1, minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 6 },
    coinName: { flexShrink: 1, fontSize: 17, lineHeight: 24, fontWeight: '700', color: theme.accent },
    field: { flex: 1, height: 48, paddingHorizontal: 0, borderWidth: 0 },
    typed: { textAlign: 'right', fontWeight: '700', color: theme.accent },
    shown: { flex: 1 },
    cursor: { position: 'absolute', right: 0 },
    most: { alignSelf: 'flex-end', minHeight: 32, paddingHorizontal: 4, justifyContent: 'center' },
    mostText: { fontSize: 14, fontWeight: '700', color: theme.primary },
  });

/** Points of the page's width that the coin and the margins take beside the amount. */
const TAKEN = 165;
const USUAL_WIDTH = 390;
/** The width of a digit, as a part of its font size. */
const DIGIT = 0.58;

/** The largest font size in which the whole amount fits: cut off, it would read as another one. */
const fontSizeOf = ({ length }: string, width: number): number =>
  Math.max(16, Math.min(30, Math.floor((Math.min(width, USUAL_WIDTH) - TAKEN) / (length * DIGIT))));

interface Props {
  /** "from" or "to", for tests. */
  name: string;
  title: string;
  /** Empty before a coin is chosen. */
  coin: string;
  /** Lets the user choose another coin. Absent if the coin can't be changed. */
  onCoinPress?: () => void;
  value: string;
  /** Called with the typed amount. Absent if the amount is only shown. */
  onChangeText?: (amount: string) => void;
  decimals?: number;
  /** Balance of the coin. If this is set, the card shows the balance, even while its amount isn't known. */
  balance?: { available: string | undefined };
  /** Largest amount that the user can give. */
  most?: string;
  error?: string;
}

function Available({ coin, available }: { coin: string; available: string | undefined }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const { showAddFundsSheet } = useAddFundsSheet();
  const add = () => {
    void ReportManager.report(AppReportEventName.add_funds_button);
    showAddFundsSheet(coin || 'USDT');
  };
  return (
    <>
      <TouchableOpacity
        accessibilityLabel={$st('convert_available_why')}
        hitSlop={10}
        onPress={explainAvailableBalance}
      >
        <Icon name="info" size={14} color={theme.accentSub} />
      </TouchableOpacity>
      <TouchableOpacity testID={convertIds.available} hitSlop={8} style={styles.available} onPress={add}>
        <Text style={styles.availableText}>
          {$st('convert_available', { amount: amountText(available, parseBaseDisplay(coin)) })}
        </Text>
        <Icon name="plus" size={14} color={theme.primary} />
      </TouchableOpacity>
    </>
  );
}

/** One side of a conversion: a coin, and how much of it. */
export function ConvertAmountCard({ name, title, coin, value, balance, most, error, ...props }: Props) {
  const { onCoinPress, onChangeText, decimals } = props;
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const field = useRef<NumberInputHandle>(null);
  const [isFocused, setFocused] = useState(false);
  const fontSize = fontSizeOf(value, useWindowDimensions().width);
  return (
    <View style={styles.card}>
      <View style={styles.row}>
        <Text style={styles.title}>{title}</Text>
        {balance && <Available coin={coin} available={balance.available} />}
      </View>
      <View style={styles.amountRow}>
        <TouchableOpacity
          testID={convertIds.coin(name)}
          style={[styles.coin, coin !== '' && styles.chosen]}
          onPress={onCoinPress}
        >
          {coin !== '' && <IconCoinMarket target={coin} size={24} />}
          <Text numberOfLines={1} style={styles.coinName}>
            {parseBaseDisplay(coin) || $st('buy_crypto_choose_asset_title')}
          </Text>
          {onCoinPress && <Icon name="chevronDown" size={16} color={theme.accentSub} />}
        </TouchableOpacity>
        {onChangeText ? (
          <>
            <NumberInput
              ref={field}
              value={value}
              precision={decimals}
              style={styles.field}
              inputStyle={[styles.typed, { fontSize }]}
              isWrong={!!error}
              inputProps={{ testID: convertIds.amount(name), accessibilityLabel: title, accessibilityHint: error }}
              onChanged={onChangeText}
              onFocus={() => setFocused(true)}
              onBlur={() => setFocused(false)}
            />
            {value === '' && !isFocused && <FakeInputCursor style={styles.cursor} />}
          </>
        ) : (
          <Text testID={convertIds.amount(name)} style={[styles.typed, styles.shown, { fontSize }]}>
            {value}
          </Text>
        )}
      </View>
      <FieldNote error={error} />
      {onChangeText && most !== undefined && most !== '0' && (
        <TouchableOpacity testID={convertIds.most} hitSlop={6} style={styles.most} onPress={() => onChangeText(most)}>
          <Text style={styles.mostText}>{$st('convert_crypto_max')}</Text>
        </TouchableOpacity>
      )}
      {/* Keeps the place of "Max" until the balance is known: the button below would move under a finger. */}
      {balance && balance.available === undefined && <View style={styles.most} />}
    </View>
  );
}
