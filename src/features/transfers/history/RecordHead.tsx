/*
 * Draws the top row of a record: the coin's icon, its name above the time, and the amount at the
 * right. Coin records and rewards share it, so it asks only for the three fields that both have.
 * It computes nothing to keep; name and texts follow from the props.
 */
import { StyleSheet, View } from 'react-native';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { amountText } from '@/lib/common/figures';
import type { DWCoinInfo } from '@/lib/trade/api/walletCalls';
import { CoinIcon } from '@/ui/coins/IconCoinMarket';
import { Text } from '@/ui/text/Text';

/**
 * The name's block starts from a width of 120 and grows. If icon, block and amount don't fit in
 * one line, the amount wraps, and its automatic left margin keeps it at the right edge there.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    // Lets a long amount stand below the coin, so that the coin's name isn't cut off.
    row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 10 },
    whole: { flexGrow: 1, flexShrink: 1, flexBasis: 120 },
    amount: { maxWidth: '100%', marginLeft: 'auto', textAlign: 'right' },
    coin: { fontSize: 15, lineHeight: 21, fontWeight: '700', color: theme.accent },
    time: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
  });

interface Props {
  record: { currency: string; amount: string | number; timestamp: number };
  coin: DWCoinInfo | undefined;
}

/** Top of a deposit or withdrawal: how much of which coin moved, and when. */
export function RecordHead({ record, coin }: Props) {
  const styles = useStyle(createStyles);
  const dates = useDateFormatter();
  // The currency stands in until the coin is known, and for good if it isn't found.
  const name = coin?.coinName ?? record.currency;
  // A coin BTC with the full name Bitcoin reads "BTC (Bitcoin)"; without a full name, just "BTC".
  // The amount takes the short name.
  return (
    <View style={styles.row}>
      <CoinIcon target={name} size={32} />
      <View style={styles.whole}>
        <Text style={styles.coin}>{coin?.fullName ? `${name} (${coin.fullName})` : name}</Text>
        <Text style={styles.time}>{dates.year_second(record.timestamp)}</Text>
      </View>
      <Text style={[styles.coin, styles.amount]}>{amountText(record.amount, name, { exact: true })}</Text>
    </View>
  );
}
