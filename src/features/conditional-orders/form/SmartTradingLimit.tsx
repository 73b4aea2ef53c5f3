/*
 * Holds the input of a limit smart trade and turns it into a request for a new bot. State keeps
 * just what the user entered; amount, error, cost and the plan in words are worked out anew on
 * each render, with the balance and price of that moment. They are gathered in one form object,
 * which SmartTradeProcessor checks, prices and at last converts to the request, so that what is
 * shown and what is sent have the same source.
 */
import { useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { AmountField, distantPrice, sendNewBot, shortfallOf, TradeButton } from '@/features/bots';
import { SmartTradeProcessor } from '@/lib/bot-trading/conditional/SmartTradeProcessor';
import { type AmountInput, TextAndSliderSyncTool } from '@/lib/bot-trading/TextAndSliderSyncTool';
import { amountText, percentText, priceWithCoin } from '@/lib/common/figures';
import { ExchangeOrderSide, ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { CheckBox } from '@/ui/choices/CheckBox';
import { toast } from '@/ui/overlays/toast';
import { Notes } from '@/ui/text/Notes';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { conditionalIds } from '../testIds';
import type { SmartTradeEntryProps } from './entry';
import { PriceField } from './PriceField';
import { TrailingField } from './TrailingField';
import { useMarketFigures } from './useMarketFigures';
import { useShownNote } from './useShownNote';

const styles = StyleSheet.create({ form: { gap: 20 }, trailing: { paddingHorizontal: 0 } });

/** Form for an order that buys at a set price, and sells at prices that are set from the start. */
export function SmartTradingLimit({ symbol, first, createBot }: SmartTradeEntryProps) {
  const $st = useStr();
  const [isBusy, run] = useOneAttempt();
  const shownNote = useShownNote();
  const { quoteAvailable: available, latest } = useMarketFigures(symbol);
  // Read from first only when the form mounts; a later change of first has no effect. Trailing
  // starts switched on if the copied order brings a percentage, and off for an empty string.
  const [{ amount: input, isTrailing, trailing, ...prices }, setFields] = useState(() => ({
    price: first?.price ?? '',
    trigger: first?.trigger ?? '',
    stopLoss: first?.stopLoss ?? '',
    trailing: first?.trailing ?? '',
    isTrailing: !!first?.trailing,
    amount: { moved: 'text', text: first?.amount ?? '', slider: 0 } as AmountInput,
  }));
  // Merges into the latest state and not into that of this render, so two changes in a row don't
  // undo each other.
  const change = (changes: Partial<Parameters<typeof setFields>[0] & object>) =>
    setFields((before) => ({ ...before, ...changes }));
  const { baseDisplay, quoteDisplay } = symbol;
  const funds = { side: ExchangeOrderSide.buy, available, price: prices.price, decimals: symbol.amount };
  // The text and the slider describe the same amount, and input tells which of them was moved
  // last. Both results depend on the buy price and on the available balance, so they may change
  // without a touch on this field.
  const [amount, share] = TextAndSliderSyncTool.investAndInvestPercent(input, funds);
  // The percentage stays in state when the box is cleared, so it is back when the box is checked
  // again. Until then undefined keeps it out of the checks and the request.
  const form = { ...prices, symbol, amount, trailing: isTrailing ? trailing : undefined, available, latest };
  // Having no error isn't enough, because fields may still be missing: the plan and the button ask
  // for both, a complete form and no error.
  const error = SmartTradeProcessor.errorOf(form, $st);
  const isComplete = SmartTradeProcessor.isComplete(form);
  const cost = SmartTradeProcessor.costOf(form);
  // A fraction, unlike the trailing field, which holds percent: 0.05 is shown as 5%, while a
  // trailing text of "5" goes to percentText as it is. At zero the hint is left out.
  const most = SmartTradeProcessor.maxTrailing(form);
  const distant = (price: string) => distantPrice(price, quoteDisplay, latest, $st);

  // Tests only the current price itself; a missing or wrong field reaches the button through
  // isError.
  const create = () => {
    Keyboard.dismiss();
    // A stop-loss above the market would sell at once: only the current price shows that.
    if (!latest) {
      toast($st('trade_query_ticker_error'));
      return;
    }
    // Goes through useOneAttempt, whose isBusy the button shows while the request is under way.
    run(async () => {
      await sendNewBot(() => createBot(SmartTradeProcessor.requestOf(form), ExchangeOrderType.smartTrade));
    });
  };
  // Called as a function and not used as a component: a component defined in here would be a new
  // type on each render, and its field would lose focus while typing. The name serves as the key
  // in state and is also matched with the field of the error, so an error shows at its own field.
  const priceField = (name: 'price' | 'trigger' | 'stopLoss', title: string) => (
    <PriceField
      name={name}
      title={title}
      value={prices[name]}
      error={error?.field === name ? error.text : undefined}
      onChange={(text) => change({ [name]: text })}
      {...{ symbol, latest }}
    />
  );
  // The plan describes the order as it would be sent, so it waits until the form is complete and
  // has no error. Its second line depends on the box: either the sale follows the price from the
  // trigger on, or it happens at the trigger.
  return (
    <View style={styles.form}>
      {priceField('price', $st('conditional_buy_price'))}
      <AmountField
        testID={conditionalIds.field('amount')}
        label={`${$st('trade_quantity')} (${baseDisplay})`}
        value={amount}
        precision={symbol.amount}
        error={error?.field === 'amount' ? error.text : undefined}
        share={share}
        facts={[{ title: $st('grid_form_available'), value: amountText(available, quoteDisplay) }]}
        shortfall={shortfallOf(quoteDisplay, available, cost)}
        onChange={(next) => change({ amount: next })}
      />
      {priceField('trigger', $st('trade_take_profit'))}
      <CheckBox
        testID={conditionalIds.trailing}
        style={styles.trailing}
        label={$st('smart_trade_trailing')}
        checked={isTrailing}
        onPress={(next) => change({ isTrailing: next })}
      />
      {isTrailing && (
        <TrailingField
          title={$st('smart_trade_trailing_percent')}
          value={trailing}
          usual={['1', '3', '5']}
          error={error?.field === 'trailing' ? error.text : undefined}
          hint={most.isZero() ? undefined : $st('smart_trade_trailing_most', { max: percentText(most.mul(100)) })}
          onChange={(text) => change({ trailing: text })}
        />
      )}
      {priceField('stopLoss', $st('trade_stop_loss'))}
      {isComplete && !error && (
        <Notes
          testID={conditionalIds.plan}
          lines={[
            $st('smart_trade_buys', {
              amount: amountText(amount, baseDisplay, { exact: true }),
              price: priceWithCoin(prices.price, quoteDisplay, { exact: true }),
            }),
            isTrailing
              ? $st('smart_trade_follows', { price: distant(prices.trigger), percent: percentText(trailing) })
              : $st('smart_trade_sells', { price: distant(prices.trigger) }),
            $st('smart_trade_stops', { price: distant(prices.stopLoss) }),
            $st('conditional_set_aside', { sum: amountText(cost, quoteDisplay, { exact: true }) }),
            shownNote,
          ]}
        />
      )}
      <TradeButton text={$st('trade_create')} isError={!isComplete || !!error} isBusy={isBusy} onPress={create} />
    </View>
  );
}
