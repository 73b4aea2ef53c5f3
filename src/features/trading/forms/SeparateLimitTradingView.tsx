/*
 * Takes a price, a quantity and a total for one limit order. The three are kept as one set: an
 * edit of one goes through withPrice, withQuantity or withTotal, which returns the whole set to
 * store. The current price button and the share buttons use the same path as typing. Submitting
 * turns the set into an order, lets askAboutPrice ask about a doubtful price, and places the
 * order; the form empties only if that succeeds.
 */
import { useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { useExchangeRate } from '@/core/exchangeRate/exchangeRateSlice';
import { useStr } from '@/core/i18n/useTranslators';
import { useTicker } from '@/core/market/tickerHooks';
import { ReportManager } from '@/core/reports/ReportManager';
import { QuotaRow } from '@/features/leveraged-tokens';
import { isSet } from '@/lib/bot-trading/isSet';
import { EMPTY_LIMIT, type LimitFields, LimitTradingProcessor } from '@/lib/bot-trading/manual/LimitTradingProcessor';
import { answerOrText } from '@/lib/bot-trading/thrownText';
import { priceText } from '@/lib/common/figures';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { TickerRecord } from '@/lib/quotation/ticker';
import type { CustomParam } from '@/lib/trade/api/orderRequest';
import type { SpotOrder } from '@/lib/trade/orderModel/spotOrders';
import { ExchangeOrderSide, ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { TradeField } from '@/ui/inputs/TradeField';
import { toast } from '@/ui/overlays/toast';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { useCreateOrder } from '../manual/useCreateOrder';
import { tradingIds } from '../testIds';
import { askAboutPrice } from './askAboutPrice';
import { AvailableBalanceRow, SubmitButton } from './FormFoot';
import { type ManualFormProps, useFunds } from './manualForm';
import { PercentSelector } from './PercentSelector';
import { TextInputEffect } from './TextInputEffect';

const { formatterDecimalToStr } = NumberCommonUtils;
/**
 * These functions are taken off their object and run without a "this", so they must not come to
 * rely on one.
 */
const { withPrice, withQuantity, withTotal, quantityOfShare, parseLimitOrderRequest } = LimitTradingProcessor;

const styles = StyleSheet.create({ form: { gap: 12 } });

/**
 * Starts the form from an earlier order. No order, or one of another type, gives the empty form.
 */
function fieldsOf(order: SpotOrder | undefined, symbol: SymbolRecord): LimitFields {
  if (order?.orderType !== ExchangeOrderType.limit) return EMPTY_LIMIT;
  const { price, amount } = order.exchangeCustomOrder;
  // The quantity is put into the set that already holds the price. The total isn't copied from the
  // order; it is whatever these two steps make of it. Both numbers are first written with the
  // symbol's own decimals, as the fields show them.
  const filled = withPrice(EMPTY_LIMIT, formatterDecimalToStr(price, symbol.precision), symbol);
  return withQuantity(filled, formatterDecimalToStr(amount, symbol.amount), symbol);
}

/**
 * Function that tells what a typed price is worth in the display currency; nothing where the price is in that currency.
 */
function useFiatText(ticker: TickerRecord | undefined, quote: string): ((price: string) => string) | undefined {
  // As a hook this must run before the early return below, so that the order of hooks stays the
  // same when the currency changes.
  const { currency, exchangeRate } = useExchangeRate();
  // With no function at all the price field shows no bubble. A function returning an empty text
  // would still open one.
  if (currency === quote) return undefined;
  const fiat = SafeDecimal.known(ticker?.fiat);
  return (price) => {
    // The typed price is scaled by the ticker's fiat figure over its latest price, then by the
    // exchange rate. With fiat and latest both 60000, a rate of 0.9 and a typed 59000, the sum is
    // 60000 × 59000 × 0.9 / 60000 = 53100. A missing or zero latest price leaves the sum
    // undefined, which also keeps zero out of the division.
    const sum = fiat && ticker?.latest ? fiat.mul(price).mul(exchangeRate).div(ticker.latest) : undefined;
    return `≈ ${priceText(sum)} ${currency}`;
  };
}

/** Form for an order that waits for its price. */
export function SeparateLimitTradingView(props: ManualFormProps) {
  const { symbol, side, tradeAPI, first } = props;
  const $st = useStr();
  const ticker = useTicker(symbol.base, symbol.quote);
  const funds = useFunds(props);
  // The function runs on the first render only, so a later change of the first order doesn't
  // overwrite what the user has typed.
  const [fields, setFields] = useState(() => fieldsOf(first, symbol));
  const [isBusy, run] = useOneAttempt();
  const createOrder = useCreateOrder(symbol, tradeAPI);
  const fiatText = useFiatText(ticker, symbol.quote);
  const isBuy = side === ExchangeOrderSide.buy;
  // A symbol may lack precisionCost. The total field takes the larger of the two precisions: with
  // a precision of 2 it allows 2 decimals if precisionCost is missing, and 4 if it is 4.
  const { quoteDisplay, baseDisplay, precision, precisionCost = 0, amount } = symbol;
  // Written with the symbol's decimals, so the text that the button puts into the field is the
  // same one that the price is later judged against.
  const latest = ticker && formatterDecimalToStr(ticker.latest, precision);

  const takeLatest = () => {
    if (latest) setFields(withPrice(fields, latest, symbol));
    else toast($st('trade_query_ticker_error'));
  };
  const takeShare = (share: number) => {
    // The quantity of a share is worked out from the price, so without one the user is told and
    // the fields stay untouched.
    if (!isSet(fields.price)) return toast($st('trade_error_input_price'));
    const quantity = quantityOfShare(share, fields.price, funds);
    // Only undefined means that the quantity can't be told. Another falsy result would still go
    // into the field.
    if (quantity === undefined) toast($st('manual_balance_unknown'));
    else setFields(withQuantity(fields, quantity, symbol));
  };

  const place = async (order: CustomParam): Promise<boolean> => {
    const isPlaced = await createOrder({ customParam: order }, ExchangeOrderType.limit);
    // A failed order leaves the fields filled in, so the user can correct them or try again.
    if (isPlaced) setFields(EMPTY_LIMIT);
    return isPlaced;
  };
  const submit = () => {
    Keyboard.dismiss();
    const [order, mistake] = answerOrText(() => parseLimitOrderRequest(fields, { ...funds, latest }, $st));
    // A list of one, because askAboutPrice also serves the form that places several orders. The
    // lowest and the highest price are then the same, and the question names a single price.
    if (order) run(() => askAboutPrice([order], { symbol, side, latest }, $st, () => place(order)));
    else toast(mistake);
  };

  return (
    <View style={styles.form}>
      <TextInputEffect
        testID={tradingIds.priceField}
        label={`${$st('trade_price')} (${quoteDisplay})`}
        value={fields.price}
        precision={precision}
        tag={[$st('trade_current_price_button')]}
        onSelectTagIndex={takeLatest}
        getBubbleText={fiatText}
        onTextChanged={(price) => setFields(withPrice(fields, price, symbol))}
      />
      <TradeField
        testID={tradingIds.quantity}
        label={`${$st('trade_quantity')} (${baseDisplay})`}
        value={fields.quantity}
        precision={amount}
        onTextChanged={(quantity) => setFields(withQuantity(fields, quantity, symbol))}
      />
      <PercentSelector onSelect={takeShare} />
      <TradeField
        testID={tradingIds.total}
        label={`${$st('interest_total_title')} (${quoteDisplay})`}
        value={fields.total}
        precision={Math.max(precision, precisionCost)}
        onTextChanged={(total) => setFields(withTotal(fields, total, symbol))}
        onBlur={() => void ReportManager.report(isBuy ? 'app_buy/sell_buy_total' : 'app_buy/sell_sell_total')}
      />
      <AvailableBalanceRow
        available={isBuy ? funds.quoteAvailable : funds.baseAvailable}
        coin={isBuy ? quoteDisplay : baseDisplay}
      />
      {symbol.isLeverage && <QuotaRow symbol={symbol} side={side} info={funds.leverageCoinInfo} />}
      <SubmitButton symbol={symbol} side={side} isBusy={isBusy} onPress={submit} />
    </View>
  );
}
