/*
 * Shared lower part of the order forms: rows with a title and a figure, the row for the available
 * balance, and the button that places the order. The balance row is a figure row with a fixed
 * title and a formatted amount. The button takes its wording from submitText and its colour from
 * the same side, so the two can't disagree. None of them keeps state; the form passes in what they
 * show.
 */
import { StyleSheet, View } from 'react-native';
import type { Translate } from '@/core/i18n/translate';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { amountText } from '@/lib/common/figures';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { ExchangeOrderSide } from '@/lib/trade/wireOrderTypes';
import { PButton } from '@/ui/buttons/PButton';
import { Text } from '@/ui/text/Text';
import { tradingIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
    title: { fontSize: 13, lineHeight: 18, color: theme.accentSub },
    value: { flexShrink: 1, fontSize: 13, lineHeight: 18, fontWeight: '700', color: theme.accent },
  });

/** A figure under the fields. */
export function FigureRow({ title, value, testID }: { title: string; value: string; testID?: string }) {
  // The value may shrink and stays on one line, so a long figure is cut short instead of wrapping
  // or pushing the title away.
  const styles = useStyle(createStyles);
  return (
    <View style={styles.row}>
      <Text style={styles.title}>{title}</Text>
      <Text testID={testID} numberOfLines={1} style={styles.value}>
        {value}
      </Text>
    </View>
  );
}

interface AvailableProps {
  /** The user's available balance; absent until it is known. */
  available?: string;
  /**
   * Handed to amountText together with the balance, for the wording of the amount.
   */
  coin: string;
}

/**
 * Passes an unknown balance on as it is; amountText decides what stands in its place.
 */
export function AvailableBalanceRow({ available, coin }: AvailableProps) {
  const $st = useStr();
  return (
    <FigureRow
      testID={tradingIds.available}
      title={$st('grid_balance_available')}
      value={amountText(available, coin)}
    />
  );
}

/** Text of the button that places an order: "Buy BTC". */
export const submitText = ({ baseDisplay }: SymbolRecord, side: ExchangeOrderSide, $st: Translate): string =>
  `${$st(side === ExchangeOrderSide.buy ? 'trade_buy' : 'trade_sell')} ${baseDisplay}`;

interface Props {
  symbol: SymbolRecord;
  side: ExchangeOrderSide;
  /**
   * Shows the button as loading; the form sets it while its order is under way.
   */
  isBusy: boolean;
  onPress: () => void;
}

/** Button that places an order. It can always be pressed: what is missing is said then. */
export function SubmitButton({ symbol, side, isBusy, onPress }: Props) {
  const theme = useTheme();
  const $st = useStr();
  // Picks the background below: the colour for a rise when buying, the one for a fall when
  // selling.
  const isBuy = side === ExchangeOrderSide.buy;
  return (
    <PButton
      type="primary"
      block
      testID={tradingIds.submit}
      text={submitText(symbol, side, $st)}
      loading={isBusy}
      style={{ backgroundColor: isBuy ? theme.colorIncrease : theme.colorDecrease }}
      onPress={onPress}
    />
  );
}
