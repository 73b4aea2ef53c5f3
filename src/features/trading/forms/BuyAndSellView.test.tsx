/*
 * Renders the real forms with an order to repeat, and turns from buying to selling and back. The
 * order is a market purchase, so the market form opens and its quantity starts with the cost of
 * 250.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { Text } from 'react-native';
import type { TradeAPI } from '@/lib/trade/api/TradeAPI';
import { BTC_USDT } from '@/lib/trade/api/testing';
import { convertSpotOrder } from '@/lib/trade/orderModel/spotOrders';
import type { ExchangeOrderSide } from '@/lib/trade/wireOrderTypes';
import { openPage } from '@/ui/testing';
import { tradingIds } from '../testIds';
import { BuyAndSellView } from './BuyAndSellView';

const bought = convertSpotOrder({
  id: '7',
  type: 'market',
  side: 'buy',
  symbol: 'BTC/USDT',
  status: 'closed',
  cost: '250',
});
/** As the web page hands it over. */
const withoutRecord = { ...bought, originOrderData: undefined };

/**
 * Holds the side in state, as the form's owner would, so that a press on "turn" changes the prop
 * while BuyAndSellView stays mounted and keeps its own state.
 */
function Page() {
  const [side, setSide] = useState<ExchangeOrderSide>('buy');
  return (
    <>
      <Text onPress={() => setSide(side === 'buy' ? 'sell' : 'buy')}>turn</Text>
      <BuyAndSellView symbol={BTC_USDT} side={side} tradeAPI={{} as TradeAPI} first={withoutRecord as never} />
    </>
  );
}

test('a repeated order fills its own form once: what was spent never becomes an amount to sell', () => {
  openPage(Page);
  const quantity = () => screen.getByTestId(tradingIds.quantity).props.value;
  expect(quantity()).toBe('250');
  fireEvent.press(screen.getByText('turn'));
  // The side no longer matches the order's, so the order is dropped and the form begins anew under
  // another key.
  expect(quantity()).toBe('');
  fireEvent.press(screen.getByText('turn'));
  // Returning to the buying side doesn't bring the 250 back, because the dropped order isn't
  // restored.
  expect(quantity()).toBe('');
});
