/*
 * Builds the page of one order: a card of facts as the header, above the list that the shared bot
 * component draws for the same bot. The facts come from two places, the raw `exchangeTWAPOrder`
 * record and the figures that `progressOf` works out from it.
 */
import { DateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import { usePageFocused } from '@/core/PageFocusManager';
import { useEverySecond } from '@/core/useSecondsLeft';
import { type BotDetailProps, FactsCard, OrderDetailTransactionList } from '@/features/bots';
import { amountText, priceWithCoin } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { useSymbol } from '@/lib/quotation/symbolHooks';
import { countdownOf, intervalText, progressOf, type TwapOrder } from '../twapOrder';

/** Time from the first piece of an order to its last. */
function durationOf({ exchangeTWAPOrder: { totalTimes, interval } }: TwapOrder): string {
  // Pieces have one gap fewer than their number: 8 pieces at 60 seconds take 7 × 60 × 1000 =
  // 420000 milliseconds. A single piece has no gap, so there is no duration to show.
  return totalTimes > 1 ? DateFormatter.getCountdown((totalTimes - 1) * interval * 1000) : UNKNOWN_FIGURE;
}

function Facts({ bot }: { bot: TwapOrder }) {
  const $st = useStr();
  const { base, quote, isRunning, exchangeTWAPOrder: record } = bot;
  const { isBuy, givenCoin, gotCoin, ...progress } = progressOf(bot);
  const symbol = useSymbol(base, quote);
  // `usePageFocused()` has to stay on the left of `&&`: on the right it would be skipped once the
  // order ends, and the number of hooks would change between renders.
  const next = useEverySecond(() => countdownOf(bot), usePageFocused() && isRunning);
  const price = priceWithCoin(progress.averagePrice, quote, symbol ?? bot);
  const amount = (value: number, coin: string) => amountText(value, coin);
  // The fee row is dropped only if the fee is undefined, so a fee of zero is still listed. The
  // next time is dropped once the order has ended.
  return (
    <FactsCard
      rows={[
        [$st('twap_detail_total'), amountText(record.totalVolume, givenCoin, { exact: true })],
        [
          $st(isBuy ? 'twap_buy_progress_completed_1' : 'twap_sell_progress_completed_1'),
          amount(progress.given, givenCoin),
        ],
        [$st(isBuy ? 'twap_buy_next_invest_1' : 'twap_sell_next_invest_1'), amount(progress.got, gotCoin)],
        [$st(isBuy ? 'twap_avg_buy_price' : 'twap_avg_sell_price'), price],
        ...(record.totalFee === undefined ? [] : [[$st('twap_fees'), amountText(record.totalFee, quote)] as const]),
        [$st('twap_detail_progress'), `${progress.done}/${progress.pieces} (${progress.completion})`],
        [$st('twap_period'), intervalText(record.interval, $st)],
        [$st('twap_detail_duration'), durationOf(bot)],
        ...(isRunning ? [[$st(isBuy ? 'twap_buy_next_time' : 'twap_sell_next_time'), next] as const] : []),
      ]}
    />
  );
}

/** Page of an order in pieces: how much is done, and each of its pieces. */
export default function TWAPOrderDetail({ bot }: BotDetailProps<'twap'>) {
  return <OrderDetailTransactionList bot={bot} header={<Facts bot={bot} />} />;
}
