/*
 * Checks what users are told about a stop of withdrawals, and whether they may go on once the form
 * asks again. The first tests call the functions for texts and sheets directly. The last one runs
 * the hook on a page, with one answer for its opening and another for the question before money
 * leaves.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { NEVER, type Observable, of, throwError } from 'rxjs';
import { endUserRequests } from '@/core/account/signedInUser';
import { DateFormatter, DateFormatterType } from '@/core/i18n/DateFormatter';
import { formatWith, type Translate } from '@/core/i18n/translate';
import * as navigation from '@/core/navigation/navigate';
import { DAY } from '@/lib/common/durations';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import { overlayIds } from '@/ui/overlays/testIds';
import { settle } from '@/ui/overlays/testing';
import { openPage } from '@/ui/testing';
import {
  parseWithdrawContent,
  tellRestriction,
  useWithdrawRestriction,
  type WithdrawRestrictData,
} from './restriction';

const $st: Translate = (key, values) => formatWith({ locale: 'en', message: {} }, key, values);
const dates = new DateFormatter(DateFormatterType.mdy);
const restriction = (restrict_reason: string, restrict_expired_on?: number): WithdrawRestrictData => ({
  restrict_withdraw: true,
  restrict_reason,
  restrict_expired_on,
});
const END = 1_800_000_000;

// The clock stands one day before END, so a stop without an end of its own, which gets now plus a
// day, comes out at END too.
beforeEach(() => jest.useFakeTimers({ now: END * 1000 - DAY }));
afterEach(() => jest.useRealTimers());

it.each([
  ['confirm_otp', END],
  // Without an end, the stop lasts a day.
  ['change_password', undefined],
  ['unbind_otp', 0],
])('tells why withdrawals are stopped after "%s", and until when', (reason, end) => {
  expect(parseWithdrawContent(restriction(reason, end), $st, dates)).toContain(dates.year_minute(END * 1000));
});

it('leads to support where only that can tell the reason', () => {
  const navigate = jest.spyOn(navigation, 'navigate').mockReturnValue(undefined);
  openPage(() => null);
  // Every plain object inherits "constructor", so a simple lookup in the table of reasons would
  // find a function here instead of nothing.
  act(() => void tellRestriction(restriction('constructor', END), $st, dates).subscribe());
  settle();
  act(() => void fireEvent.press(screen.getByTestId(overlayIds.action(1))));
  expect(navigate.mock.calls).toEqual([['SupportPage']]);
});

it.each<[string, again: Observable<unknown>, mayGoOn: boolean]>([
  ['has ended', of({ restrict_withdraw: false }), true],
  ['nobody can tell of any more', throwError(() => new Error('offline')), true],
  ['is asked about at a sign-out', NEVER, false],
])('asks again before money leaves: a stop that %s', async (_, again, mayGoOn) => {
  const ask = jest.spyOn(ObservableUtils, 'getV2').mockReturnValueOnce(of(restriction('confirm_otp', END)));
  let mayWithdraw = async () => false;
  openPage(
    () => {
      // Each render makes a new function, and only one made after the first answer knows of the
      // stop.
      mayWithdraw = useWithdrawRestriction();
      return null;
    },
    {},
    { accountInfo: { userId: 'ann' } },
  );
  ask.mockReturnValue(again);
  await act(async () => {
    const answer = mayWithdraw();
    // Gives failed requests the time to be repeated and to give up. Only the one that never
    // answers is still open when the sign-out ends it.
    await jest.advanceTimersByTimeAsync(20_000);
    endUserRequests();
    expect(await answer).toBe(mayGoOn);
  });
});
