/*
 * Checks the title bar for a contract whose mark price and funding rate are absent, once from each
 * of the two views.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { openPage } from '@/ui/testing';
import { titleBarIds } from '../testIds';
import TradeTickerTitleBar from './TradeTickerTitleBar';

const onTrend = jest.fn();

test.each([
  ['order_book', 'kline'],
  ['kline', 'order_book'],
] as const)('a contract without figures says so, and the toggle leads from %s to %s', (shown, next) => {
  const symbol = { baseDisplay: 'BTC', quote: 'USDT', precision: 2, isSpot: false };
  openPage(() => (
    <TradeTickerTitleBar
      {...{ symbol, price: 60_000, changePercent: 0, fiatPriceDesc: '', trendViewType: shown }}
      onTrendViewTypeChanged={onTrend}
      onChangeSymbol={() => {}}
      onDetailPress={() => {}}
    />
  ));
  expect(screen.getByTestId(titleBarIds.price)).toHaveTextContent('60,000.00');
  // Both figures fall back to "--", yet the countdown still runs. The pattern allows any time
  // below ten hours, since the test doesn't fix the clock.
  expect(screen.getByTestId(titleBarIds.contract)).toHaveTextContent(/: --.*: -- \/ 0\d:\d\d:\d\d$/);
  fireEvent.press(screen.getByTestId(titleBarIds.toggle));
  expect(onTrend).toHaveBeenLastCalledWith(next);
});
