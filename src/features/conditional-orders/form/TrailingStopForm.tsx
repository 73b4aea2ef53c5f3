/*
 * Draws the form for a trailing stop and sends it. The two tabs are the sides of the order: buy
 * the coins first, or sell coins already held. Each side has its own record of price, percentage
 * and raw amount, and only the record of the chosen side is read, checked and sent. The amount is
 * derived on each render from that record and the balance of the coin that is paid.
 */
import { useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import {
  AmountField,
  type BotCreateFormProps,
  distantPrice,
  sendNewBot,
  shortfallOf,
  TradeButton,
  useFormChoice,
} from '@/features/bots';
import { TrailingStopProcessor } from '@/lib/bot-trading/conditional/TrailingStopProcessor';
import { isSet } from '@/lib/bot-trading/isSet';
import { NO_AMOUNT, TextAndSliderSyncTool } from '@/lib/bot-trading/TextAndSliderSyncTool';
import { amountText, percentText, priceWithCoin } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { ExchangeOrderSide, ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { SwitchTabBar, SwitchTabItem } from '@/ui/tabs/SwitchTabBar';
import { Notes } from '@/ui/text/Notes';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { conditionalIds } from '../testIds';
import { followedTrailingStop } from './followed';
import { PriceField } from './PriceField';
import { TrailingField } from './TrailingField';
import { useMarketFigures } from './useMarketFigures';

const styles = StyleSheet.create({ form: { gap: 20 } });

const { buy, sell } = ExchangeOrderSide;
/**
 * Both sides can start from this one object, because changes are copied into new records and never
 * written into it.
 */
const EMPTY = { price: '', trailing: '', amount: NO_AMOUNT };

/**
 * Form for an order that follows the price up and sells once it turns. It sells coins that it buys first, or coins that
 * the user has.
 */
export default function TrailingStopForm({ symbol, followOrder, createBot }: BotCreateFormProps) {
  const $st = useStr();
  const [isBusy, run] = useOneAttempt();
  const [followed] = useState(() => followedTrailingStop(followOrder));
  const [side, setSide] = useFormChoice(followed.side);
  // Each side keeps its fields while the user looks at the other one.
  const [sides, setSides] = useState(() => {
    const { price, trailing, amount: text } = followed;
    // The last key replaces one of the two empty records, so it has to equal buy or sell exactly.
    // A copied sale at 120 with 5 percent fills the sell record and leaves the buy record empty.
    // The copied amount replaces only the text of the empty input.
    return { buy: EMPTY, sell: EMPTY, [followed.side]: { price, trailing, amount: { ...EMPTY.amount, text } } };
  });
  // Changes only the record of the side on display. The other side is carried over as it was,
  // which is what keeps its fields for the user's return.
  const change = (changes: Partial<typeof EMPTY>) =>
    setSides((before) => ({ ...before, [side]: { ...before[side], ...changes } }));
  const { baseAvailable, quoteAvailable, latest } = useMarketFigures(symbol);
  const { baseDisplay, quoteDisplay } = symbol;
  const isBuy = side === buy;
  const available = isBuy ? quoteAvailable : baseAvailable;
  const paidCoin = isBuy ? quoteDisplay : baseDisplay;
  // The meaning of price depends on the side: the price to buy at for a purchase, the trigger for
  // a sale. Its title and the plan change with it.
  const { amount: input, price, trailing } = sides[side];
  // Side and price are needed because the amount counts base coins while a purchase is paid in
  // quote coins.
  const funds = { side, available, price, decimals: symbol.amount };
  const [amount, share] = TextAndSliderSyncTool.investAndInvestPercent(input, funds);
  const form = { symbol, side, price, trailing, amount, available };
  const error = TrailingStopProcessor.errorOf(form, $st);
  const errorAt = (field: string) => (error?.field === field ? error.text : undefined);
  const isComplete = TrailingStopProcessor.isComplete(form);
  // This least amount is in base coins, whereas the balance shown beside it is in the paid coin.
  // For a purchase, the two facts therefore name different coins.
  const least = TrailingStopProcessor.minAmount(form);

  const create = () => {
    Keyboard.dismiss();
    run(async () => {
      // The request is built inside the callback, from the form of the render that was pressed.
      await sendNewBot(() => createBot(TrailingStopProcessor.requestOf(form), ExchangeOrderType.trailingStop));
    });
  };
  // Needs a complete form without errors, which is the only case in which the plan is drawn.
  const startText = () => {
    if (isBuy) {
      // The new price hides the field's price in this block and can't be read in its own
      // definition, so the value comes from form.price.
      const price = priceWithCoin(form.price, quoteDisplay, { exact: true });
      return $st('smart_trade_buys', { amount: amountText(amount, baseDisplay, { exact: true }), price });
    }
    const trigger = distantPrice(price, quoteDisplay, latest, $st);
    // With a trigger of 100, a current price of 100 or 105 begins at once, and 95 has to wait.
    // While the current price is unknown, the text for waiting is used.
    if (isSet(latest) && new SafeDecimal(latest).gte(price)) return $st('trailing_begins_at_once', { price: trigger });
    return $st('trailing_sell_begins', { base: baseDisplay, price: trigger });
  };
  return (
    <View style={styles.form}>
      <SwitchTabBar
        useAnim
        height={46}
        leftTitle={$st('trailing_stop_limit_have_no_base', { base: baseDisplay })}
        rightTitle={$st('trailing_stop_limit_have_base', { base: baseDisplay })}
        value={isBuy ? SwitchTabItem.left : SwitchTabItem.right}
        pressToSwitch={false}
        onSelected={(item) => setSide(item === SwitchTabItem.left ? buy : sell)}
      />
      <PriceField
        name="price"
        title={$st(isBuy ? 'conditional_buy_price' : 'conditional_trigger')}
        error={errorAt('price')}
        value={price}
        onChange={(text) => change({ price: text })}
        {...{ symbol, latest }}
      />
      <TrailingField
        title={$st('trailing_sell_percent')}
        value={trailing}
        precision={2}
        usual={['5', '10', '15']}
        error={errorAt('trailing')}
        onChange={(text) => change({ trailing: text })}
      />
      <AmountField
        testID={conditionalIds.field('amount')}
        label={`${$st('trade_quantity')} (${baseDisplay})`}
        value={amount}
        precision={symbol.amount}
        error={errorAt('amount')}
        share={share}
        facts={[
          { title: $st('grid_form_available'), value: amountText(available, paidCoin) },
          ...(least
            ? [
                {
                  title: $st('grid_form_least'),
                  value: amountText(least, baseDisplay, { rounding: SafeDecimal.ROUND_CEIL }),
                },
              ]
            : []),
        ]}
        shortfall={shortfallOf(paidCoin, available, TrailingStopProcessor.costOf(form))}
        onChange={(next) => change({ amount: next })}
      />
      {isComplete && !error && (
        <Notes
          testID={conditionalIds.plan}
          lines={[startText(), $st('trailing_sell_turns', { percent: percentText(trailing) })]}
        />
      )}
      <TradeButton text={$st('trade_create')} isError={!isComplete || !!error} isBusy={isBusy} onPress={create} />
    </View>
  );
}
