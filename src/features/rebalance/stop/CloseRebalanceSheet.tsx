import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslators } from '@/core/i18n/useTranslators';
import { useOrderProfit } from '@/core/orders/useOrderProfit';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { bullishChoice, CloseChoices } from '@/features/bots';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { SheetContentWrap } from '@/ui/sheets/SheetContentWrap';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import { coinsOf, nameOf, type Rebalance } from '../rebalanceBot';

const createStyles = (theme: Theme) =>
  StyleSheet.create({ text: { fontSize: 14, lineHeight: 20, color: theme.accentSub } });

interface Props {
  bot: Rebalance;
  onConfirm: (converts: boolean) => void;
}

/** Asks what should become of the coins of a portfolio. */
export function CloseRebalanceSheet({ bot, onConfirm }: Props) {
  const styles = useStyle(createStyles);
  const sheet = useAppSheet();
  const { $st, $num } = useTranslators();
  const { totalProfit } = useOrderProfit(bot).profit;
  const remembered = bullishChoice.useChoice();
  const [picked, pick] = useState<boolean>();
  // Until storage has answered nothing is chosen: a choice must not change under the finger.
  const converts = picked ?? remembered;
  const { quote, exchangeSROrder: record } = bot;
  const amount = (value: number | SafeDecimal, coin: string) => `${$num(value, { coin })} ${coin}`;
  const held = [
    // With the rests of coins that have left the portfolio.
    ...record.coins.map(({ currentBaseAmount, baseDisplay }) => ({ value: currentBaseAmount, coin: baseDisplay })),
    { value: record.currentQuoteAmount, coin: quote },
  ];
  const kept = held.flatMap(({ value, coin }) => (value ? amount(value, coin) : []));
  const worth = totalProfit === undefined ? undefined : new SafeDecimal(record.totalInvest).add(totalProfit);
  return (
    <SheetContentWrap
      title={$st('grid_pro_confirm')}
      content={
        <View>
          <Text style={styles.text}>{$st('sr_cancel_content', { name: nameOf(bot), count: coinsOf(bot).length })}</Text>
          <CloseChoices
            choices={[
              {
                value: true,
                title: $st('grid_pro_sell', { coin: quote }),
                returns: worth && $st('bot_stop_returns', { coins: amount(worth, quote) }),
              },
              {
                value: false,
                title: $st('grid_pro_not_sell'),
                returns: $st('bot_stop_returns', { coins: kept.join(' + ') }),
              },
            ]}
            value={converts}
            onChange={pick}
          />
        </View>
      }
      cancelButton={$st('trading_discard')}
      onCancel={sheet.dismissAll}
      confirmButton={$st('grid_pro_stop')}
      confirmDisabled={converts === undefined}
      onConfirm={() => {
        sheet.dismissAll();
        bullishChoice.choose(converts === true);
        onConfirm(converts === true);
      }}
    />
  );
}
