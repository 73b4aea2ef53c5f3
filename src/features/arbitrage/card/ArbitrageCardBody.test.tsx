/*
 * Renders the card body of one running USDT-margined bot against a fixed ticker map, and checks
 * that the funding profit and the total are shown as two separate figures. The realised spot loss
 * of 50 is chosen to outweigh the fees of 9, so the two figures get opposite signs.
 */
import { act, screen } from '@testing-library/react-native';
import { of } from 'rxjs';
import { botOrderTickers } from '@/core/market/botOrderTickers';
import { createThemeData } from '@/core/theme/createThemeData';
import { botIds } from '@/features/bots/testIds';
import type { TickerRecord } from '@/lib/quotation/ticker';
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import { convertToExchangeOrder } from '@/lib/trade/orderModel/convertToExchangeOrder';
import { openPage } from '@/ui/testing';
import type { ArbitrageBot } from '../arbitrageBot';
import { arbitrageIds } from '../testIds';
import { ArbitrageCardBody } from './ArbitrageCardBody';

// Spreads the real module first, so its other exports keep working and just this one function is
// replaced.
jest.mock('@/core/market/botOrderTickers', () => ({
  ...jest.requireActual('@/core/market/botOrderTickers'),
  botOrderTickers: jest.fn(),
}));

test('a bot that has lost more than its fees came to says both, the loss in its own colour', async () => {
  const ticker = { latest: 60_000 } as TickerRecord;
  const tickers = new Map([
    ['zorvik.v2/BTC/USDT', ticker],
    ['zorvik.rozarid.swap/BTC/USDT', ticker],
  ]);
  // Has to come before the page opens: without a return value the mock gives undefined instead of
  // an observable.
  jest.mocked(botOrderTickers).mockReturnValue(of(tickers));
  const bot = convertToExchangeOrder(changedBot(SERVER_BOTS.fsa, { spot_realized_pnl: '-50' })) as ArbitrageBot;
  openPage(() => <ArbitrageCardBody bot={bot} visible />);
  // An empty async act lets pending effects and promise callbacks finish before the texts are
  // read.
  await act(async () => {});
  expect(screen.getByTestId(botIds.totalProfit)).toHaveTextContent('+9.00 (+0.90%)');
  const total = screen.getByTestId(arbitrageIds.total);
  // 9 - 50 gives about -41. As 9.00 is 0.90%, the base is 1000, so -41 is about -4.1%. The last
  // decimals are left open.
  expect(total).toHaveTextContent(/^-41\.\d\d \(-4\.1\d%\)$/);
  expect(total).toHaveStyle({ color: createThemeData('light', false).decrease });
});
