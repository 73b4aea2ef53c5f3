import { useStr } from '@/core/i18n/useTranslators';
import { useTickerWithExchangeInterval } from '@/core/market/tickerHooks';
import {
  CloseCoinsSheet,
  cancelSingleOrder,
  coinsAfterShare,
  type Desk,
  leaderPart,
  shareNote,
  showCancelAlertDialog,
} from '@/features/bots';
import { useFeeRate } from '@/lib/bot-trading/grid/serviceHooks';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { StackBottomSheetType } from '@/ui/sheets/StackBottomSheet';
import { coinOf, type RecurringBuy, type SheetProps } from '../recurringBot';

/**
 * Money that the user gets if the coins are sold now, after the fee. Nothing while the price or the fee isn't known.
 */
function useProceeds({ bot, coin, desk: { api } }: SheetProps, price: number | undefined): SafeDecimal | undefined {
  const { base, currentBaseAmount } = coin;
  const { quote, exchangeEnhancedAipOrder } = bot;
  const { fee } = useFeeRate({ base, quote }, api, 'taker');
  if (!price || !fee) return undefined;
  const worth = SafeDecimal.mul(currentBaseAmount, price)
    .mul(new SafeDecimal(1).sub(fee))
    .add(exchangeEnhancedAipOrder.currentQuoteAmount);
  return worth.sub(leaderPart(bot, worth) ?? 0);
}

/**
 * Asks whether the user gets the coins of a recurring buy back, or wants them sold. The coins aren't sold unless the
 * user chooses that.
 */
function EnhancedAipCloseConfirmView(props: SheetProps) {
  const { bot, coin, desk } = props;
  const $st = useStr();
  const { quote, exchangeEnhancedAipOrder } = bot;
  const price = useTickerWithExchangeInterval(coin.base, quote, 1000)?.latest;
  const coins = { baseAmount: coin.currentBaseAmount, quoteAmount: exchangeEnhancedAipOrder.currentQuoteAmount };
  const left = coinsAfterShare(bot, coins, price);
  return (
    <CloseCoinsSheet
      text={$st('enhancedAip_close_tip')}
      note={[$st('copy_bot_grid_v4_close_tips'), shareNote(bot, $st)].filter(Boolean).join(' ')}
      into={{ coin: quote, value: useProceeds(props, price) }}
      held={[
        { value: left?.base, coin: coin.baseDisplay },
        { value: left?.quote, coin: quote },
      ]}
      suggested={false}
      onConfirm={(sells) => cancelSingleOrder(bot, desk, sells)}
    />
  );
}

/** Stops the bot for good. If it has bought nothing, one confirmation is enough. */
export function stopRecurringBuy(bot: RecurringBuy, desk: Desk): void {
  const coin = coinOf(bot);
  if (!coin?.currentBaseAmount) {
    showCancelAlertDialog(bot, desk, desk.$st('recurring_stop_without_coins'));
    return;
  }
  desk.sheet.present(StackBottomSheetType.custom, <EnhancedAipCloseConfirmView bot={bot} coin={coin} desk={desk} />);
}
