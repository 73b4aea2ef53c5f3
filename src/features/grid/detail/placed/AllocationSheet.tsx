/*
 * Shows how a grid's coins are divided between its placed orders and a free rest. The ladder rows
 * are summed into a base and a quote amount, and each is set against what the grid holds of that
 * coin. A grid of type `gridFuture` goes to a view about position and margin instead.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { amountText, priceWithCoin } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { SheetContentWrap } from '@/ui/sheets/SheetContentWrap';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import type { OrderDetailEnv } from '../orderDetailEnv';
import { FutureGridDetailView } from './FutureGridDetailView';
import { heldByOrders, type LadderRow } from './placedOrders';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    coin: { marginTop: 20, fontSize: 16, lineHeight: 22, fontWeight: '700', color: theme.accent },
    name: { color: theme.accentSub },
  });

type Props = Pick<OrderDetailEnv, 'bot' | 'grid' | 'symbolInfo'> & { ladder: readonly LadderRow[] };

/** Tells how much of the grid's coins is in its orders and how much is free, as it was when the sheet opened. */
export function AllocationSheet({ bot, grid, symbolInfo, ladder }: Props) {
  const styles = useStyle(createStyles);
  const sheet = useAppSheet();
  const $st = useStr();
  const { baseDisplay, quote } = bot;
  // The base amount is shown as held by the sells and the quote amount as held by the buys.
  const { openBase, openQuote } = heldByOrders(ladder);
  const row = (title: string, value: string) => (
    <LeftRightTextRow key={title} leftText={title} rightText={value} leftTextStyle={styles.name} />
  );
  // Builds the block of one coin. With 0.5 in the grid and 0.3 in orders, 0.2 is free. With 0.6 in
  // orders, the difference of -0.1 is raised to 0, so a ladder that is out of step with the bot
  // doesn't show a negative amount.
  const parts = (coin: string, title: string, inOrders: SafeDecimal, all: number) => {
    // The bot can have traded since its orders were read.
    const rest = SafeDecimal.max(0, new SafeDecimal(all).sub(inOrders));
    const text = (amount: SafeDecimal) => amountText(amount, coin);
    return (
      <View>
        <Text style={styles.coin}>{coin}</Text>
        {row(title, text(inOrders))}
        {row($st('grid_allocation_free'), text(rest))}
      </View>
    );
  };
  // The average cost appears only while the grid holds some of the base coin and the cost is above
  // 0.
  return (
    <SheetContentWrap
      title={$st('grid_detail_dialog_title_allocation')}
      onClose={sheet.dismissAll}
      content={
        bot.orderType === ExchangeOrderType.gridFuture ? (
          <FutureGridDetailView bot={bot} ladder={ladder} />
        ) : (
          <View>
            {parts(baseDisplay, $st('grid_allocation_sells'), openBase, grid.baseAmount)}
            {grid.baseAmount > 0 &&
              grid.averageCost > 0 &&
              row($st('net_buy_price'), priceWithCoin(grid.averageCost, quote, symbolInfo ?? bot))}
            {parts(quote, $st('grid_allocation_buys'), openQuote, grid.quoteAmount)}
          </View>
        )
      }
    />
  );
}
