import { act, fireEvent, screen } from '@testing-library/react-native';
import type { ComponentType } from 'react';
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
import type { DueBuys } from '../dueBuys';
import { coinOf, type RecurringBuy, type RecurringCoin, type SheetProps } from '../recurringBot';
import { AmountSheet } from './AmountSheet';
import { PriceLimitSheet } from './PriceLimitSheet';
import { operationIds } from './testIds';

const mockFunds = { quoteAvailable: '3', baseAvailable: '0', usdAvailable: '3', usdtAvailable: '3' };
jest.mock('@/core/balances/balanceHooks', () => ({
  ...jest.requireActual('@/core/balances/balanceHooks'),
  useAvailableBalance: () => mockFunds,
}));
let mockOthers: DueBuys[] = [];
jest.mock('../useOtherBuys', () => ({ useOtherBuys: () => () => mockOthers }));

const api = {
  getInnerApiKeyInfo: () => ({ market: 'spot' }),
  queryAipLimit: () => of({ cost: { min: 5 } }),
};

function open(Sheet: ComponentType<SheetProps>): void {
  const portfolio = [{ base: 'BTC', interval: '86400' }];
  const bot = TradeUtils.convertToExchangeOrder(changedBot(SERVER_BOTS.enhanced_aip, { portfolio })) as RecurringBuy;
  const { quote } = bot;
  const symbolMap = new Map([[`BTC/${quote}`, { ...BTC_USDT, quote }]]);
  SymbolDataProvider.data.next({ ...SymbolDataProvider.data.value, symbolMap });
  const desk = { api, sheet: { dismissAll: () => {} }, $st: (key: string) => key } as unknown as Desk;
  openPage(() => <Sheet bot={bot} coin={coinOf(bot) as RecurringCoin} desk={desk} />);
}

test.each([
  ['spends the balance first', '3', 1],
  ['leaves enough', '1', 0],
])('a new sum where another bot %s', (_, cost, warnings) => {
  mockOthers = [{ cost, interval: 2_592_000, nextAt: Date.now(), since: 0 }];
  open(AmountSheet);
  fireEvent.changeText(screen.getByTestId(operationIds.amount, hidden), '2');
  expect(screen.queryAllByTestId(operationIds.warning, hidden)).toHaveLength(warnings);
});

test.each([
  ['sum', AmountSheet, operationIds.amount, '75.', { per_volume: '75' }],
  ['price limit', PriceLimitSheet, operationIds.limit, '75.', { price_limit: '75' }],
  // 5 is the least that a new bot can have. The balance is too low for it, which doesn't stop the change.
  ['sum', AmountSheet, operationIds.amount, '5', { per_volume: '5' }],
  ['sum', AmountSheet, operationIds.amount, '4.99', undefined],
])('a new %s is sent as a plain number once it is enough', (_, Sheet, field, typed, change) => {
  const send = jest.spyOn(CopyBotApi, 'cbEnhancedAipAdjustParam').mockReturnValue(EMPTY);
  send.mockClear();
  open(Sheet);
  fireEvent.changeText(screen.getByTestId(field, hidden), typed);
  act(() => fireEvent.press(screen.getByTestId(overlayIds.action(1), hidden)));
  expect(send.mock.calls).toEqual(change ? [[expect.objectContaining(change)]] : []);
});
