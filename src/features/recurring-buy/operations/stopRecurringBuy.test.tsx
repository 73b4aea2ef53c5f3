import { act, screen } from '@testing-library/react-native';
import { of } from 'rxjs';
import type { Desk } from '@/features/bots';
import { botIds } from '@/features/bots/testIds';
import { getGlobalQuotationSocketMgr } from '@/lib/quotation/QuotationSocketMgr';
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import { TradeUtils } from '@/lib/trade/TradeUtils';
import { hidden } from '@/ui/overlays/testing';
import { openPage } from '@/ui/testing';
import type { RecurringBuy } from '../recurringBot';
import { stopRecurringBuy } from './stopRecurringBuy';

const api = { queryZorvikFeeRate: () => of({ makerFeeRate: 0, takerFeeRate: 0.001 }) };

/** The bot has bought a bitcoin for 1,000, which is worth 2,000 now. Its sale costs the taker's fee. */
test.each([
  ['of a copy what its leader leaves', '0.1', /0\.95 BTC/, /1,898\.20/],
  ['all of a bot of one’s own', undefined, /1 BTC/, /1,998/],
])('whoever stops a recurring buy is promised %s', async (_what, share_ratio, kept, sold) => {
  const held = { base: 'BTC', current_base_amount: '1' };
  const data = { share_ratio, quote_total_investment: '1000', current_quote_amount: '0', portfolio: [held] };
  const bot = TradeUtils.convertToExchangeOrder(changedBot(SERVER_BOTS.enhanced_aip, data)) as RecurringBuy;
  const { exchange: e = 'zorvik.v2', quote: q } = bot;
  getGlobalQuotationSocketMgr()
    .getTickerWebSocket()
    .handleTickerData([{ e, b: 'BTC', q, p: '2000' }]);
  const present = jest.fn();
  stopRecurringBuy(bot, { api, sheet: { present }, $st: (key: string) => key } as unknown as Desk);
  openPage(() => present.mock.calls[0]?.[1]);
  await act(async () => {});
  expect(screen.getByTestId(botIds.coins(false), hidden)).toHaveTextContent(kept);
  expect(screen.getByTestId(botIds.coins(true), hidden)).toHaveTextContent(sold);
});
