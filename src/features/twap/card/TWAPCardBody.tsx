/*
 * Draws the progress of an order in pieces from the bot record alone and keeps no state of its
 * own. `progressOf` turns the record into figures and coin names, `isBuy` picks the wording for
 * the side, and `countdownOf` is read again as time passes. The main figures are shown in every
 * case; the rows below them depend on `sections.params`, and those about the future also on the
 * order still running.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { useEverySecond } from '@/core/useSecondsLeft';
import { type BotBodyProps, OrderCardItem, RenderBorderContainer, useGridOrderLayoutInfo } from '@/features/bots';
import { amountText, priceText } from '@/lib/common/figures';
import { useSymbol } from '@/lib/quotation/symbolHooks';
import { Text } from '@/ui/text/Text';
import { twapIds } from '../testIds';
import { countdownOf, progressOf } from '../twapOrder';

const styles = StyleSheet.create({
  row: { marginTop: 12, flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
});

const createStyles = (theme: Theme) =>
  StyleSheet.create({ note: { marginTop: 10, fontSize: 12, lineHeight: 17, color: theme.accentSub } });

/** Body of the card of an order in pieces: how much is done, the average price, and the time of the next piece. */
export function TWAPCardBody({ bot, visible }: BotBodyProps<'twap'>) {
  const $st = useStr();
  const textStyles = useStyle(createStyles);
  const { isRunning, base, quote } = bot;
  const sections = useGridOrderLayoutInfo(bot);
  const symbol = useSymbol(base, quote);
  // The given coin is what the order parts with: the quote coin for a buy, the base coin for a
  // sale. Labels and amounts must use the same pair, or a sale would show its figures under the
  // wrong coin.
  const { isBuy, givenCoin, gotCoin, ...progress } = progressOf(bot);
  const { averagePrice, piece } = progress;
  // The hook is called for ended orders as well, since hooks must run in the same order on each
  // render; only the row that shows the countdown is left out.
  const countdown = useEverySecond(() => countdownOf(bot), visible && isRunning);
  // The average price is undefined while nothing has traded. Until the symbol is there, the bot
  // itself is passed in its place.
  const price = priceText(averagePrice, symbol ?? bot);
  return (
    <View>
      <RenderBorderContainer
        leftTitle={$st(isBuy ? 'twap_buy_progress_completed_1' : 'twap_sell_progress_completed_1')}
        profitTitle={$st(isBuy ? 'twap_avg_buy_price' : 'twap_avg_sell_price')}
        coin={givenCoin}
        profitCoin={quote}
        left={`${amountText(progress.given, givenCoin, { unit: false })} (${progress.completion})`}
        profit={price}
        profitLength={price.length}
        tone={isRunning ? 'plain' : 'ended'}
      />
      {sections.params && (
        <View style={styles.row}>
          <OrderCardItem
            title={$st(isBuy ? 'twap_buy_next_invest_1' : 'twap_sell_next_invest_1')}
            badge={gotCoin}
            value={amountText(progress.got, gotCoin, { unit: false })}
            isRunning={isRunning}
          />
          <OrderCardItem
            title={$st(isBuy ? 'twap_buy_next_invest_amount' : 'twap_sell_next_invest_amount')}
            badge={givenCoin}
            value={amountText(piece, givenCoin, { unit: false })}
            isRunning={isRunning}
          />
          <OrderCardItem
            testID={twapIds.pieces}
            title={$st(isBuy ? 'twap_buy_current_traded_count' : 'twap_sell_current_traded_count')}
            value={`${progress.done}/${progress.pieces}`}
            isRunning={isRunning}
            atEnd
          />
        </View>
      )}
      {sections.params && isRunning && (
        <View style={styles.row}>
          <OrderCardItem
            testID={twapIds.next}
            title={$st(isBuy ? 'twap_buy_next_time' : 'twap_sell_next_time')}
            value={countdown}
            isRunning
          />
        </View>
      )}
      {sections.params && isRunning && (
        <Text style={textStyles.note}>{$st('twap_pays_at_end', { coin: gotCoin })}</Text>
      )}
    </View>
  );
}
