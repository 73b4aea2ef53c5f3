/*
 * Draws what stands above a martingale's list of rounds: the counts, what became of the coins of a
 * canceled bot, a way to the record of added and withdrawn money, and the total profit. Both
 * components take the bot from useMartingaleDetail, so the list passes in only whether it has
 * rounds. Nothing is stored here; the figures are worked out anew on each render.
 */
import { View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import {
  FactsCard,
  RecordLink,
  TotalProfit,
  TradeCounts,
  TradesTitle,
  tradesPerDay,
  useFromCopyTrade,
} from '@/features/bots';
import { amountText, priceWithCoin } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { now } from '@/lib/common/serverTime';
import { ExchangeOrderStatus } from '@/lib/trade/wireOrderStates';
import { useMartingaleDetail } from '../martingaleDetail';
import { martingaleDetailIds } from '../testIds';

/** The coins that a stopped bot sold or gave back. */
function Closing() {
  const $st = useStr();
  // symbolInfo may be missing, and then the bot itself is handed to priceWithCoin in its place.
  const { bot, coin, symbolInfo } = useMartingaleDetail();
  const { baseDisplay: base } = coin;
  const { quote } = bot;
  // convertCoin picks the pair of rows. If set, the coins were sold, and the second row is the
  // average price of that sale; otherwise they were given back, and the second row is the amount
  // of quote coin left.
  const { convertCoin, closedQuoteAmount } = bot.exchangeMTGOrder;
  // The first row shows this amount in both cases; only its title differs.
  const held = amountText(coin.closeBaseAmount, base);
  return (
    <FactsCard
      rows={
        convertCoin
          ? [
              [$st('transaction_auto_sold_amount'), held],
              [$st('transaction_auto_sold_avg_price'), priceWithCoin(coin.closePrice, quote, symbolInfo ?? bot)],
            ]
          : [
              [$st('transaction_grid_close_base_left', { base }), held],
              [$st('transaction_grid_close_quote_left', { quote }), amountText(closedQuoteAmount, quote)],
            ]
      }
    />
  );
}

/** Stands above the list of a bot's rounds: their number, and what they earned. */
export function RoundsHeader({ hasRounds }: { hasRounds: boolean }) {
  const $st = useStr();
  const { bot } = useMartingaleDetail();
  // For a bot seen through copy trading the link to the record of added and withdrawn money is
  // left out, as it is while there are no rounds.
  const isOfOthers = useFromCopyTrade();
  // A roundCount of zero shows as unknown, but zero rounds in the last 24 hours show as "0". The
  // total is the sum of both profits: 30 in the bot and 12 withdrawn show as 42.
  const { roundCount, roundCount24h, profit, profitWithdrawn } = bot.exchangeMTGOrder;
  // The average per day counts from the bot's start to this moment. A stopped bot uses its closing
  // time, as its average would otherwise go on shrinking after the stop.
  const end = bot.isRunning ? now() : bot.closeTimestamp;
  return (
    <View>
      <TradeCounts
        counts={[
          [$st('mtg_transaction_today'), String(roundCount24h)],
          [$st('mtg_transaction_total_rounds'), roundCount ? String(roundCount) : UNKNOWN_FIGURE],
          [$st('mtg_transaction_avg_rounds'), tradesPerDay(roundCount, bot.timestamp, end) ?? UNKNOWN_FIGURE],
        ]}
      />
      {bot.state === ExchangeOrderStatus.canceled && <Closing />}
      {hasRounds && !isOfOthers && (
        <RecordLink
          testID={martingaleDetailIds.investments}
          title={$st('mtg_add_and_withdraw_navigate_tips_text')}
          onPress={() => navigate(MainRouterName.MTGAddAndWithdrawHistory, { orderId: bot.id })}
        />
      )}
      <TradesTitle title={$st('mtg_rounds_title')} text={$st('mtg_transaction_detail_desc')} />
      <TotalProfit
        title={$st('mtg_rounds_profit')}
        profit={profit + profitWithdrawn}
        coin={bot.quote}
        testID={martingaleDetailIds.total}
      />
    </View>
  );
}
