import { act, fireEvent, screen } from '@testing-library/react-native';
import { EMPTY, of } from 'rxjs';
import type { Desk } from '@/features/bots';
import { SymbolDataProvider } from '@/lib/quotation/SymbolDataProvider';
import { CopyBotApi } from '@/lib/trade/api/CopyBotApi';
import { BTC_USDT } from '@/lib/trade/api/testing';
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import { TradeUtils } from '@/lib/trade/TradeUtils';
import { overlayIds } from '@/ui/overlays/testIds';
import { hidden } from '@/ui/overlays/testing';
import { openPage } from '@/ui/testing';
import { coinOf, type RecurringBuy, type RecurringCoin } from '../recurringBot';
import { AmountSheet } from './AmountSheet';
import { PriceLimitSheet } from './PriceLimitSheet';
import { operationIds } from './testIds';

const mockFunds = { quoteAvailable: '3', baseAvailable: '0', usdAvailable: '3', usdtAvailable: '3' };
jest.mock('@/core/balances/balanceHooks', () => ({
  ...jest.requireActual('@/core/balances/balanceHooks'),
  useAvailableBalance: () => mockFunds,
}));

const api = {
  getInnerApiKeyInfo: () => ({ market: 'spot' }),
  queryAipLimit: () => of({ cost: { min: 5 } }),
};

test.each([
  ['sum', AmountSheet, operationIds.amount, '75.', { per_volume: '75' }],
  ['price limit', PriceLimitSheet, operationIds.limit, '75.', { price_limit: '75' }],
  // The least that a new bot can have, though there is no money for it.
  ['sum', AmountSheet, operationIds.amount, '5', { per_volume: '5' }],
  ['sum', AmountSheet, operationIds.amount, '4.99', undefined],
])('a new %s is sent as a plain number once it is enough', (_, Sheet, field, typed, change) => {
  const send = jest.spyOn(CopyBotApi, 'cbEnhancedAipAdjustParam').mockReturnValue(EMPTY);
  send.mockClear();
  const bot = TradeUtils.convertToExchangeOrder(changedBot(SERVER_BOTS.enhanced_aip, {})) as RecurringBuy;
  const { quote } = bot;
  const symbolMap = new Map([[`BTC/${quote}`, { ...BTC_USDT, quote }]]);
  SymbolDataProvider.data.next({ ...SymbolDataProvider.data.value, symbolMap });
  const desk = { api, sheet: { dismissAll: () => {} }, $st: (key: string) => key } as unknown as Desk;
  openPage(() => <Sheet bot={bot} coin={coinOf(bot) as RecurringCoin} desk={desk} />);
  fireEvent.changeText(screen.getByTestId(field, hidden), typed);
  act(() => fireEvent.press(screen.getByTestId(overlayIds.action(1), hidden)));
  expect(send.mock.calls).toEqual(change ? [[expect.objectContaining(change)]] : []);
});
