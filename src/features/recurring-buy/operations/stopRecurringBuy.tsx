import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslators } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { CloseChoices, cancelSingleOrder, type Desk, showCancelAlertDialog } from '@/features/bots';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useLatest } from '@/lib/common/streamHooks';
import { useTicker } from '@/lib/quotation/tickerHooks';
import { SheetContentWrap } from '@/ui/sheets/SheetContentWrap';
import { StackBottomSheetType } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import { coinOf, type RecurringBuy } from '../recurringBot';

const createStyles = (theme: Theme) =>
  StyleSheet.create({ text: { fontSize: 14, lineHeight: 20, color: theme.accentSub }, tips: { marginTop: 14 } });

interface Props {
  bot: RecurringBuy;
  coin: NonNullable<ReturnType<typeof coinOf>>;
  desk: Desk;
}

/** What the owner gets when the coins are sold now, after the fee; nothing while price or fee aren't known. */
function useProceeds({ bot, coin, desk: { api } }: Props): SafeDecimal | undefined {
  const { base, currentBaseAmount } = coin;
  const { quote, exchangeEnhancedAipOrder } = bot;
  const price = useTicker({ base, quote, interval: 1000 })?.latest;
  const rates = useMemo(() => api.queryZorvikFeeRate(base, quote), [api, base, quote]);
  const fee = useLatest(rates, `${base}/${quote}`)?.takerFeeRate;
  if (!price || fee === undefined) return undefined;
  const worth = SafeDecimal.mul(currentBaseAmount, price).mul(new SafeDecimal(1).sub(fee));
  return worth.add(exchangeEnhancedAipOrder.currentQuoteAmount);
}

/** Asks how the holdings of a recurring buy come back. They come as they are unless its owner wants them sold. */
function EnhancedAipCloseConfirmView(props: Props) {
  const { bot, coin, desk } = props;
  const styles = useStyle(createStyles);
  const { $st, $num } = useTranslators();
  const [sells, setSells] = useState(false);
  const { quote, exchangeEnhancedAipOrder } = bot;
  const { baseDisplay, currentBaseAmount } = coin;
  const proceeds = useProceeds(props);
  const amount = (value: number | SafeDecimal, name: string) => `${$num(value, { coin: name })} ${name}`;
  const unspent = exchangeEnhancedAipOrder.currentQuoteAmount;
  const kept = [amount(currentBaseAmount, baseDisplay), ...(unspent ? [amount(unspent, quote)] : [])].join(' + ');
  return (
    <SheetContentWrap
      title={$st('grid_pro_confirm')}
      content={
        <View>
          <Text style={styles.text}>{$st('enhancedAip_close_tip')}</Text>
          <CloseChoices
            choices={[
              {
                value: true,
                title: $st('grid_pro_sell', { coin: quote }),
                returns: proceeds && $st('bot_stop_returns', { coins: amount(proceeds, quote) }),
              },
              {
                value: false,
                title: $st('grid_pro_not_sell'),
                returns: $st('bot_stop_returns', { coins: kept }),
              },
            ]}
            value={sells}
            onChange={setSells}
          />
          <Text style={[styles.text, styles.tips]}>{$st('copy_bot_grid_v4_close_tips')}</Text>
        </View>
      }
      cancelButton={$st('trade_cancel')}
      onCancel={desk.sheet.dismissAll}
      confirmButton={$st('grid_pro_stop')}
      onConfirm={() => {
        desk.sheet.dismissAll();
        cancelSingleOrder(bot, desk, sells);
      }}
    />
  );
}

/** Ends the bot for good. One that has bought nothing only needs a yes. */
export function stopRecurringBuy(bot: RecurringBuy, desk: Desk): void {
  const coin = coinOf(bot);
  if (!coin?.currentBaseAmount) {
    showCancelAlertDialog(bot, desk);
    return;
  }
  desk.sheet.present(StackBottomSheetType.custom, <EnhancedAipCloseConfirmView bot={bot} coin={coin} desk={desk} />);
}
