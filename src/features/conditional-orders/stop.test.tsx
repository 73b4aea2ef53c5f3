/*
 * Checks how a smart trade that holds no coins is stopped while its market is halted: the dialog
 * is opened through the view, one button is pressed, and the call that reaches the trade API is
 * compared.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { of } from 'rxjs';
import type { TradeAPI } from '@/lib/trade/api/TradeAPI';
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import { TradeUtils } from '@/lib/trade/TradeUtils';
import { SymbolStatus } from '@/lib/trade/wireFunds';
import { overlayIds } from '@/ui/overlays/testIds';
import { appSheet, hidden, settle } from '@/ui/overlays/testing';
import { openPage } from '@/ui/testing';
import type { SmartTrade } from './smartTrade';
import smartTradeView from './smartTradeView';

beforeEach(() => jest.useFakeTimers());
afterEach(settle);

test('while its market is halted, a trade that has bought nothing gives its money back after one question', async () => {
  const cancelOrderObservable = jest.fn(() => of('1'));
  const querySymbolStatus = () => of({ status: SymbolStatus.MaintainedAndForbidden });
  const api = { cancelOrderObservable, querySymbolStatus } as unknown as TradeAPI;
  openPage(() => null);
  // With nothing filled, a trade that buys has a `baseAmount` of 0, which makes `stop` choose the
  // plain cancellation over the dialog that offers a sale.
  const trade = TradeUtils.convertToExchangeOrder(
    changedBot(SERVER_BOTS.smartTrade, { buy_amount_filled: '0', buy_cost: '0' }),
  ) as SmartTrade;
  await act(async () => smartTradeView.stop(trade, { api, sheet: appSheet(), $st: (key) => key }));
  settle();
  fireEvent.press(screen.getByTestId(overlayIds.action(1), hidden));
  settle();
  // The API must get the very trade that was passed to `stop`, without a conversion of the money.
  expect(cancelOrderObservable).toHaveBeenCalledWith(trade, { convert_into_earn_coin: false });
});
