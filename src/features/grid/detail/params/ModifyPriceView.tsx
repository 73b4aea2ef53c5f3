/*
 * Lets the user change or remove the take-profit or stop-loss price of a running grid. The typed
 * text is the main state: from it come the hint about distance and outcome, and on saving either a
 * removal or a checked price with its direction. A failed check puts its message in the field's
 * note and sends nothing. After a successful answer, `onChanged` tells the opener which price now
 * holds.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { tap } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import { useTickerWithExchangeInterval } from '@/core/market/tickerHooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { type Desk, distantPrice, sendChange } from '@/features/bots';
import { getConditionDirectionWithFormatterError } from '@/lib/bot-trading/grid/createRequest';
import { useFeeRate } from '@/lib/bot-trading/grid/serviceHooks';
import { checkTakeProfitAndStopLostForRunningOrder } from '@/lib/bot-trading/grid/stopChecks';
import { priceWithCoin } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useSymbol } from '@/lib/quotation/symbolHooks';
import { GRID_TREND } from '@/lib/trade/wireBotSettings';
import { ClearInput } from '@/ui/inputs/ClearInput';
import { FieldNote } from '@/ui/inputs/FieldNote';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { SheetContentWrap } from '@/ui/sheets/SheetContentWrap';
import { outcomeText } from '../../outcomeText';
import { gridFacts, type PairGrid, profitCoinOf } from '../../pairGrid';
import { gridDetailIds } from '../testIds';
import { outcomeOf } from './outcomeOf';
import { type StopKind, savedPrice } from './stopPrices';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    field: { marginTop: 12, marginBottom: 4 },
    note: { marginTop: 4, marginBottom: 6, marginHorizontal: 0 },
    name: { fontSize: 14, color: theme.accentSub },
  });

const TEXTS = {
  'stop-profit': { title: 'modified_trade_stop_profit_price', label: 'grid_param_take_profit' },
  'stop-loss': { title: 'modified_trade_stop_loss_price', label: 'grid_param_stop_loss' },
} as const;

/**
 * Direction that is sent when a price is removed: the service reads a missing price as 0, which is below every price.
 */
const BELOW_EVERY_PRICE = '-1';

interface Props {
  bot: PairGrid;
  kind: StopKind;
  price: number | undefined;
  desk: Desk;
  /** Called with the price that the bot has from now on, or with nothing when it was removed. */
  onChanged?: (price: number | undefined) => void;
}

/** Changes a price at which a running grid ends by itself. An empty field takes it away. */
export function ModifyPriceView({ kind, price, bot, desk, onChanged }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const { base, quote, id: orderId, orderType } = bot;
  const grid = gridFacts(bot);
  const symbolInfo = useSymbol(base, quote);
  const latest = useTickerWithExchangeInterval(base, quote, 1000)?.latest;
  // The given price only fills the field at first. Later changes of the prop don't overwrite what
  // the user types.
  const [text, setText] = useState(price ? new SafeDecimal(price).toString() : '');
  const [error, setError] = useState('');
  const { fee } = useFeeRate(bot, desk.api);
  // Only a number above 0 counts as a price. An empty field or 0 makes this false, and saving then
  // removes the price.
  const isTyped = new SafeDecimal(text).gt(0);
  const outcome = outcomeText(outcomeOf(bot, text, { latest, fee }), profitCoinOf(bot), $st);
  // The hint is worked out on each render, so it follows both the typing and the latest price.
  // Parts that are missing are dropped before joining, which leaves no stray spaces.
  const plan = [isTyped && `${distantPrice(text, quote, latest, $st)}.`, outcome].filter(Boolean).join(' ');
  const shown = (value: number | undefined) => priceWithCoin(value, quote, symbolInfo ?? bot);

  // A null price asks for removal. The callback runs as the answer passes through the stream, with
  // the price from the answer's list or, if it is missing there, the one sent.
  const send = (triggerPrices: string | null, direction: string | undefined) =>
    sendChange(
      desk.api
        .changeOrderTriggerPrices({ orderId, orderType, priceType: kind, triggerPrices, direction })
        .pipe(tap((items) => onChanged?.(savedPrice(items, kind, triggerPrices)))),
      'grid_price_changed',
      desk,
    );

  const confirm = () => {
    const wanted = isTyped ? text : null;
    // A removal skips the checks, since there is no price to compare with the latest one, and
    // needs the fixed direction instead.
    if (wanted === null) {
      send(null, BELOW_EVERY_PRICE);
      return;
    }
    // Only the edited price goes into the check. The grid's other stop price isn't passed along.
    const stops = { [kind === 'stop-profit' ? 'takeProfit' : 'stopLoss']: wanted };
    // An exception from either step leads to the catch below. The request stands last, so a price
    // that fails a step isn't sent.
    try {
      const direction = getConditionDirectionWithFormatterError(wanted, latest, $st);
      // A trend other than short is checked as long.
      checkTakeProfitAndStopLostForRunningOrder(
        { trend: grid.trend === GRID_TREND.short ? 'short' : 'long', ...stops },
        latest,
        $st,
        'currentPrice',
      );
      send(wanted, direction);
    } catch (wrong) {
      // The message takes the place of a toast: it shows under the field, which also gets the
      // warning color.
      setError(String(wrong));
    }
  };

  return (
    <SheetContentWrap
      title={$st(TEXTS[kind].title)}
      keyboardShouldPersistTaps="handled"
      content={
        <View>
          <View testID={gridDetailIds.priceField} style={styles.field}>
            <ClearInput
              label={`${$st(TEXTS[kind].label)} (${quote})`}
              value={text}
              precision={symbolInfo?.precision}
              tintColor={error ? theme.warning : undefined}
              onTextChanged={(typed) => {
                setText(typed);
                // An error belongs to the text that caused it, so the next edit clears it together
                // with the color.
                setError('');
              }}
            />
          </View>
          <FieldNote error={error} hint={plan} style={styles.note} />
          <LeftRightTextRow
            leftText={$st('grid_current_price')}
            rightText={shown(latest)}
            leftTextStyle={styles.name}
          />
          {grid.averageCost > 0 && (
            <LeftRightTextRow
              leftText={$st('net_buy_price')}
              rightText={shown(grid.averageCost)}
              leftTextStyle={styles.name}
            />
          )}
        </View>
      }
      cancelButton={$st('discard_title')}
      onCancel={desk.sheet.dismissAll}
      confirmButton={$st('grid_price_save')}
      onConfirm={confirm}
    />
  );
}
