/*
 * Offers a payout of the funding fees that a coin-margined bot still holds as coins.
 * `openProfitTransfer` presents the sheet only if there is an amount to pay. The sheet shows this
 * amount, and on confirmation it calls `releaseProfits` once `whenCoinsMove` has emitted. The
 * check, the display and the transfer all take the amount from `unsettledFunding`, so they start
 * from the same number.
 */
import { StyleSheet, View } from 'react-native';
import { useTranslators } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { type Desk, profitTransfer, releaseProfits } from '@/features/bots';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { toast } from '@/ui/overlays/toast';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { SheetContentWrap } from '@/ui/sheets/SheetContentWrap';
import { StackBottomSheetType } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import type { CoinArbitrage } from '../arbitrageBot';
import { whenCoinsMove } from './endWork';

/**
 * Decimals of the amount to pay out; what lies beyond them is cut off.
 */
const PLACES = 8;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    name: { fontSize: 14, color: theme.increase },
    text: { marginTop: 10, fontSize: 13, lineHeight: 19, color: theme.accentSub },
  });

/** The coins that a coin-margined bot has earned and neither sold nor paid out. */
export function unsettledFunding({ exchangeCMFSAOrder: record }: CoinArbitrage): SafeDecimal {
  // With 0.5 earned and 0.2 realized, 0.3 is open. The result is negative if the bot had to pay
  // more than it got.
  const open = new SafeDecimal(record.totalFundingFee).sub(record.realizedFundingFee);
  // Rounded down, so that the payout never asks for more than the bot has: 0.123456789 becomes
  // 0.12345678. A negative result becomes 0, which `openProfitTransfer` takes as nothing to pay
  // out.
  return SafeDecimal.max(0, open.toDecimalPlaces(PLACES, SafeDecimal.ROUND_DOWN));
}

/** Pays out all of them at once. */
function CMFSAProfitTransferSheet({ bot, desk }: { bot: CoinArbitrage; desk: Desk }) {
  const styles = useStyle(createStyles);
  const { $st, $num } = useTranslators();
  const { base, baseDisplay } = bot;
  const amount = unsettledFunding(bot);
  // `releaseProfits` has to wait for `whenCoinsMove`: if that ends without a value, the coins
  // can't move, and the call isn't made.
  const release = () =>
    whenCoinsMove(bot, desk).subscribe(() =>
      releaseProfits([profitTransfer({ orderId: bot.id, orderType: bot.orderType }, amount, base)], desk, {
        order: bot,
      }),
    );
  return (
    <SheetContentWrap
      title={$st('grid_pro_profit_extract')}
      content={
        <View>
          <LeftRightTextRow
            leftText={$st('grid_v4_profit_extractable')}
            rightText={`${$num(amount, { coin: base })} ${baseDisplay}`}
            leftTextStyle={styles.name}
            rightTextStyle={styles.name}
          />
          <Text style={styles.text}>{$st('cm_fsa_profit_release_bottom_text')}</Text>
        </View>
      }
      cancelButton={$st('trade_cancel')}
      onCancel={desk.sheet.dismissAll}
      confirmButton={$st('grid_profit_extract_confirm')}
      onConfirm={release}
    />
  );
}

/** Opens it while there is something to pay out. */
export function openProfitTransfer(bot: CoinArbitrage, desk: Desk): void {
  // An open amount below 0.00000001 is already rounded to 0 here, so it leads to the toast as
  // well.
  if (unsettledFunding(bot).isZero()) toast(desk.$st('transfer_profit_error_no_support'));
  else desk.sheet.present(StackBottomSheetType.custom, <CMFSAProfitTransferSheet bot={bot} desk={desk} />);
}
