/*
 * Runs the price sheet from the typed text to the request. Each case opens the sheet with a
 * take-profit price of 69000, replaces the text, presses Save and compares the price and direction
 * that reach the mocked service.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { of } from 'rxjs';
import type { Desk } from '@/features/bots';
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import { convertToExchangeOrder } from '@/lib/trade/orderModel/convertToExchangeOrder';
import { appSheet, hidden, settle } from '@/ui/overlays/testing';
import { StackBottomSheetType } from '@/ui/sheets/StackBottomSheet';
import { openPage } from '@/ui/testing';
import type { PairGrid } from '../../pairGrid';
import { ModifyPriceView } from './ModifyPriceView';

// With the latest price held at 60,000, a typed 70000 lies above it and is expected to go out with
// direction 1.
jest.mock('@/lib/quotation/tickerHooks', () => ({ useTicker: () => ({ latest: 60_000 }) }));

/**
 * The mock answers at once with an empty list, so the price that was sent is taken as the saved
 * one.
 */
const api = { changeOrderTriggerPrices: jest.fn((_change: object) => of([])) };

// An empty field and a typed 0 both mean removal, hence the same request with a null price.
test.each([
  ['', { triggerPrices: null, direction: '-1' }],
  ['0', { triggerPrices: null, direction: '-1' }],
  ['70000', { triggerPrices: '70000', direction: '1' }],
])('a take-profit price that is changed to "%s" goes out with its direction', async (typed, change) => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  openPage(() => null);
  const bot = convertToExchangeOrder(changedBot(SERVER_BOTS.gridV4, { profit_stop: '69000' })) as PairGrid;
  const desk = { api, sheet: appSheet(), $st: (key: string) => key } as unknown as Desk;
  const sheet = <ModifyPriceView bot={bot} kind="stop-profit" price={69_000} desk={desk} />;
  await act(async () => appSheet().present(StackBottomSheetType.custom, sheet));
  settle();
  fireEvent.changeText(screen.getByDisplayValue('69000', hidden), typed);
  await act(async () => fireEvent.press(screen.getByText('Save', hidden)));
  expect(api.changeOrderTriggerPrices).toHaveBeenCalledWith(expect.objectContaining(change));
  settle();
});
