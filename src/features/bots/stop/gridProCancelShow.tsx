import { useStr } from '@/core/i18n/useTranslators';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useTicker } from '@/lib/quotation/tickerHooks';
import type { SymbolState } from '@/lib/trade/api/marketCalls';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { SymbolStatus } from '@/lib/trade/wireFunds';
import { commonAlertShow } from '@/ui/sheets/commonAlertShow';
import { StackBottomSheetType } from '@/ui/sheets/StackBottomSheet';
import type { Desk } from '../BotKind';
import { existingBotsOf } from '../kinds';
import { CloseCoinsSheet } from './CloseCoinsSheet';
import { cancelSingleOrder } from './cancelSingleOrder';
import { bearishChoice, bullishChoice } from './closeChoice';

/** What a bot holds, and the coin that it earns. */
export interface BotCoins {
  baseAmount: number;
  quoteAmount: number;
  earnCoin: string;
}

interface Props {
  bot: BotOrder;
  coins: BotCoins;
  onConfirm: (convertIntoEarnCoin: boolean) => void;
}

/** What all coins would be worth in the coin that the bot earns; nothing without a price. */
function worthIn(coin: string, { base }: BotOrder, { baseAmount, quoteAmount }: BotCoins, price: number | undefined) {
  if (!price) return undefined;
  const all = new SafeDecimal(baseAmount).mul(price).add(quoteAmount);
  return coin === base ? all.div(price) : all;
}

function CloseBotSheet({ bot, coins, onConfirm }: Props) {
  const $st = useStr();
  const { base, baseDisplay, quote, orderType } = bot;
  const price = useTicker({ base, quote, interval: 1000 })?.latest;
  const earnsBase = coins.earnCoin === base;
  const name = $st(existingBotsOf(orderType)?.name ?? 'my_bots');
  return (
    <CloseCoinsSheet
      text={$st('grid_pro_content', { base: baseDisplay, quote, bot: name })}
      into={{ coin: earnsBase ? baseDisplay : quote, value: worthIn(coins.earnCoin, bot, coins, price) }}
      held={[
        { value: coins.baseAmount, coin: baseDisplay },
        { value: coins.quoteAmount, coin: quote },
      ]}
      suggested={(earnsBase ? bearishChoice : bullishChoice).useChoice()}
      onConfirm={onConfirm}
    />
  );
}

/** Asks what should become of a bot's coins, and stops it. */
export function gridProCancelShow(bot: BotOrder, coins: BotCoins, desk: Desk, market: SymbolState): void {
  const { $st } = desk;
  const stop = (converts: boolean) => cancelSingleOrder(bot, desk, converts);
  const confirm = (converts: boolean) => {
    const isMaintained = market.status === SymbolStatus.MaintainedWithoutForbidden;
    if (isMaintained || market.status === SymbolStatus.normal) {
      (coins.earnCoin === bot.base ? bearishChoice : bullishChoice).choose(converts);
    }
    if (!isMaintained || !converts) {
      stop(converts);
      return;
    }
    commonAlertShow({
      title: $st('fsa_order_operation_close_order'),
      content: $st('grid_pro_order_cancel_double_check_content', { base: market.baseDisplay, quote: bot.quote }),
      confirmTitle: $st('trade_enter'),
      confirmActon: () => stop(converts),
    });
  };
  desk.sheet.present(StackBottomSheetType.custom, <CloseBotSheet bot={bot} coins={coins} onConfirm={confirm} />);
}
