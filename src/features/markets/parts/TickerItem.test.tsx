/*
 * Checks that a row is drawn again when a ticker brings a new dollar price but the same price in
 * the quote coin. A test socket delivers the tickers, and the row is read back from the screen.
 */
import { act, screen } from '@testing-library/react-native';
import { testSymbol } from '@/core/market/testMarkets';
import { TestSocket } from '@/lib/common/testSockets';
import { openPage } from '@/ui/testing';
import { marketIds } from '../testIds';
import { TickerItem, useRowLook } from './TickerItem';

const symbol = testSymbol('ETH/BTC', { precision: 5 });

/**
 * useRowLook is a hook, so it is called in a component that openPage can render.
 */
function Row() {
  return <TickerItem symbol={symbol} look={useRowLook()} isVisible onPress={() => {}} onLongPress={() => {}} />;
}

test('a row follows the price that it shows, also when only the dollar price moves', async () => {
  TestSocket.install();
  openPage(Row);
  // Just u differs between two pushes; p stays at 0.05. A row that compared p alone would keep
  // showing 3,200.50 after the second push.
  const push = (u: string) =>
    act(async () => {
      const ticker = {
        e: 'zorvik.v2',
        n: 'Ether',
        b: 'ETH',
        q: 'BTC',
        p: '0.05',
        u,
        c: '0',
        h: '1',
        l: '1',
        v: '1',
        w: '1',
      };
      TestSocket.latest.push('tickers.price', [ticker]);
    });
  await push('3200.5');
  expect(screen.getByTestId(marketIds.price)).toHaveTextContent('3,200.50');
  await push('3300');
  expect(screen.getByTestId(marketIds.price)).toHaveTextContent('3,300.00');
});
