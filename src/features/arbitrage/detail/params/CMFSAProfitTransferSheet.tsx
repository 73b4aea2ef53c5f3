/*
 * Bottom sheet that shows how many earned coins can be taken out of a bot and, on confirmation,
 * requests their transfer. The amount comes from the bot's record through withdrawableFee; the
 * same value is displayed, decides whether the button works, and is sent.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { type Desk, profitTransfer, releaseProfits } from '@/features/bots';
import { amountText } from '@/lib/common/figures';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { SheetContentWrap } from '@/ui/sheets/SheetContentWrap';
import { Text } from '@/ui/text/Text';
import type { CoinArbitrage } from '../../arbitrageBot';
import { whenCoinsMove } from '../../life/endWork';
import { arbitrageDetailIds } from '../testIds';
import { withdrawableFee } from './coinProfit';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    gain: { color: theme.increase },
    text: { marginTop: 14, fontSize: 13, lineHeight: 19, color: theme.accentSub },
  });

/** Takes the coins out of a bot that it has earned. */
export function CMFSAProfitTransferSheet({ order, desk }: { order: CoinArbitrage; desk: Desk }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // baseDisplay is for the text on the sheet, base for the transfer itself; the two must not be
  // swapped.
  const { id: orderId, orderType, base, baseDisplay } = order;
  // Confirming is disabled unless this is above zero, so an empty transfer can't be started from
  // the button.
  const fee = withdrawableFee(order.exchangeCMFSAOrder);

  // The release sits in the subscriber, so it starts only when whenCoinsMove emits. Calling
  // releaseProfits directly would skip that step.
  const withdraw = () =>
    whenCoinsMove(order, desk).subscribe(() =>
      releaseProfits([profitTransfer({ orderId, orderType }, fee, base)], desk, { order }),
    );
  return (
    <SheetContentWrap
      title={$st('grid_pro_profit_extract')}
      content={
        <View>
          <View testID={arbitrageDetailIds.extractable}>
            <LeftRightTextRow
              leftText={$st('grid_profit_extract_1')}
              rightText={amountText(fee, baseDisplay, { exact: true })}
              leftTextStyle={styles.gain}
              rightTextStyle={styles.gain}
            />
          </View>
          <Text style={styles.text}>{$st('cm_fsa_profit_release_bottom_text')}</Text>
        </View>
      }
      cancelButton={$st('trade_cancel')}
      onCancel={desk.sheet.dismissAll}
      confirmButton={$st('grid_profit_extract_confirm')}
      confirmDisabled={!fee.gt(0)}
      onConfirm={withdraw}
    />
  );
}
