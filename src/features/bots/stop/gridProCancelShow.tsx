/*
 * Opens the sheet that asks whether a stopped bot's coins are converted, and sends the request.
 * CloseBotSheet works out what is left after debt or a share, and what it makes in the coin the
 * bot earns, while price and fee come from hooks. The answer returns to confirm in
 * gridProCancelShow, which may remember it and may ask a second time before it stops the bot.
 */
import { useStr } from '@/core/i18n/useTranslators';
import { useTickerWithExchangeInterval } from '@/core/market/tickerHooks';
import { useFeeRate } from '@/lib/bot-trading/grid/serviceHooks';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SymbolState } from '@/lib/trade/api/marketCalls';
import type { TradeAPI } from '@/lib/trade/api/TradeAPI';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { SymbolStatus } from '@/lib/trade/wireFunds';
import { commonAlertShow } from '@/ui/sheets/commonAlertShow';
import { StackBottomSheetType } from '@/ui/sheets/StackBottomSheet';
import type { Desk } from '../BotKind';
import { nameOfBot } from '../kinds';
import { CloseCoinsSheet } from './CloseCoinsSheet';
import { cancelSingleOrder } from './cancelSingleOrder';
import { bearishChoice, bullishChoice } from './closeChoice';
import { type BotCoins, coinsAfterDebt, type Debt } from './coinsAfterDebt';
import { coinsAfterShare, shareNote } from './leaderPart';

interface Props {
  bot: BotOrder;
  coins: BotCoins;
  /**
   * Undefined when there is no debt to subtract, 'unknown' when asking for it failed; the second
   * leaves both choices without amounts.
   */
  debt: Debt | 'unknown' | undefined;
  api: TradeAPI;
  onConfirm: (convertIntoEarnCoin: boolean) => void;
}

function CloseBotSheet({ bot, coins, debt, api, onConfirm }: Props) {
  const $st = useStr();
  const { base, baseDisplay, quote } = bot;
  const price = useTickerWithExchangeInterval(base, quote, 1000)?.latest;
  const { fee } = useFeeRate(bot, api);
  const earnsBase = coins.earnCoin === base;
  // Copies trade without borrowed coins.
  const left = debt ? coinsAfterDebt(coins, base, debt, price, fee) : coinsAfterShare(bot, coins, price);
  const afterFee = new SafeDecimal(1).sub(fee);
  // Everything in the earned coin, with the fee taken from the part that is sold. Earning BTC with
  // 0.008 BTC and 600 USDT at 60,000 and a fee of 0.001: 599.4 / 60,000 + 0.008 = 0.01799.
  const all = () => {
    // An amount that lacks the price, the fee or the remaining coins would mislead, so none is
    // given.
    if (!price || !left || !fee) return undefined;
    return earnsBase
      ? left.quote.mul(afterFee).div(price).add(left.base)
      : left.base.mul(afterFee).mul(price).add(left.quote);
  };
  const name = $st(nameOfBot(bot) ?? 'my_bots');
  return (
    <CloseCoinsSheet
      text={$st('grid_pro_content', { base: baseDisplay, quote, bot: name })}
      into={{ coin: earnsBase ? baseDisplay : quote, value: all() }}
      held={[
        { value: left?.base, coin: baseDisplay },
        { value: left?.quote, coin: quote },
      ]}
      note={shareNote(bot, $st)}
      suggested={(earnsBase ? bearishChoice : bullishChoice).useChoice()}
      onConfirm={onConfirm}
    />
  );
}

/** Asks what should become of a bot's coins, and stops it. */
export function gridProCancelShow(
  bot: BotOrder,
  coins: BotCoins,
  desk: Desk,
  market: SymbolState,
  debt: Debt | 'unknown' | undefined,
): void {
  const { $st } = desk;
  const stop = (converts: boolean) => cancelSingleOrder(bot, desk, converts);
  const confirm = (converts: boolean) => {
    // The choice is stored in these two market states only, and before the second question, so it
    // is remembered even if the user then keeps the bot running. The test of earnCoin must match
    // the one for suggested, or another choice would be read than was written.
    const isMaintained = market.status === SymbolStatus.MaintainedWithoutForbidden;
    if (isMaintained || market.status === SymbolStatus.normal) {
      (coins.earnCoin === bot.base ? bearishChoice : bullishChoice).choose(converts);
    }
    // Only a conversion under maintenance needs the second question; keeping the coins goes
    // straight through.
    if (!isMaintained || !converts) {
      stop(converts);
      return;
    }
    commonAlertShow({
      title: $st('fsa_order_operation_close_order'),
      content: $st('grid_pro_order_cancel_double_check_content', { base: market.baseDisplay, quote: bot.quote }),
      cancelTitle: $st('bot_keep_running'),
      confirmTitle: $st('grid_pro_stop'),
      confirmActon: () => stop(converts),
    });
  };
  // Bot, coins and debt stay as they were on opening; only the figures derived from price and fee
  // can move while the sheet is open.
  desk.sheet.present(
    StackBottomSheetType.custom,
    <CloseBotSheet {...{ bot, coins, debt }} api={desk.api} onConfirm={confirm} />,
  );
}
