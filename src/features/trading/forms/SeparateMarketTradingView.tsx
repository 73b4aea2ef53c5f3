/*
 * Takes one quantity for an order that trades at once, counted in the coin that tradedCoin names
 * along with its decimals and the available balance. Submitting needs a valid quantity and a known
 * current price. The order is then held against the order book by checkMarketTradingCost, and is
 * created only if that lets it pass. The quantity is cleared after the order is placed and is
 * otherwise kept.
 */
import { useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useTicker } from '@/core/market/tickerHooks';
import { QuotaRow } from '@/features/leveraged-tokens';
import { MarketTradingProcessor } from '@/lib/bot-trading/manual/MarketTradingProcessor';
import { answerOrText } from '@/lib/bot-trading/thrownText';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { MarketParam } from '@/lib/trade/api/orderRequest';
import type { SpotOrder } from '@/lib/trade/orderModel/spotOrders';
import { ExchangeOrderSide, ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { TradeField } from '@/ui/inputs/TradeField';
import { toast } from '@/ui/overlays/toast';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { useCreateOrder } from '../manual/useCreateOrder';
import { tradingIds } from '../testIds';
import { checkMarketTradingCost } from './checkMarketTradingCost';
import { AvailableBalanceRow, SubmitButton } from './FormFoot';
import { type ManualFormProps, useFunds } from './manualForm';
import { PercentSelector } from './PercentSelector';

const { formatterDecimalToStr } = NumberCommonUtils;

const styles = StyleSheet.create({ form: { gap: 12 } });

/**
 * Starts the form from an earlier market order, in the unit this form counts in: the value for a
 * buy, the amount for a sale. If 9 coins changed hands for 900, a buy gives '900' and a sale gives
 * '9'. No order, or one of another type, gives an empty field.
 */
function quantityOf(order: SpotOrder | undefined, decimals: number): string {
  if (order?.orderType !== ExchangeOrderType.market) return '';
  const { side, filled_value: cost, filled_amount: sold } = order.exchangeCustomOrder;
  return formatterDecimalToStr(side === ExchangeOrderSide.buy ? cost : sold, decimals);
}

interface Props extends ManualFormProps {
  /** Called when the user would rather name a price. */
  onSelectLimit: () => void;
}

/** Form for an order that trades at once, at the current prices. A buy names what it spends, a sale what it sells. */
export function SeparateMarketTradingView({ onSelectLimit, ...props }: Props) {
  const { symbol, side, tradeAPI, first } = props;
  const $st = useStr();
  const sheet = useAppSheet();
  const ticker = useTicker(symbol.base, symbol.quote);
  const funds = useFunds(props);
  // The field, the shares and the starting quantity all use these decimals, so a number put in by
  // code has the same form as a typed one.
  const { coin, decimals, available } = MarketTradingProcessor.tradedCoin(funds);
  // Read on the first render only; later changes of the first order or of the decimals leave the
  // quantity alone.
  const [quantity, setQuantity] = useState(() => quantityOf(first, decimals));
  const [isBusy, run] = useOneAttempt();
  const createOrder = useCreateOrder(symbol, tradeAPI);
  const label = $st(side === ExchangeOrderSide.buy ? 'trade_cost_quantity' : 'trade_sell_quantity');

  const takeShare = (share: number) => {
    // A share is a plain factor: 0.25 of 200 available gives 50, written with the coin's decimals.
    // Without a balance there is nothing to multiply, so the user is told and the field stays.
    if (available) setQuantity(formatterDecimalToStr(SafeDecimal.mul(available, share), decimals));
    else toast($st('manual_balance_unknown'));
  };
  const place = async (order: MarketParam, price: number) => {
    // Must come before the order is created. False means that the user was shown the alternatives
    // instead, so nothing is sent and the quantity remains.
    if (!(await checkMarketTradingCost(order, price, { symbol, sheet, $st, onSelectLimit }))) return;
    if (await createOrder({ marketParam: order }, ExchangeOrderType.market)) setQuantity('');
  };
  const submit = () => {
    Keyboard.dismiss();
    const [order, mistake] = answerOrText(() =>
      MarketTradingProcessor.getCreateOrderRequest({ ...funds, quantity }, $st),
    );
    // Taken when the button is pressed, and used to judge the size of the order. It isn't part of
    // the order itself.
    const price = ticker?.latest;
    // A mistake in the quantity is told before a missing price. A price of zero counts as missing
    // too, since the size check divides what a buy spends by it.
    if (!order) toast(mistake);
    else if (price) run(() => place(order.marketParam, price));
    else toast($st('trade_query_ticker_error'));
  };

  return (
    <View style={styles.form}>
      <TradeField
        testID={tradingIds.quantity}
        label={`${label} (${coin})`}
        value={quantity}
        precision={decimals}
        onTextChanged={setQuantity}
      />
      <PercentSelector onSelect={takeShare} />
      <AvailableBalanceRow
        available={side === ExchangeOrderSide.buy ? funds.quoteAvailable : funds.baseAvailable}
        coin={coin}
      />
      {symbol.isLeverage && <QuotaRow symbol={symbol} side={side} info={funds.leverageCoinInfo} />}
      <SubmitButton symbol={symbol} side={side} isBusy={isBusy} onPress={submit} />
    </View>
  );
}
