/*
 * Checks that a card asks for fresh records once after a try to cancel, whether the exchange
 * accepts or refuses it.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { of, throwError } from 'rxjs';
import { AssetAPILib } from '@/lib/balances/AssetAPILib';
import { ErrorGenerate } from '@/lib/common/failure';
import type { DWRecord } from '@/lib/trade/walletRecords';
import { DWRecordStatus } from '@/lib/trade/wireFunds';
import { settle } from '@/ui/overlays/testing';
import { openPage } from '@/ui/testing';
import { historyIds } from '../testIds';
import { RecordCard } from './RecordCard';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/**
 * Being a withdrawal with canCancel set is what makes the card show its cancel button.
 */
const record: DWRecord = {
  id: 'w1',
  currency: 'BTC',
  timestamp: 1,
  internal: false,
  type: 'withdraw',
  amount: '1',
  statusInner: 'APPLIED',
  status: DWRecordStatus.reviewing,
  canCancel: true,
};

// A refusal must count as well, since the record may have moved on meanwhile and the card would
// show an old state.
it.each([
  ['worked', of({})],
  ['was refused', throwError(() => ErrorGenerate.generateError(5, 'too late'))],
])('a withdrawal is read again after a try to cancel it that %s', async (_, answer) => {
  const readAgain = jest.fn();
  jest.spyOn(AssetAPILib, 'withdrawCancel').mockReturnValue(answer);
  openPage(() => <RecordCard record={record} coin={undefined} onCancelTried={readAgain} />);
  expect(readAgain).not.toHaveBeenCalled();
  // The async act also waits for the promise chain behind the button, which calls back only after
  // the answer.
  await act(async () => void fireEvent.press(screen.getByTestId(historyIds.cancel)));
  expect(readAgain).toHaveBeenCalledTimes(1);
  settle();
});
