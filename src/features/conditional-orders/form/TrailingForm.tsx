/*
 * Draws the form for a smart trade that only buys or only sells, and sends it. The page fixes the
 * side for good, and the side then chooses the balance, the coin that is paid, the copied fields
 * and the texts. Trigger, trailing percentage and raw amount are separate states; each render
 * joins them with the balance into the record that the processor checks and turns into a request.
 * The current price isn't part of that record: it serves the texts and the price field.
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
} from '@/features/bots';
import { TrailingBuySellProcessor } from '@/lib/bot-trading/conditional/TrailingBuySellProcessor';
import { type AmountInput, TextAndSliderSyncTool } from '@/lib/bot-trading/TextAndSliderSyncTool';
import { amountText, percentText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { ExchangeOrderSide, ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { Notes } from '@/ui/text/Notes';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { conditionalIds } from '../testIds';
import { followedSmartTrade } from './followed';
import { PriceField } from './PriceField';
import { TrailingField } from './TrailingField';
import { useMarketFigures } from './useMarketFigures';
import { useShownNote } from './useShownNote';

const styles = StyleSheet.create({ form: { gap: 20 } });

/** Form for an order that follows the price down to buy, or up to sell, and trades once the price turns. */
export default function TrailingForm({ page, symbol, followOrder, createBot }: BotCreateFormProps) {
  const $st = useStr();
  const [isBusy, run] = useOneAttempt();
  const shownNote = useShownNote();
  // Every page but trailingSell is treated as a buy, also when no page is given.
  const isBuy = page !== ExchangeOrderType.trailingSell;
  const side = isBuy ? ExchangeOrderSide.buy : ExchangeOrderSide.sell;
  const { baseAvailable, quoteAvailable, latest } = useMarketFigures(symbol);
  const available = isBuy ? quoteAvailable : baseAvailable;
  // Read once, so that the three states below begin with the copied order and then belong to the
  // user.
  const [first] = useState(() => followedSmartTrade(followOrder));
  // A smart trade keeps separate figures for its purchase and its sale. A copied purchase at 90
  // with a trailingBuyPercent of 0.05 fills this field with 90 and the next one with 5, as the
  // fraction is multiplied by 100.
  const [trigger, setTrigger] = useState(isBuy ? first.price : first.trigger);
  const [trailing, setTrailing] = useState(isBuy ? first.buyTrailing : first.trailing);
  const [input, setInput] = useState<AmountInput>({ moved: 'text', text: first.amount, slider: 0 });
  // The amount is entered in the coin that is paid, so its label, its decimals, the balance and
  // the least sum all have to use this coin.
  const { coin, places } = TrailingBuySellProcessor.paidCoin({ symbol, side });
  const [invest, share] = TextAndSliderSyncTool.gridInvestAndInvestPercent(input, available, places);
  const form = { symbol, side, trigger, trailing, invest, available };
  const error = TrailingBuySellProcessor.errorOf(form, $st);
  const isComplete = TrailingBuySellProcessor.isComplete(form);
  // If there is no least sum, its row is left out. Otherwise it is rounded up, so that the sum
  // shown is never below the real one.
  const least = TrailingBuySellProcessor.minInvest(form);
  const { baseDisplay, quoteDisplay } = symbol;

  const create = () => {
    Keyboard.dismiss();
    run(async () => {
      // Both sides are sent as smartTrade, not as the type of the page. The side in the form is
      // what tells the request whether to buy or sell.
      await sendNewBot(() => createBot(TrailingBuySellProcessor.requestOf(form), ExchangeOrderType.smartTrade));
    });
  };
  // Called only for a complete form without errors, so the trigger is filled in by then. If the
  // order would begin to follow at once, the text says so instead of naming a price to wait for.
  const startText = () => {
    const price = distantPrice(trigger, quoteDisplay, latest, $st);
    if (TrailingBuySellProcessor.beginsAtOnce(form, latest)) return $st('trailing_begins_at_once', { price });
    return $st(isBuy ? 'trailing_buy_begins' : 'trailing_sell_begins', { base: baseDisplay, price });
  };
  // The result is in the coin opposite to the paid one: a buyer receives base coins, a seller
  // quote coins. It is worked out on each render, but shown only with the plan.
  const receives = amountText(TrailingBuySellProcessor.volumeOf(form, latest), isBuy ? baseDisplay : quoteDisplay);
  return (
    <View style={styles.form}>
      <PriceField
        name="trigger"
        title={$st('conditional_trigger')}
        value={trigger}
        onChange={setTrigger}
        {...{ symbol, latest }}
      />
      <TrailingField
        title={$st(isBuy ? 'trade_max_rebound' : 'trailing_sell_percent')}
        value={trailing}
        usual={['5', '10', '15']}
        error={error?.field === 'trailing' ? error.text : undefined}
        onChange={setTrailing}
      />
      <AmountField
        testID={conditionalIds.field('invest')}
        label={`${$st(isBuy ? 'trade_cost_quantity' : 'trade_sell_quantity')} (${coin})`}
        value={invest}
        precision={places}
        error={error?.field === 'invest' ? error.text : undefined}
        share={share}
        facts={[
          { title: $st('grid_form_available'), value: amountText(available, coin) },
          ...(least
            ? [{ title: $st('grid_form_least'), value: amountText(least, coin, { rounding: SafeDecimal.ROUND_CEIL }) }]
            : []),
        ]}
        shortfall={shortfallOf(coin, available, invest)}
        onChange={setInput}
      />
      {isComplete && !error && (
        <Notes
          testID={conditionalIds.plan}
          lines={[
            startText(),
            $st(isBuy ? 'trailing_buy_turns' : 'trailing_sell_turns', { percent: percentText(trailing) }),
            $st(isBuy ? 'trailing_buy_volume' : 'trailing_sell_volume', { sum: receives }),
            shownNote,
          ]}
        />
      )}
      <TradeButton text={$st('trade_create')} isError={!isComplete || !!error} isBusy={isBusy} onPress={create} />
    </View>
  );
}
