/*
 * Renders one round of the history as a row that unfolds to show its trades. The parent owns the
 * unfolded state and is told the round's number on a press. The folded row shows either a status
 * or the profit with its share of the investment. The bot, its coin and the symbol's details come
 * from the detail context, not from the item.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { BadgeTitle, ToBeSoldCard, TradeCard, UnfoldingRow } from '@/features/bots';
import { amountText, GAIN, percentText, priceWithCoin } from '@/lib/common/figures';
import { mostInvested } from '@/lib/trade/profit/percent';
import { Icon } from '@/ui/icons/Icon';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { Text } from '@/ui/text/Text';
import { useMartingaleDetail } from '../martingaleDetail';
import { martingaleDetailIds } from '../testIds';
import type { RoundItem } from './rounds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    text: { fontSize: 13, color: theme.accentSub },
    profit: { fontSize: 14, fontWeight: '700' },
    tip: { flexDirection: 'row', gap: 6, marginTop: 12 },
    tipText: { flex: 1, fontSize: 12, lineHeight: 17, color: theme.accentSub },
  });

/**
 * A status replaces the figures altogether. Without one, a missing profit is shown as zero.
 */
function Result({ item: { profit = 0, status } }: { item: RoundItem }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const colorOf = useGainColor();
  const { bot } = useMartingaleDetail();
  if (status) return <Text style={styles.text}>{$st(status)}</Text>;
  const totalInvest = mostInvested(bot.exchangeMTGOrder);
  // A profit of 5 on 200 invested gives 100 * 5 / 200 = 2.5 percent. With nothing invested the
  // share is left out, which avoids a division by zero.
  const share = totalInvest ? ` (${percentText((100 * profit) / totalInvest, { sign: true, places: 3 })})` : '';
  const gain = amountText(profit, bot.quote, GAIN);
  return <BadgeTitle title={gain} badge={bot.quote + share} color={colorOf(gain)} style={styles.profit} />;
}

/** The round's buys and sales, and why it ended as it did. */
function Trades({ item }: { item: RoundItem }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const { bot, coin, symbolInfo } = useMartingaleDetail();
  // While the symbol's details are absent, the coin together with the bot's quote serves as the
  // pair for formatting.
  const pair = symbolInfo ?? { ...coin, quote: bot.quote };
  const priceOf = (price: number) => priceWithCoin(price, bot.quote, pair);
  return (
    <>
      {item.tip && (
        <View style={styles.tip}>
          <Icon name="info" size={15} color={theme.accentSub} />
          <Text style={styles.tipText}>{$st(item.tip, { coin: item.baseDisplay })}</Text>
        </View>
      )}
      {item.trades.map((order) => {
        const { side, price } = order.exchangeCustomOrder;
        // Only a sale that is still running gets the card for coins to be sold. Buys, running or
        // not, and finished sales are shown as trades.
        if (side === 'buy' || !order.isRunning) return <TradeCard key={order.id} order={order} pair={pair} />;
        const text = $st('mtg_transaction_to_sold', { base: item.baseDisplay, price: priceOf(price) });
        return <ToBeSoldCard key={order.id} base={item.baseDisplay} text={text} />;
      })}
    </>
  );
}

interface Props {
  item: RoundItem;
  isExpanded: boolean;
  isLast: boolean;
  /**
   * Gets the round's number, so the parent can pass one function to all rows. The row is memoized,
   * which saves work only if that function and the item keep their identity between renders.
   */
  onToggle: (round: number) => void;
}

/** A round with what it earned. A press shows its trades. */
export const RoundRow = memo(function RoundRow({ item, isExpanded, isLast, onToggle }: Props) {
  const $st = useStr();
  const { quote } = useMartingaleDetail().bot;
  const { round, time, withdrawn, profit = 0 } = item;
  // An extra entry above the round for money withdrawn, with the same time as the round. If
  // `withdrawn` is 0, this is 0 and not an object, so it is turned into undefined below.
  const above = withdrawn && {
    number: $st('mtg_transaction_round_reduce_title'),
    time,
    result: amountText(withdrawn, quote),
  };
  // A round numbered 0 shows a dash instead of a number, and a profit of exactly zero doesn't
  // count as a gain.
  return (
    <UnfoldingRow
      testID={martingaleDetailIds.roundRow(round)}
      above={above || undefined}
      number={round ? `#${round}` : '-'}
      time={time}
      result={<Result item={item} />}
      isExpanded={isExpanded}
      isLast={isLast}
      isGain={profit > 0}
      onToggle={() => onToggle(round)}
    >
      <Trades item={item} />
    </UnfoldingRow>
  );
});
