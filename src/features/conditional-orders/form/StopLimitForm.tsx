/*
 * Draws one form for two generations of stop limit orders and sends the one that the page asks
 * for. The fields live in one state record, filled once from a copied order. Each render derives
 * from them the amount, the direction in which the price must move, and whether the trigger is
 * reached already. Those results decide the errors, the plan in words and the request. A trigger
 * that the price has passed is handled apart from the processor's errors, and stops the order when
 * the button is pressed.
 */
import { useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { OFTEN, useLeverageInfo } from '@/core/market/leveragedTokens';
import {
  AmountField,
  type BotCreateFormProps,
  shortfallOf,
  TradeButton,
  typedConditionText,
  useFormChoice,
} from '@/features/bots';
import { QuotaRow } from '@/features/leveraged-tokens';
import { useOrderChecks } from '@/features/trading';
import { SLProProcessor } from '@/lib/bot-trading/conditional/SLProProcessor';
import { getConditionDirection, passedTriggerError } from '@/lib/bot-trading/grid/createRequest';
import { type AmountInput, TextAndSliderSyncTool } from '@/lib/bot-trading/TextAndSliderSyncTool';
import { useTypedTrigger } from '@/lib/bot-trading/useTriggerDirection';
import { amountText, priceWithCoin } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { ExchangeOrderSide, ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';
import { SwitchTabBar, SwitchTabItem } from '@/ui/tabs/SwitchTabBar';
import { Notes } from '@/ui/text/Notes';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { conditionalIds } from '../testIds';
import { followedStopLimit } from './followed';
import { PriceField } from './PriceField';
import { useMarketFigures } from './useMarketFigures';

const styles = StyleSheet.create({ form: { gap: 20 } });

/**
 * Texts for a trigger that the price has already gone past, one for each direction.
 */
const PASSED = { rising: 'stop_limit_passed_rising', falling: 'stop_limit_passed_falling' } as const;

/** Form for a limit order that is placed once the price reaches its trigger. */
export default function StopLimitForm({ page, symbol, followOrder, createBot }: BotCreateFormProps) {
  const $st = useStr();
  const [isBusy, run] = useOneAttempt();
  const check = useOrderChecks();
  const { baseAvailable, quoteAvailable, baseTotalBalance, latest } = useMarketFigures(symbol);
  const leverageCoinInfo = useLeverageInfo(symbol, OFTEN);
  // The initial function runs only on the first render, so a later change of followOrder doesn't
  // overwrite what the user has typed.
  const [followed] = useState(() => followedStopLimit(followOrder));
  const [side, setSide] = useFormChoice(followed.side);
  // The raw amount is renamed to input here, because amount below is the quantity derived from it.
  // A copied amount starts as typed text, with the slider at 0.
  const [{ amount: input, trigger, price }, setFields] = useState(() => {
    const { amount, trigger, price } = followed;
    return { trigger, price, amount: { moved: 'text', text: amount, slider: 0 } as AmountInput };
  });
  // Merging into the state before, and not into the rendered fields, keeps both changes if two
  // fields change before the next render.
  const change = (changes: Partial<{ trigger: string; price: string; amount: AmountInput }>) =>
    setFields((before) => ({ ...before, ...changes }));
  const { baseDisplay, quoteDisplay } = symbol;
  const isBuy = side === ExchangeOrderSide.buy;
  const available = isBuy ? quoteAvailable : baseAvailable;
  const paidCoin = isBuy ? quoteDisplay : baseDisplay;
  const funds = { side, available, price, decimals: symbol.amount };
  // The amount counts base coins, but a buyer's balance is in the quote coin, so funds must carry
  // the side and the price. A balance of 1000 at a price of 50 pays for 20 coins; without the
  // price there is no such figure.
  const [amount, share] = TextAndSliderSyncTool.investAndInvestPercent(input, funds);

  const form = { side, trigger, price, symbol, amount, available, baseTotalBalance, leverageCoinInfo };
  const typed = useTypedTrigger(symbol, trigger, latest);
  const { direction } = typed;
  // Orders of the first generation are sent without a direction: the exchange goes by the price at that moment.
  const isFirst = page === ExchangeOrderType.stopLimit;
  // For the first generation, the trigger counts as reached only while it equals the current
  // price. The comparison is by number, so 100.0 and 100.00 are equal. The newer type takes the
  // result of the hook as it is.
  const isReached = typed.isReached && (!isFirst || new SafeDecimal(trigger).eq(latest));
  const typedTrigger = { symbol, triggerPrice: trigger, triggerDirection: direction, currentPrice: latest };
  // A reached trigger can't also count as passed. The text appears at the trigger field, hides the
  // plan, and makes create stop with a toast.
  const passed = isReached ? undefined : passedTriggerError(typedTrigger, $st, PASSED);
  const error = SLProProcessor.errorOf(form, $st);
  // The processor gives one error with the name of its field, so at most one of the price and
  // amount fields shows a text.
  const errorAt = (field: string) => (error?.field === field ? error.text : undefined);
  const isComplete = SLProProcessor.isComplete(form);
  const cost = SLProProcessor.costOf(form);
  const priceIn = (value: string) => priceWithCoin(value, quoteDisplay, { exact: true });
  const limit = priceIn(price);
  // An order whose trigger is reached already meets the current price, which moves on while the user reads.
  const startsAt = isReached ? latest : trigger;
  // Tells whether the limit is out of reach when the order begins. With a start at 100, a buy
  // limit of 95 or a sell limit of 105 has to wait on; a buy limit of 105 takes the usual text.
  // Equal prices take the usual text too.
  const cannotFillYet = isBuy ? new SafeDecimal(price).lt(startsAt) : new SafeDecimal(price).gt(startsAt);
  const usualWait = isBuy ? 'stop_limit_buy_can_wait' : 'stop_limit_sell_can_wait';

  // The checks run before the attempt begins, so an order that can't be sent never reaches
  // createBot.
  const create = () => {
    Keyboard.dismiss();
    // If the trigger is reached already, the direction only has to fit the current price.
    const way = isReached ? getConditionDirection(latest, trigger) : direction;
    // The price moves on while the user reads. If it has passed the trigger, the order would wait for it to come back,
    // and protect nothing.
    if (passed || !way) {
      // The text for a passed trigger goes first. Without one, the direction is what is missing,
      // and the message is about the price instead.
      toast(passed ?? $st('trade_query_ticker_error'));
      return;
    }
    run(async () => {
      try {
        // The two requests differ in what they need: the first generation takes the current price,
        // the newer one the direction. Any page other than stopLimit sends the newer type, and the
        // type passed on must match the request.
        const order = isFirst ? SLProProcessor.firstRequestOf(form, latest) : SLProProcessor.requestOf(form, way);
        await createBot(order, isFirst ? ExchangeOrderType.stopLimit : ExchangeOrderType.SL_Pro, {
          // The progress display starts only once the check lets the order go on. Its answer is
          // returned unchanged, as createBot needs it.
          check: async (request, type) => {
            const goesOn = await check(request, type);
            if (goesOn) ProgressHud.show();
            return goesOn;
          },
        });
      } catch {
        // The user has been told why there is no order.
      } finally {
        // Runs after success, failure and a refused check alike. Without it, the display shown by
        // the check would stay after an error.
        ProgressHud.dismiss();
      }
    });
  };

  return (
    <View style={styles.form}>
      <SwitchTabBar
        useAnim
        height={46}
        leftTitle={$st('trade_buy')}
        rightTitle={$st('trade_sell')}
        value={isBuy ? SwitchTabItem.left : SwitchTabItem.right}
        pressToSwitch={false}
        onSelected={(item) => setSide(item === SwitchTabItem.left ? ExchangeOrderSide.buy : ExchangeOrderSide.sell)}
      />
      <PriceField
        name="trigger"
        title={$st('conditional_trigger')}
        error={passed}
        value={trigger}
        onChange={(text) => change({ trigger: text })}
        {...{ symbol, latest }}
      />
      <PriceField
        name="price"
        title={$st(isBuy ? 'conditional_buy_price' : 'conditional_sell_price')}
        error={errorAt('price')}
        value={price}
        onChange={(text) => change({ price: text })}
        {...{ symbol, latest }}
      />
      <AmountField
        testID={conditionalIds.field('amount')}
        label={`${$st('trade_quantity')} (${baseDisplay})`}
        value={amount}
        precision={symbol.amount}
        error={errorAt('amount')}
        share={share}
        facts={[{ title: $st('grid_form_available'), value: amountText(available, paidCoin) }]}
        shortfall={shortfallOf(paidCoin, available, cost)}
        onChange={(next) => change({ amount: next })}
      />
      {symbol.isLeverage && <QuotaRow symbol={symbol} side={side} info={leverageCoinInfo} />}
      {isComplete && !error && !passed && direction && (
        <Notes
          testID={conditionalIds.plan}
          lines={[
            isReached ? $st('stop_limit_begins_at_once') : `${typedConditionText(typedTrigger, $st)}.`,
            $st(isBuy ? 'stop_limit_then_buy' : 'stop_limit_then_sell', {
              amount: amountText(amount, baseDisplay, { exact: true }),
              price: limit,
            }),
            $st(cannotFillYet ? 'stop_limit_waits_on' : usualWait, {
              base: baseDisplay,
              price: limit,
              trigger: priceIn(startsAt),
            }),
            $st('conditional_set_aside', { sum: amountText(cost, paidCoin, { exact: true }) }),
          ]}
        />
      )}
      <TradeButton text={$st('stop_limit_create')} isError={!isComplete || !!error} isBusy={isBusy} onPress={create} />
    </View>
  );
}
