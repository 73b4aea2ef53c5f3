/*
 * Runs stopGrid on a running gridV3 bot with the trial fund, without a price and at two prices,
 * and checks which message appears on the screen.
 */
import { act, screen } from '@testing-library/react-native';
import { atKnownPrices } from '@/core/market/botOrderTickers';
import type { Desk } from '@/features/bots';
import { getGlobalQuotationSocketMgr } from '@/lib/quotation/QuotationSocketMgr';
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import { convertToExchangeOrder } from '@/lib/trade/orderModel/convertToExchangeOrder';
import { appSheet, hidden, settle } from '@/ui/overlays/testing';
import { openPage } from '@/ui/testing';
import type { PairGrid } from '../pairGrid';
import { stopGrid } from '../stopGrid';

beforeEach(() => jest.useFakeTimers());
afterEach(settle);

test.each([
  ['stays while nobody knows its price', undefined, 'trial_fund_order_not_allow_des'],
  ['stays until it has earned something', '30000', 'trial_fund_order_not_allow_des'],
  ['can be stopped once it has', '200000', 'trial_fund_order_des'],
])('a bot that works with the trial fund %s', async (_title, p, answer) => {
  const record = changedBot(SERVER_BOTS.gridV3, { status: 'running', is_trial_fund: true });
  const bot = convertToExchangeOrder(record) as PairGrid;
  const { exchange: e = 'zorvik.v2', base: b, quote: q } = bot;
  // The ticker has to arrive before atKnownPrices is called below. The first case skips it, so no
  // price is handed over there.
  if (p) getGlobalQuotationSocketMgr().getTickerWebSocket().handleTickerData([{ e, b, q, p }]);
  openPage(() => null);
  // The lookup gives back its key, so the table can name message keys as the expected texts and
  // doesn't depend on any translation.
  const desk = { sheet: appSheet(), $st: (key: string) => key } as unknown as Desk;
  await act(async () => stopGrid(atKnownPrices(bot), desk));
  settle();
  expect(screen.getByText(answer, hidden)).toBeTruthy();
});
