/*
 * Decides which tips stand on a recurring buy's card. A bot whose state isn't submitted gets none,
 * and a paused one gets just the tip that lets the user resume it. Otherwise up to three tips can
 * show together: the start time, the price limit and the balance. The last two are components of
 * their own that read live data and render nothing while it is unknown. The balance tip also
 * weighs the buys of the other listed bots that share the balance.
 */
import { useCoinBalance } from '@/core/balances/balanceHooks';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import { useTickerWithFocus } from '@/core/market/tickerHooks';
import { usePageFocused } from '@/core/PageFocusManager';
import { isWaiting, useDesk, useListedBots } from '@/features/bots';
import { useDepositWithdrawSheet } from '@/features/usd-funding';
import { nextTradeOf } from '@/lib/bot-trading/nextTrade';
import { amountText } from '@/lib/common/figures';
import { now } from '@/lib/common/serverTime';
import { numberOf } from '@/lib/trade/orderModel/readWire';
import { ExchangeOrderStatus } from '@/lib/trade/wireOrderStates';
import { CardTip } from '@/ui/rows/CardTip';
import { buysPaidBy } from '../dueBuys';
import { openWaysOut } from '../operations/openWaysOut';
import { askToPauseOrResume } from '../operations/pauseRecurringBuy';
import {
  type AnyRecurringBuy,
  coinOf,
  daysOfBuys,
  dueBuysOf,
  isPaused,
  isRecurringBuy,
  sharingBalance,
} from '../recurringBot';
import { recurringIds } from '../testIds';

interface Props {
  bot: AnyRecurringBuy;
  visible: boolean;
}

/** Days before the balance runs out at which the user is warned: a week leaves them time to deposit money. */
const TOLD_BEFORE = 7;

/** Hint that the balance can't pay the next buy, or not all buys of a week. A press shows what can be done. */
function ShortBalance({ bot, visible }: Props) {
  const $st = useStr();
  const desk = useDesk();
  const { showDepositWithdrawSheet } = useDepositWithdrawSheet();
  const { quote } = bot;
  const isFocused = usePageFocused();
  // The balance is read for a card that is visible on a focused page; the flag is false for cards
  // out of sight.
  const available = useCoinBalance(quote, visible && isFocused)?.available;
  const others = sharingBalance(useListedBots(), bot);
  // An unknown balance isn't an empty one: without this return, a card that is still loading could
  // claim that money is short.
  if (available === undefined) return null;
  const days = daysOfBuys(bot, available, others);
  // One moment serves for this bot and the others, so their due buys are compared on the same
  // clock.
  const time = now();
  const own = dueBuysOf(bot, time);
  // A bot without due buys adds nothing to the list.
  const othersBuys = others.flatMap((each) => dueBuysOf(each, time) ?? []);
  // Tells a balance that other bots use up first from one that is too small by itself. With 1000
  // available, an own buy of 100 and another bot's 950 due earlier, 50 is left and none of the own
  // buys is paid. If days is 0 the plain shortage text applies instead.
  const isSpentBefore = days > 0 && own !== undefined && buysPaidBy(available, own, othersBuys) === 0;
  const isShort = days === 0 || isSpentBefore;
  // Exactly 7 days still warns; the tip disappears above that. A shortage is shown whatever the
  // number of days.
  if (!isShort && days > TOLD_BEFORE) return null;
  return (
    <CardTip
      testID={isShort ? recurringIds.shortBalance : recurringIds.lowBalance}
      text={
        isSpentBefore
          ? $st('recurring_spent_before')
          : isShort
            ? $st('recurring_short_balance', { quote })
            : $st('copy_enhance_aip_my_bot_tips', { amount: amountText(available, quote), day: days })
      }
      onPress={() => openWaysOut(bot, desk, { depositDollars: showDepositWithdrawSheet, isOnlyLow: !isShort })}
    />
  );
}

/** Hint that the bot skips its buys while the price is above its limit. */
function AboveLimit({ bot, visible }: Props) {
  const $st = useStr();
  // A bot of the older kind has no coin record here, so it gets no limit and this hint stays away.
  const coin = isRecurringBuy(bot) ? coinOf(bot) : undefined;
  const limit = numberOf(coin?.priceLimit);
  // Without a limit there is nothing to compare, so the ticker isn't switched on.
  const isActive = usePageFocused() && visible && limit > 0;
  const latest = useTickerWithFocus(coin?.base ?? bot.base, bot.quote, false, isActive)?.latest;
  // A price equal to the limit still counts as within it.
  if (!limit || latest === undefined || latest <= limit) return null;
  return <CardTip testID={recurringIds.aboveLimit} text={$st('recurring_above_limit')} />;
}

/** Hints that say why a running bot doesn't buy, or soon won't. */
export function CardHints({ bot, visible }: Props) {
  const $st = useStr();
  const dates = useDateFormatter();
  const desk = useDesk();
  // This return comes after the hooks above, which must run in the same order on each render.
  if (bot.state !== ExchangeOrderStatus.submitted) return null;
  // A paused bot returns here, so warnings about its price limit or balance don't appear beside
  // the pause.
  if (isPaused(bot)) {
    return (
      <CardTip
        testID={recurringIds.paused}
        text={$st('recurring_paused')}
        onPress={() => askToPauseOrResume(bot, desk)}
      />
    );
  }
  // Set just for a bot that still waits for its first buy; nextTradeOf may give no time, and then
  // the tip is left out.
  const start = isWaiting(bot) ? nextTradeOf(bot, now()) : undefined;
  return (
    <>
      {start ? <CardTip text={$st('recurring_starts', { date: dates.year_minute(start) })} /> : null}
      <AboveLimit bot={bot} visible={visible} />
      <ShortBalance bot={bot} visible={visible} />
    </>
  );
}
