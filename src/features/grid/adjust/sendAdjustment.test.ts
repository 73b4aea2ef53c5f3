/*
 * Runs sendAdjustment against two mocked calls of the exchange: the check that comes first and the
 * change itself. The cases cover what is sent, a check that stops the change, and the difference
 * between a refusal, which is returned, and a lost answer, which is thrown.
 */
import { of, throwError } from 'rxjs';
import type { Desk } from '@/features/bots';
import { gridUserParams, rangeFigures } from '@/lib/bot-trading/grid/GridClassicProcessor';
import { $st, GRID_FORM } from '@/lib/bot-trading/testing';
import { ErrorGenerate, NO_ANSWER } from '@/lib/common/failure';
import { installTestDependency } from '@/lib/common/testing';
import { publicTradeAPI } from '@/lib/trade/api/TradeAPI';
import { SERVER_BOTS } from '@/lib/trade/fixtures';
import { TradeUtils } from '@/lib/trade/TradeUtils';
import { StackSheetContextInterfaceDefault } from '@/ui/sheets/StackBottomSheet';
import type { AdjustedGrid } from './adjustOperation';
import { sendAdjustment } from './sendAdjustment';

const check = jest.fn();
const adjust = jest.fn();

// The reset has to come first: it wipes the answers of the mocks as well as their calls, so the
// agreeing defaults are set after it.
beforeEach(() => {
  jest.resetAllMocks();
  installTestDependency();
  check.mockReturnValue(of({ result: true }));
  adjust.mockReturnValue(of({}));
});

const fee = { fee: '0.001', error: '' };
const params = gridUserParams(GRID_FORM, { fee, minInvest: '50' }, rangeFigures(GRID_FORM, fee.fee, 2));
const send = (record: typeof SERVER_BOTS.gridV4 = SERVER_BOTS.gridV4) =>
  sendAdjustment(
    { params, addQuoteAmount: '12.5' },
    {
      bot: TradeUtils.convertToExchangeOrder(record) as AdjustedGrid['bot'],
      desk: {
        api: { ...publicTradeAPI, checkGridOrderCanCreate: check, gridV4AdjustParams: adjust },
        sheet: StackSheetContextInterfaceDefault,
        $st: $st as Desk['$st'],
      },
    },
  );
/**
 * An observable that fails with the given code and the message "no", in place of an answer.
 */
const refusal = (code: number | string) => throwError(() => ErrorGenerate.generateError(code, 'no'));

it('sends the range and what is added', async () => {
  expect(await send()).toMatchObject({ isRefused: false });
  // The addition travels as quote_invest and the number of prices as row. A gridV3 bot would get a
  // base_invest of 0 in place of the type. Comparing the whole list of calls also proves that the
  // change was sent once.
  const change = { top: '200', bottom: '100', row: '3', quote_invest: '12.5', type: 'adjust_params' };
  expect(adjust.mock.calls).toEqual([[expect.objectContaining({ orderType: 'grid_v4', params: change })]]);
});

// A lost answer counts as a refusal here, unlike in the next test: at the check nothing has been
// sent yet, so nothing can have changed.
it.each([
  ['has no room for it', () => of({ result: false, reason: 'INSUFFICIENT_INVEST' }), /invest_not_enough/],
  ['gives no reason', () => of({ result: false }), /trade_error_unknown/],
  ["can't be asked", () => refusal(NO_ANSWER), /no/],
])('changes nothing when the exchange %s', async (_, answer, text) => {
  check.mockReturnValue(answer());
  expect(await send()).toEqual({ isRefused: true, text: expect.stringMatching(text) });
  expect(adjust).not.toHaveBeenCalled();
});

it('may be sent again after a refusal, not after a lost answer', async () => {
  adjust.mockReturnValue(refusal(-33));
  expect(await send()).toMatchObject({ isRefused: true });
  // Without its limit, this refusal has no text of its own.
  adjust.mockReturnValue(refusal(-60004));
  expect(await send()).toEqual({ isRefused: true, text: 'service_failed' });
  adjust.mockReturnValue(refusal(NO_ANSWER));
  // Now the change itself may have reached the exchange, so the failure is passed on and not
  // turned into an outcome.
  await expect(send()).rejects.toMatchObject({ code: NO_ANSWER });
  // Three sends make three calls: sendAdjustment does not retry on its own.
  expect(adjust).toHaveBeenCalledTimes(3);
});
