/*
 * Moves earned funding fees out of a running USDT-margined bot. `openProfitSheet` presents the
 * sheet, which takes the bot's live record and the mark price, works out how much can go, and sets
 * that as the upper bound of the amount entry. On confirmation the coins are checked through
 * `whenCoinsMove`, and the transfer is sent only when that emits. The two rows come from the same
 * record as the bound, so they change together with it.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useBot } from '@/core/orders/liveOrderHooks';
import { usePageFocused } from '@/core/PageFocusManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { type Desk, PositionSheet, profitTransfer, releaseProfits, useAmountEntry } from '@/features/bots';
import { queryMaxProfitWithDrawn } from '@/lib/bot-trading/arbitrage/runningArbitrage';
import { amountText } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { StackBottomSheetType } from '@/ui/sheets/StackBottomSheet';
import { swapOf, type UsdtArbitrage } from '../arbitrageBot';
import { useMarkPrice } from '../margin/useMarkPrice';
import { whenCoinsMove } from './endWork';

const createStyles = (theme: Theme) =>
  StyleSheet.create({ name: { fontSize: 13, color: theme.accentSub }, value: { fontSize: 13 } });

/**
 * Sheet that takes funding fees out of a running bot: whole dollars, and no more than its contracts can spare as
 * margin.
 */
function FSAProfitWithdrawSheet({ bot, desk }: { bot: UsdtArbitrage; desk: Desk }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { quote: coin } = bot;
  // The bot's latest record counts: its margin may have changed a moment ago, and with it the amount that can be
  // spared.
  const now = useBot({ orderId: bot.id, orderType: bot.orderType }).data?.gridOrder;
  // `gridOrder` can be missing or of another kind, so the `in` test accepts only a USDT-margined
  // record. Until there is one, the bot that was handed in serves.
  const { exchangeFSAOrder: record } = now && 'exchangeFSAOrder' in now ? now : bot;
  const price = useMarkPrice(swapOf(bot), usePageFocused());
  // Stays empty while there is no price, and the row for bound fees then shows the unknown sign.
  const most = price && queryMaxProfitWithDrawn(record, price);
  // Starts at the whole of `most`, also when that becomes known only after the sheet has opened.
  const entry = useAmountEntry({
    coin,
    places: 0,
    most,
    tooMuch: 'fsa_order_profit_withDrawn_max',
    startsFull: true,
  });
  // Fees that were earned but must stay as margin: with 20 earned, 5 taken out and 9 to spare, 6
  // are bound. The floor of 0 keeps the row from going negative where `most` exceeds what is left.
  const bound = most && SafeDecimal.max(0, new SafeDecimal(record.gridProfit).sub(record.profitWithdrawn).sub(most));
  // Only `undefined` becomes the unknown sign. A zero is a known figure and is shown as an amount.
  const row = (name: string, value: number | SafeDecimal | undefined) => (
    <LeftRightTextRow
      leftText={name}
      rightText={value === undefined ? UNKNOWN_FIGURE : amountText(value, coin)}
      leftTextStyle={styles.name}
      rightTextStyle={styles.value}
    />
  );
  const release = (amount: string) =>
    whenCoinsMove(bot, desk).subscribe(() =>
      releaseProfits([profitTransfer({ orderId: bot.id, orderType: bot.orderType }, amount, coin)], desk, {
        order: bot,
      }),
    );
  return (
    <PositionSheet
      title="grid_pro_profit_extract"
      action="release_this_bot"
      text="fsa_order_profit_bottom_tip"
      entry={entry}
      onConfirm={release}
    >
      <View>
        {row($st('grid_profit_extract_3'), bound || undefined)}
        {row($st('grid_profit_extract_4'), record.profitWithdrawn)}
      </View>
    </PositionSheet>
  );
}

export const openProfitSheet = (bot: UsdtArbitrage, desk: Desk): void =>
  desk.sheet.present(StackBottomSheetType.custom, <FSAProfitWithdrawSheet bot={bot} desk={desk} />, ['80%'], {
    enableContentPanningGesture: false,
  });
