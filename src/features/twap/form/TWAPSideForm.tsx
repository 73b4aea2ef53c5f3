/*
 * Turns the typed fields of one side into a total, a local check, a readable plan and finally a
 * request. The fields belong to the parent: each edit goes up through `onChange` and comes back as
 * props, and everything else is worked out again on each render. Pressing the button builds the
 * request and passes it through `confirmBot`, so the user reads the same amount that will be sent.
 */
import { StyleSheet, View } from 'react-native';
import { useSpendable } from '@/core/balances/useSpendable';
import { DateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import {
  AmountField,
  type BotCreateFormProps,
  confirmBot,
  PeriodOptionList,
  shortfallOf,
  TradeButton,
} from '@/features/bots';
import { TWAPTradeUtils } from '@/lib/bot-trading/twap/TWAPTradeUtils';
import { useLimitData } from '@/lib/bot-trading/useLimitData';
import { amountText } from '@/lib/common/figures';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { ExchangeOrderSide, ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { TradeField } from '@/ui/inputs/TradeField';
import { Notes } from '@/ui/text/Notes';
import { Text } from '@/ui/text/Text';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { twapIds } from '../testIds';
import { intervalText } from '../twapOrder';
import { PIECE_INTERVALS, placesOf, requestOf, type TwapFields, totalOf } from './fields';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    form: { gap: 24 },
    title: { marginBottom: 10, fontSize: 14, fontWeight: '700', color: theme.accent },
  });

interface Props extends Pick<BotCreateFormProps, 'symbol' | 'tradeAPI' | 'createBot'> {
  side: ExchangeOrderSide;
  fields: TwapFields;
  /**
   * Takes only the fields that changed; the parent merges them into the side's other fields.
   */
  onChange: (change: Partial<TwapFields>) => void;
}

/** Form for an order in pieces, to buy or to sell: their size, their number and the time between them. */
export function TWAPSideForm({ side, fields, onChange, symbol, tradeAPI, createBot }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const [isBusy, run] = useOneAttempt();
  const { baseDisplay, quote } = symbol;
  const { interval, times } = fields;
  const isBuy = side === ExchangeOrderSide.buy;
  // Coin of the piece size, the total, the balance and the minimum. A buy spends the quote coin, a
  // sale the base coin, so these must switch sides together.
  const coin = isBuy ? quote : baseDisplay;
  const precision = placesOf(symbol, side);
  // A piece of a copied order can have more decimals than its coin allows.
  const amount = fields.amount && NumberCommonUtils.formatterDecimalToStr(fields.amount, precision);
  const balance = useSpendable(symbol);
  const available = isBuy ? balance?.quoteAvailable : balance?.baseAvailable;
  const limits = useLimitData(tradeAPI, symbol);
  // A buy is measured by its cost and a sale by its quantity, in line with `coin`. Undefined until
  // the limits are loaded.
  const min = (isBuy ? limits?.cost : limits?.amount)?.min;

  // Each piece is cut to the coin's decimals before it is multiplied: 33.33333333 in 3 pieces with
  // two decimals comes to 33.33 × 3 = 99.99, not 100. Undefined until both fields give more than
  // zero.
  const total = totalOf(fields, precision);
  // Rounded down just as in `totalOf` and `requestOf`, so the number shown, the total and the
  // request agree.
  const count = new SafeDecimal(times).floor().toNumber();
  // Without a total there is no error text, so an untouched form doesn't complain; the button is
  // still marked as in error by `!total`.
  const error =
    total &&
    TWAPTradeUtils.checkLocalError(
      // A balance that isn't known yet counts as high enough.
      { side, times: count, totalVolume: total, min, available: available ?? total, precision, coin },
      $st,
    );
  // All decimals are shown, since exactly this amount leaves the balance.
  const sum = (value: DecimalInput) => amountText(value, coin, { exact: true });
  const rateTitle = `${$st(isBuy ? 'twap_buy_rate_title' : 'twap_sell_rate_title')} ${baseDisplay}`;
  const amountTitle = $st(isBuy ? 'trading_twap_buy_cost_per_time_label' : 'trading_twap_sell_quantity_per_time_label');
  const timesTitle = $st(isBuy ? 'twap_buy_times' : 'twap_sell_times');
  // Used both under the fields and in the confirmation. With a single piece the second entry is
  // `false` instead of a text, as there is no time between pieces to tell. For 8 pieces at 60
  // seconds it tells 7 × 60 = 420 seconds.
  const plan = [
    $st(isBuy ? 'twap_buy_all_invest' : 'twap_sell_all_invest', { total: sum(total) }),
    count > 1 && $st('twap_duration', { time: DateFormatter.getCountdown((count - 1) * interval * 1000) }),
    $st('twap_pays_at_end', { coin: isBuy ? baseDisplay : quote }),
  ];
  const create = () =>
    run(async () => {
      // Keeps a press on an incomplete form from going further, and narrows the type of `total`
      // for the lines below.
      if (!total) return;
      // Built from the same `total` that the confirmation shows as leaving the balance.
      const request = requestOf(fields, symbol, side, total);
      await confirmBot({
        leaves: sum(total),
        facts: [
          { name: 'pair', title: $st(isBuy ? 'twap_side_buy' : 'twap_side_sell'), value: `${baseDisplay}/${quote}` },
          { name: 'amount', title: amountTitle, value: sum(amount) },
          { name: 'times', title: timesTitle, value: String(count) },
          { name: 'interval', title: rateTitle, value: intervalText(interval, $st) },
        ],
        notes: [...plan, $st('twap_confirm_risk')],
        type: ExchangeOrderType.twap,
        // Only a callback is handed over here, so the press by itself doesn't start the order.
        create: () => createBot(request, ExchangeOrderType.twap),
      });
    });

  // The amount field shows the cut amount, while the parent keeps the longer copied text until the
  // user edits it.
  return (
    <View style={styles.form}>
      <View>
        <Text style={styles.title}>{rateTitle}</Text>
        <PeriodOptionList
          label={rateTitle}
          options={PIECE_INTERVALS.map((seconds) => ({ value: seconds, label: intervalText(seconds, $st) }))}
          value={interval}
          onChange={(seconds) => onChange({ interval: seconds })}
        />
      </View>
      <AmountField
        testID={twapIds.field('amount')}
        label={`${amountTitle} (${coin})`}
        value={amount}
        precision={precision}
        error={error}
        hasSlider={false}
        facts={[
          { title: $st('grid_form_available'), value: amountText(available, coin) },
          { title: $st('grid_form_least'), value: amountText(min, coin, { rounding: SafeDecimal.ROUND_CEIL }) },
        ]}
        shortfall={shortfallOf(coin, available, total, min)}
        onChange={({ text }) => onChange({ amount: text })}
      />
      <TradeField
        testID={twapIds.field('times')}
        label={timesTitle}
        value={times}
        precision={0}
        onTextChanged={(text) => onChange({ times: text })}
      />
      {total && <Notes testID={twapIds.plan} lines={plan} />}
      <TradeButton text={$st('trade_create')} isError={!total || !!error} isBusy={isBusy} onPress={create} />
    </View>
  );
}
