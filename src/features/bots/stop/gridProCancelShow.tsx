import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslators } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useTicker } from '@/lib/quotation/tickerHooks';
import type { SymbolState } from '@/lib/trade/api/marketCalls';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { SymbolStatus } from '@/lib/trade/wireFunds';
import { commonAlertShow } from '@/ui/sheets/commonAlertShow';
import { SheetContentWrap } from '@/ui/sheets/SheetContentWrap';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import type { Desk } from '../BotKind';
import { existingBotsOf } from '../kinds';
import { CloseChoices } from './CloseChoices';
import { cancelSingleOrder } from './cancelSingleOrder';
import { bearishChoice, bullishChoice } from './closeChoice';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    content: { fontSize: 14, lineHeight: 20, color: theme.accentSub },
  });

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
  const styles = useStyle(createStyles);
  const sheet = useAppSheet();
  const { $st, $num } = useTranslators();
  const { base, baseDisplay, quote, orderType } = bot;
  const price = useTicker({ base, quote, interval: 1000 })?.latest;
  const earnsBase = coins.earnCoin === base;
  const choice = earnsBase ? bearishChoice : bullishChoice;
  const remembered = choice.useChoice();
  const [picked, pick] = useState<boolean>();
  // Until storage has answered nothing is chosen: a choice must not change under the finger.
  const converts = picked ?? remembered;

  const amount = (value: number | SafeDecimal, coin: string) => `${$num(value, { coin })} ${coin}`;
  const earnDisplay = earnsBase ? baseDisplay : quote;
  const worth = worthIn(coins.earnCoin, bot, coins, price);
  const kept = [amount(coins.baseAmount, baseDisplay), amount(coins.quoteAmount, quote)].join(' + ');
  const choices = [
    {
      value: true,
      title: $st('grid_pro_sell', { coin: earnDisplay }),
      returns: worth && $st('bot_stop_returns', { coins: amount(worth, earnDisplay) }),
    },
    { value: false, title: $st('grid_pro_not_sell'), returns: $st('bot_stop_returns', { coins: kept }) },
  ];
  return (
    <SheetContentWrap
      title={$st('grid_pro_confirm')}
      content={
        <View>
          <Text style={styles.content}>
            {$st('grid_pro_content', {
              base: baseDisplay,
              quote,
              bot: $st(existingBotsOf(orderType)?.name ?? 'my_bots'),
            })}
          </Text>
          <CloseChoices choices={choices} value={converts} onChange={pick} />
        </View>
      }
      cancelButton={$st('trading_discard')}
      onCancel={sheet.dismissAll}
      confirmButton={$st('grid_pro_stop')}
      confirmDisabled={converts === undefined}
      onConfirm={() => {
        sheet.dismissAll();
        onConfirm(converts === true);
      }}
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
