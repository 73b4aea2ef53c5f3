import { useCoinBalance } from '@/core/balances/balanceHooks';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import { usePageFocused } from '@/core/PageFocusManager';
import { isWaiting, useDesk } from '@/features/bots';
import { useDepositWithdrawSheet } from '@/features/usd-funding';
import { nextTradeOf } from '@/lib/bot-trading/nextTrade';
import { now } from '@/lib/common/serverTime';
import { ExchangeOrderStatus } from '@/lib/trade/wireOrderStates';
import { CardTip } from '@/ui/rows/CardTip';
import { openWaysOut } from '../operations/openWaysOut';
import { askToPauseOrResume } from '../operations/pauseRecurringBuy';
import { type AnyRecurringBuy, costOfBuy, isPaused } from '../recurringBot';
import { recurringIds } from '../testIds';

interface Props {
  bot: AnyRecurringBuy;
  visible: boolean;
}

/** Told as long as the balance can't pay the next buy; a press shows what can be done. */
function ShortBalance({ bot, visible }: Props) {
  const $st = useStr();
  const desk = useDesk();
  const { showDepositWithdrawSheet } = useDepositWithdrawSheet();
  const { quote } = bot;
  const isFocused = usePageFocused();
  const available = useCoinBalance(quote, visible && isFocused)?.available;
  if (available === undefined || costOfBuy(bot).lte(available)) return null;
  return (
    <CardTip
      testID={recurringIds.shortBalance}
      text={$st('recurring_short_balance', { quote })}
      onPress={() => openWaysOut(bot, desk, showDepositWithdrawSheet)}
    />
  );
}

/** Why a running bot doesn't buy, or won't. */
export function CardHints({ bot, visible }: Props) {
  const $st = useStr();
  const dates = useDateFormatter();
  const desk = useDesk();
  if (bot.state !== ExchangeOrderStatus.submitted) return null;
  if (isPaused(bot)) {
    return (
      <CardTip
        testID={recurringIds.paused}
        text={$st('recurring_paused')}
        onPress={() => askToPauseOrResume(bot, desk)}
      />
    );
  }
  const start = isWaiting(bot) ? nextTradeOf(bot, now()) : undefined;
  return (
    <>
      {start ? <CardTip text={$st('recurring_starts', { date: dates.year_minute(start) })} /> : null}
      <ShortBalance bot={bot} visible={visible} />
    </>
  );
}
