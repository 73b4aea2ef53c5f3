/*
 * Lays out the body of a martingale's card from top to bottom: a tip while the bot waits for its
 * condition, the investment and profit, then the profit details, the chart and the facts of the
 * rounds. `useGridOrderLayoutInfo` says which of the later sections appear, and a waiting bot gets
 * none of them. The body takes `figures` once and hands the same value to the parts that show
 * profit, so that they agree with one another. `RoundFacts` does without it and reads the bot's
 * record and coin.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import {
  type BotBodyProps,
  BotHistoryChart,
  conditionText,
  GridProfitInfo,
  InvestedAndProfit,
  isWaiting,
  OrderCardItem,
  useBotFigures,
  useGridOrderLayoutInfo,
} from '@/features/bots';
import { amountText, priceText } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { useSymbol } from '@/lib/quotation/symbolHooks';
import { investmentOf } from '@/lib/trade/profit/orderProfit';
import type { MessageKey } from '@/locales/en';
import { CardTip } from '@/ui/rows/CardTip';
import { coinOf, type Martingale } from '../martingaleBot';

const styles = StyleSheet.create({
  row: { marginTop: 12, flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
});

/** Title above the bot's coins: held while it runs, sold or returned at its end. */
const coinsTitle = ({ isRunning, exchangeMTGOrder: { convertCoin } }: Martingale): MessageKey => {
  if (isRunning) return 'mtg_card_holds';
  return convertCoin ? 'transaction_auto_sold_amount' : 'mtg_card_returned';
};

/** The coins that the bot holds, the price at which its round sells them, and the number of rounds. */
function RoundFacts({ bot }: { bot: Martingale }) {
  const $st = useStr();
  const coin = coinOf(bot);
  // Hooks can't be called conditionally, so this runs even when the bot has no coin. Without a
  // symbol, `priceText` below gets the bot itself instead.
  const symbol = useSymbol(coin?.base, bot.quote);
  const { isRunning, quote, exchangeMTGOrder: record } = bot;
  // Price, amount and titles all switch on `isRunning`. Change them together, or a closing price
  // could stand under the title of a selling price.
  const price = isRunning ? record.currentRoundSellPrice : coin?.closePrice;
  const held = isRunning ? coin?.currentBaseAmount : coin?.closeBaseAmount;
  return (
    <View style={styles.row}>
      <OrderCardItem
        title={$st(coinsTitle(bot))}
        badge={coin?.baseDisplay}
        value={held ? amountText(held, coin?.baseDisplay, { unit: false }) : UNKNOWN_FIGURE}
        isRunning={isRunning}
      />
      <OrderCardItem
        title={$st(isRunning ? 'mtg_card_sells_at' : 'grid_closed_price')}
        badge={quote}
        value={priceText(price, symbol ?? bot)}
        isRunning={isRunning}
      />
      <OrderCardItem
        title={$st(isRunning ? 'mtg_card_rounds_today' : 'martingale_rounds')}
        value={isRunning ? `${record.roundCount24h}/${record.roundCount}` : String(record.roundCount)}
        isRunning={isRunning}
        atEnd
      />
    </View>
  );
}

/** Body of a martingale's card: its investment, its profit, and the state of its round. */
export function MartingaleCardBody({ bot, visible }: BotBodyProps<'martingale'>) {
  const $st = useStr();
  const { isRunning, quote, exchangeMTGOrder: record } = bot;
  const sections = useGridOrderLayoutInfo(bot);
  // The second argument is true only for a running bot on a visible card. An ended bot passes
  // false even while it is in view.
  const figures = useBotFigures(bot, visible && isRunning);
  const waits = isWaiting(bot);
  // An investment of zero is passed on as undefined, and the tip gets an empty object when the bot
  // has no coin.
  return (
    <View>
      {waits && <CardTip text={conditionText(bot, coinOf(bot) ?? {}, $st)} />}
      <InvestedAndProfit
        figures={figures}
        coin={quote}
        investment={investmentOf(bot) || undefined}
        isRunning={isRunning}
      />
      {sections.params && !waits && (
        <GridProfitInfo
          bot={bot}
          figures={figures}
          coin={quote}
          visible={visible}
          profitTitle="mtg_card_rounds_profit"
          yearlyTitle="mtg_card_yearly"
        />
      )}
      {sections.chart && !waits && (
        <BotHistoryChart
          bot={bot}
          earnCoin={quote}
          trx_24h={record.roundCount24h}
          trx_history={record.roundCount}
          totalCost={record.totalInvest}
          figures={figures}
          visible={visible}
        />
      )}
      {sections.params && !waits && <RoundFacts bot={bot} />}
    </View>
  );
}
