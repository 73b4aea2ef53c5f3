/*
 * Shows one recurring buy of the older kind as a card of figures above the list of its
 * transactions. The card is passed as the list's header. It mixes stored sums of the order with
 * live values: the current price, the profit and the time of the next buy.
 */
import { useStr } from '@/core/i18n/useTranslators';
import { useTickerWithFocus } from '@/core/market/tickerHooks';
import { usePageFocused } from '@/core/PageFocusManager';
import { type BotDetailProps, FactsCard, OrderDetailTransactionList, useBotFigures } from '@/features/bots';
import { amountText, priceWithCoin } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useSymbol } from '@/lib/quotation/symbolHooks';
import { useTicking } from '@/ui/text/useTicking';
import { averagePriceOf, type OlderRecurringBuy } from '../recurringBot';
import { frequencyOf } from '../recurringFacts';
import { useNextBuy } from '../useNextBuy';

/**
 * The row with the next buy is appended for a running bot alone; the other rows remain after its
 * end.
 */
function Facts({ bot }: { bot: OlderRecurringBuy }) {
  const $st = useStr();
  const { base, baseDisplay, quote, isRunning } = bot;
  const { investment, traded, traded_count: count, perVolume } = bot.exchangeAIPOrder;
  const isFocused = usePageFocused();
  const symbol = useSymbol(base, quote);
  // Feeds the worth of the holdings: 0.5 bought at a latest price of 64000 shows 32000. Without a
  // price the row shows the unknown mark instead of a worth of 0. The flag is off for an ended bot
  // or a page out of focus.
  const latest = useTickerWithFocus(base, quote, false, isRunning && isFocused)?.latest;
  // Takes just the total profit out of the bot's figures; until there is a text, the unknown mark
  // fills the row.
  const profit = useTicking(useBotFigures(bot, true), (texts) => texts?.totalProfit) ?? UNKNOWN_FIGURE;
  const next = useNextBuy(bot, isRunning && isFocused);
  // Computed from the order rather than read from the ticker, so it is there before any live price
  // arrives.
  const average = averagePriceOf(bot);
  return (
    <FactsCard
      rows={[
        [$st('grid_invest_pro'), amountText(investment, quote)],
        [$st('aipcard_total_balance'), latest ? amountText(SafeDecimal.mul(traded, latest), quote) : UNKNOWN_FIGURE],
        [$st('grid_total_profit_pro'), profit],
        [$st('aipcard_buy_amount'), amountText(traded, baseDisplay, { exact: true })],
        [$st('aipcard_average_buy_price'), priceWithCoin(average, quote, symbol ?? bot)],
        [$st('copy_enhance_aip_my_bot_times'), String(count)],
        [$st('aipcard_unit_investment'), amountText(perVolume, quote, { exact: true })],
        [$st('aipcard_frequency'), frequencyOf(bot, $st)],
        ...(isRunning ? [[$st('copy_bot_enhanced_aip_next_buy_in'), next] as const] : []),
      ]}
    />
  );
}

/** Page of a recurring buy of the older kind: its figures, and each of its buys. */
export default function AIPOrderDetail({ bot }: BotDetailProps<'aip'>) {
  return <OrderDetailTransactionList bot={bot} header={<Facts bot={bot} />} />;
}
