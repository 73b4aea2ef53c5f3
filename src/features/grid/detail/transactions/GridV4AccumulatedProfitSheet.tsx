/*
 * Splits a spot grid's accumulated profit into what still lies in the bot and what has left it,
 * and lists the amounts in a sheet. The figures are calculated from the bot that is passed in, so
 * they show its state at the time the sheet was opened. A link leads on to the page of withdrawals
 * and hands it the same bot.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { drawnProfit } from '@/features/bots';
import { amountText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { takenProfit } from '@/lib/trade/profit/orderProfit';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { SheetContentWrap } from '@/ui/sheets/SheetContentWrap';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import type { SpotGrid } from '../../spotGrid';
import { SheetLink } from '../../widgets/SheetLink';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    text: { marginTop: 8, fontSize: 14, lineHeight: 20, color: theme.accent },
    box: { marginVertical: 12, padding: 14, borderRadius: 8, backgroundColor: theme.bgSub },
    name: { fontSize: 13, color: theme.accentSub },
    value: { fontSize: 13 },
  });

/** Tells how much of a grid's profit lies in the bot and how much was taken out. */
export function GridV4AccumulatedProfitSheet({ bot }: { bot: SpotGrid }) {
  const styles = useStyle(createStyles);
  const sheet = useAppSheet();
  const $st = useStr();
  const { gridProfitOriginal, profitWithdrawn } = bot.exchangeGridV4Order;
  const drawn = drawnProfit(bot);
  // What was taken in all, less what was drawn, is the shared part. With 5 taken and 3 drawn, 2 is
  // left and gets a row of its own; at 0 that row is dropped.
  const shared = takenProfit(bot.exchangeGridV4Order).sub(drawn);
  // The undrawn part is reckoned from `profitWithdrawn`, not from the rows below it: 12 earned
  // less 5 withdrawn leaves 7. The titles serve as React keys, so they have to differ from each
  // other.
  const rows = [
    { title: $st('grid_v4_profit_undrawn_profit'), amount: new SafeDecimal(gridProfitOriginal).sub(profitWithdrawn) },
    { title: $st('grid_v4_profit_drawn_profit_history'), amount: drawn },
    ...(shared.gt(0) ? [{ title: $st('bot_shared_profit'), amount: shared }] : []),
  ];
  return (
    <SheetContentWrap
      title={$st('grid_v4_accumulated_sheet_title')}
      confirmButton={$st('trade_got_it')}
      onConfirm={sheet.dismissAll}
      content={
        <View>
          <Text style={styles.text}>{$st('grid_v4_accumulated_arbitrage_title')}</Text>
          <Text style={styles.text}>{$st('grid_v4_accumulated_profit_title')}</Text>
          <View style={styles.box}>
            {rows.map(({ title, amount }) => (
              <LeftRightTextRow
                key={title}
                leftText={title}
                rightText={amountText(amount, bot.quote)}
                leftTextStyle={styles.name}
                rightTextStyle={styles.value}
              />
            ))}
            <SheetLink
              text={$st('grid_v4_profit_drawn_profit_history_to_go')}
              open={() => navigate(MainRouterName.GridProfitWithdraw, { exchangeOrder: bot })}
            />
          </View>
        </View>
      }
    />
  );
}
