/*
 * Shows the price at which a grid was paused beside the live one, and warns when the live price is
 * close to a stop. The sheet follows the ticker and shows a loading view until there is a price.
 * The inner view then judges the stops anew with each price and offers a link to change the one
 * concerned. Restarting is left to the caller through `onConfirm`.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import type { Desk } from '@/features/bots';
import { isNumber } from '@/lib/bot-trading/isNumber';
import { amountText } from '@/lib/common/figures';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { useSymbol } from '@/lib/quotation/symbolHooks';
import { useTicker } from '@/lib/quotation/tickerHooks';
import type { OrderOf } from '@/lib/trade/orderModel/ExchangeOrder';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { LoadingView } from '@/ui/loading/LoadingView';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { SheetContentWrap } from '@/ui/sheets/SheetContentWrap';
import { StackBottomSheetType } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import { ModifyPriceView } from '../detail/params/ModifyPriceView';
import type { StopKind } from '../detail/params/stopPrices';
import { gridFacts } from '../pairGrid';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    waiting: { height: 200 },
    text: { marginBottom: 10, fontSize: 14, lineHeight: 20, color: theme.accentSub },
    link: { minHeight: 32, flexDirection: 'row', alignItems: 'center', gap: 2 },
    linkText: { fontSize: 13, fontWeight: '500', color: theme.primary },
  });

/** So close to the price that the bot would end soon after it has gone on. */
export function nearStops(latest: number, stops: { trailing?: DecimalInput; stop?: DecimalInput }) {
  const { trailing, stop } = stops;
  // Near means within 2% of the stop, bounds excluded. With a take profit of 100, a price of 98
  // isn't near but 98.01 is; with a stop loss of 100, 102 isn't near but 101.99 is. A price that
  // has already passed the stop counts as near too, and a stop that isn't a number doesn't.
  return {
    isProfitNear: isNumber(trailing) && new SafeDecimal(latest).gt(SafeDecimal.mul(trailing, '0.98')),
    isLossNear: isNumber(stop) && new SafeDecimal(latest).lt(SafeDecimal.mul(stop, '1.02')),
  };
}

interface Props {
  bot: OrderOf<'gridV3'>;
  desk: Desk;
  /**
   * Confirming just calls this; the sheet dismisses itself only on cancel.
   */
  onConfirm: () => void;
}

/**
 * Kept apart from the sheet so that `latest` is a number throughout: it is mounted only once a
 * price is there.
 */
function Prices({ bot, desk, latest }: Omit<Props, 'onConfirm'> & { latest: number }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const symbolInfo = useSymbol(bot.base, bot.quote);
  // `trailing` is used as the take-profit price and `stop` as the stop-loss price. A pause price
  // of 0 is shown as if it were absent.
  const { pausePrice, trailing, stop } = bot.exchangeGridV3Order;
  const { isProfitNear, isLossNear } = nearStops(latest, { trailing, stop });
  const inQuote = (price: DecimalInput) => amountText(price, bot.quote);
  // Serves both links. `kind` and `price` must belong to the same stop, since the editor gets them
  // as a pair.
  const edit = (kind: StopKind, price: number | undefined) =>
    desk.sheet.present(
      StackBottomSheetType.custom,
      <ModifyPriceView
        {...{ kind, price, bot, symbolInfo, desk }}
        grid={gridFacts(bot)}
        // The bot comes again with its new price.
        onChanged={() => {}}
      />,
    );
  // Called as a plain function. As a component defined in here it would be a new type on each
  // render, and React would mount the link again with every price.
  const link = (text: string, open: () => void) => (
    <TouchableOpacity style={styles.link} onPress={open}>
      <Text style={styles.linkText}>{text}</Text>
      <Icon name="chevronRight" size={14} color={theme.primary} />
    </TouchableOpacity>
  );
  const usual = $st('gird_v3_restart_content_1', { base: bot.baseDisplay });
  // Only one text is shown, and the take-profit warning goes before the stop-loss one. The rows
  // below are judged separately, so both can appear: at 98.5, a take profit of 100 is near (above
  // 98) and so is a stop loss of 97 (below 98.94).
  const nearLoss = isLossNear ? $st('gird_v3_restart_content_3') : usual;
  return (
    <View>
      <Text style={styles.text}>{isProfitNear ? $st('gird_v3_restart_content_2') : nearLoss}</Text>
      <LeftRightTextRow leftText={$st('grid_v3_suspend_price')} rightText={inQuote(pausePrice || undefined)} />
      <LeftRightTextRow leftText={$st('grid_current_price')} rightText={inQuote(latest)} />
      {isProfitNear && (
        <>
          <LeftRightTextRow leftText={$st('grid_param_take_profit')} rightText={inQuote(trailing)} />
          {link($st('grid_v3_restart_bottom_2'), () => edit('stop-profit', trailing))}
        </>
      )}
      {isLossNear && (
        <>
          <LeftRightTextRow leftText={$st('grid_param_stop_loss')} rightText={inQuote(stop)} />
          {link($st('grid_v3_restart_bottom_1'), () => edit('stop-loss', stop))}
        </>
      )}
    </View>
  );
}

/** Where the price has gone while a grid has rested. */
export function GridV3RestartSheet({ bot, desk, onConfirm }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { base, quote } = bot;
  // Absent until the ticker has an answer; a price of 0 is treated the same way and keeps the
  // loading view.
  const latest = useTicker({ base, quote, interval: 1000 })?.latest;
  return (
    <SheetContentWrap
      title={$st('gird_v3_restart_title')}
      content={
        latest ? (
          <Prices bot={bot} desk={desk} latest={latest} />
        ) : (
          <View style={styles.waiting}>
            <LoadingView />
          </View>
        )
      }
      cancelButton={$st('trade_cancel')}
      onCancel={desk.sheet.dismissAll}
      confirmButton={$st('trade_enter')}
      onConfirm={onConfirm}
    />
  );
}
