/*
 * Shows the fee rate of a bot and, on a press, lets its owner set it. The press ends in a toast
 * for a bot that isn't running as submitted, in an explanation where the rate is found
 * automatically, or else in a sheet for entering it. A saved rate is kept locally and the bot is
 * read again.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { OrderCardItem, useDesk, useFromCopyTrade } from '@/features/bots';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { checkFeeRateAutoCalc } from '@/lib/trade/marketSupport';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { ExchangeOrderStatus } from '@/lib/trade/wireOrderStates';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { toast } from '@/ui/overlays/toast';
import { commonAlertShow } from '@/ui/sheets/commonAlertShow';
import { StackBottomSheetType } from '@/ui/sheets/StackBottomSheet';
import type { PairGrid } from '../../pairGrid';
import { useOrderDetailEnv } from '../orderDetailEnv';
import { UserFeeRateSheet } from './UserFeeRateSheet';

const styles = StyleSheet.create({ item: { flex: 1 } });

/**
 * Rates are fractions: 0.001 becomes "0.1". Decimal arithmetic keeps float noise out of the text.
 */
const percentOf = (rate: number) => new SafeDecimal(rate).mul(100).toString();

/**
 * The fee rate with which the profit of a bot on another exchange is calculated. Where that exchange doesn't tell the
 * rate, the bot's owner enters it.
 */
export function FeeRateItem({ exchange }: { exchange: string }) {
  const $st = useStr();
  const desk = useDesk();
  const { bot, grid, reload } = useOrderDetailEnv();
  const isOfOthers = useFromCopyTrade();
  // A rate that the user has set here shows until the bot is read again.
  const [saved, save] = useState<{ bot: PairGrid; rate: number }>();
  // The local rate counts only for the very bot object it was saved with. Once a reload brings a
  // new object, the bot's own figure takes over. A rate of 0 becomes undefined and reads as not
  // set.
  const rate = (saved?.bot === bot ? saved.rate : grid.userDefineFeeRate) || undefined;
  const isCounted = checkFeeRateAutoCalc(exchange);
  // The state is checked first, so a closed bot gets the toast even on an exchange with an
  // automatic rate.
  const open = () => {
    if (bot.state !== ExchangeOrderStatus.submitted) {
      toast($st('grid_detail_cannot_modify_fee_rate_closed'));
      return;
    }
    if (isCounted) {
      commonAlertShow({
        title: $st('profit_adjust_auto_title'),
        content: $st('profit_adjust_auto_content', { market: ExchangeID.standardName(exchange) }),
        confirmTitle: $st('button_ok'),
        singleButton: true,
      });
      return;
    }
    // Saving locally before the reload shows the new rate at once, while the bot is still being
    // read.
    const onSaved = (next: number) => {
      save({ bot, rate: next });
      reload();
    };
    desk.sheet.present(
      StackBottomSheetType.custom,
      <UserFeeRateSheet orderId={bot.id} defaultFee={rate} {...{ exchange, desk, onSaved }} />,
      ['75%'],
    );
  };
  const value = () => {
    if (isCounted) return $st('profit_adjust_auto_title');
    return rate ? `${percentOf(rate)}%` : $st('profit_adjust_not_set');
  };
  return (
    <TouchableOpacity accessibilityRole="button" style={styles.item} disabled={isOfOthers} onPress={open}>
      <OrderCardItem title={$st('trade_exchange_fee')} value={value()} isRunning={bot.isRunning} atEnd />
    </TouchableOpacity>
  );
}
