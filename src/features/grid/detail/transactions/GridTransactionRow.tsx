/*
 * Draws one pair of orders as a row that unfolds to the cards of its buy and its sale. The folded
 * row shows a profit when there is one, and otherwise a text about what the pair waits for.
 * Whether it is unfolded is decided by the parent, which gets the id back through `onToggle`. The
 * kind of bot, taken from `useOrderDetailEnv`, chooses the coin, the tip and the opening side.
 */
import { memo } from 'react';
import { StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { BadgeTitle, ToBeSoldCard, TradeCard, UnfoldingRow } from '@/features/bots';
import { amountText, GAIN } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { GRID_TREND } from '@/lib/trade/wireBotSettings';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { Text } from '@/ui/text/Text';
import { isReverse, profitCoinOf } from '../../pairGrid';
import { useOrderDetailEnv } from '../orderDetailEnv';
import { gridDetailIds } from '../testIds';
import { type GridTransaction, getTobeSoldText, hasSale, isFromOpening } from './transactions';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    waits: { fontSize: 13, color: theme.accentSub },
    profit: { fontSize: 14, fontWeight: '700' },
    tip: { marginTop: 12, fontSize: 12, lineHeight: 17, color: theme.accentSub },
  });

function Result({ transaction }: { transaction: GridTransaction }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const colorOf = useGainColor();
  const { bot } = useOrderDetailEnv();
  const { profit } = transaction;
  // A profit of 0 goes the same way as a missing one. A completed pair waits for nothing, so
  // `getTobeSoldText` gives undefined and `UNKNOWN_FIGURE` is shown in place of an amount.
  if (profit) {
    const coin = profitCoinOf(bot);
    const gain = amountText(profit, coin, GAIN);
    return <BadgeTitle title={gain} badge={coin} color={colorOf(gain)} style={styles.profit} />;
  }
  const waitsFor = getTobeSoldText(transaction, bot);
  return <Text style={styles.waits}>{waitsFor ? $st(waitsFor) : UNKNOWN_FIGURE}</Text>;
}

/** Both sides of a trade, with their prices and fees. */
function Sides({ transaction }: { transaction: GridTransaction }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { bot, grid, symbolInfo } = useOrderDetailEnv();
  const pair = symbolInfo ?? bot;
  // Just this kind of futures grid names an opening side: a short one opens with a sale, another
  // trend with a buy. For other bots it stays undefined.
  const opensWith =
    bot.orderType === ExchangeOrderType.gridFuture ? (grid.trend === GRID_TREND.short ? 'sell' : 'buy') : undefined;
  const base = bot.baseDisplay;
  // A pair without a profit counts as 0 here and gets the usual tip, while -0.2 would choose the
  // negative one. The tip of a reverse grid goes before both.
  const { buyOrder, sellOrder, profit = 0 } = transaction;
  const usualTip = profit < 0 ? 'grid_transaction_bottom_tip_negative' : 'grid_transaction_bottom_tip_1';
  const tip = isReverse(bot) ? 'grid_transaction_reverse_tip' : usualTip;
  return (
    <>
      {isFromOpening(transaction) && <Text style={styles.tip}>{$st(tip, { base })}</Text>}
      {sellOrder ? (
        <TradeCard order={sellOrder} {...{ pair, opensWith }} />
      ) : (
        hasSale(transaction) && <ToBeSoldCard base={base} text={$st('grid_transaction_to_sold', { base })} />
      )}
      {buyOrder && <TradeCard order={buyOrder} {...{ pair, opensWith }} />}
    </>
  );
}

interface Props {
  transaction: GridTransaction;
  isExpanded: boolean;
  isLast: boolean;
  onToggle: (id: string) => void;
}

/** A buy and its sale, or one of the two while it waits for the other. A press shows both sides. */
export const GridTransactionRow = memo(function GridTransactionRow(props: Props) {
  const { transaction, isExpanded, isLast, onToggle } = props;
  // An index of 3 becomes "#3", 0 becomes a dash, and undefined leaves the number out, so 0 and
  // undefined mustn't be merged. A missing profit counts as 0 and isn't marked as a gain.
  const { id, index, profit = 0, lastTradeTimestamp } = transaction;
  return (
    <UnfoldingRow
      testID={gridDetailIds.transaction(id)}
      number={index === undefined ? undefined : index ? `#${index}` : '-'}
      time={lastTradeTimestamp}
      result={<Result transaction={transaction} />}
      isExpanded={isExpanded}
      isLast={isLast}
      isGain={profit > 0}
      onToggle={() => onToggle(id)}
    >
      <Sides transaction={transaction} />
    </UnfoldingRow>
  );
});
