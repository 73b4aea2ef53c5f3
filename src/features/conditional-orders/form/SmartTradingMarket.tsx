/*
 * Draws the form for a smart trade that buys at the market price, and sends it. What the user
 * types or slides is kept raw in one state value and turned into the sum to invest on each render,
 * together with the balance known by then. The processor reads that sum and the trailing
 * percentage from one record to find errors, the least cost and the finished request. A press goes
 * through three steps in order: a known price, the cost check, then sending.
 */
import { useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { AmountField, sendNewBot, shortfallOf, TradeButton } from '@/features/bots';
import { useMarketCostCheck } from '@/features/trading';
import { SmartTradeMarketProcessor } from '@/lib/bot-trading/conditional/SmartTradeProcessor';
import { type AmountInput, TextAndSliderSyncTool } from '@/lib/bot-trading/TextAndSliderSyncTool';
import { amountText, percentText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { ExchangeOrderSide, ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { toast } from '@/ui/overlays/toast';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { Notes } from '@/ui/text/Notes';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { conditionalIds } from '../testIds';
import type { SmartTradeEntryProps } from './entry';
import { TrailingField } from './TrailingField';
import { useMarketFigures } from './useMarketFigures';
import { useShownNote } from './useShownNote';

const styles = StyleSheet.create({ form: { gap: 20 } });

/** Form for an order that buys at the market price, then follows the price and sells once it turns. */
export function SmartTradingMarket({ symbol, first, createBot, onSelectLimit }: SmartTradeEntryProps) {
  const $st = useStr();
  const sheet = useAppSheet();
  const [isBusy, run] = useOneAttempt();
  const shownNote = useShownNote();
  const checkCost = useMarketCostCheck();
  const { quoteAvailable: available, latest } = useMarketFigures(symbol);
  const [input, setInput] = useState<AmountInput>({ moved: 'text', text: first?.amount ?? '', slider: 0 });
  const [trailing, setTrailing] = useState(first?.trailing ?? '');
  // The fallback applies only when precisionCost is undefined: a precision of 2 then serves for
  // the cost too, while a precisionCost of 0 is kept.
  const { base, quote, quoteDisplay, precision, precisionCost = precision } = symbol;
  // Everything below takes invest from here and not the raw input, so the field, the checks and
  // the request agree on one sum.
  const [invest, share] = TextAndSliderSyncTool.gridInvestAndInvestPercent(input, available, precisionCost);
  const form = { symbol, invest, trailing, available, latest };
  const error = SmartTradeMarketProcessor.errorOf(form, $st);
  const isComplete = SmartTradeMarketProcessor.isComplete(form);
  // The fact row for the least sum is left out while there is none. It is rounded up, because
  // 10.001 shown as 10.00 would name a sum that is too small; 10.01 is enough.
  const least = SmartTradeMarketProcessor.minCost(form);

  const create = () => {
    Keyboard.dismiss();
    // Until the ticker is known, latest is an empty string, and Number would turn that into 0 for
    // the cost check below.
    if (!latest) {
      toast($st('trade_query_ticker_error'));
      return;
    }
    run(async () => {
      const order = { base, quote, side: ExchangeOrderSide.buy, type: ExchangeOrderType.market, spending: invest };
      const options = { symbol, sheet, $st, onSelectLimit };
      // A refused check ends the attempt before createBot is called. The order, the check and the
      // later request all use the values of the render that was pressed, so typing during the wait
      // doesn't change what is sent.
      if (!(await checkCost(order, Number(latest), options))) return;
      await sendNewBot(() => createBot(SmartTradeMarketProcessor.requestOf(form), ExchangeOrderType.smartTrade));
    });
  };
  return (
    <View style={styles.form}>
      <AmountField
        testID={conditionalIds.field('invest')}
        label={`${$st('trading_total_investment')} (${quoteDisplay})`}
        value={invest}
        precision={precisionCost}
        error={error?.field === 'invest' ? error.text : undefined}
        share={share}
        facts={[
          { title: $st('grid_form_available'), value: amountText(available, quoteDisplay) },
          ...(least
            ? [
                {
                  title: $st('grid_form_least'),
                  value: amountText(least, quoteDisplay, { rounding: SafeDecimal.ROUND_CEIL }),
                },
              ]
            : []),
        ]}
        shortfall={shortfallOf(quoteDisplay, available, invest)}
        onChange={setInput}
      />
      <TrailingField
        title={$st('smart_trade_trailing_percent')}
        value={trailing}
        usual={['10', '15', '20']}
        error={error?.field === 'trailing' ? error.text : undefined}
        onChange={setTrailing}
      />
      <Notes
        testID={conditionalIds.plan}
        lines={[
          $st('trade_take_profit_buy_market_order_desc'),
          isComplete && !error && $st('smart_trade_market_risk', { percent: percentText(trailing) }),
          shownNote,
        ]}
      />
      <TradeButton text={$st('trade_create')} isError={!isComplete || !!error} isBusy={isBusy} onPress={create} />
    </View>
  );
}
