/*
 * Sends a proof of payment twice, first with a lost answer and then with success, and checks when
 * the picked file is deleted. Picking and file storage are mocked and the two service calls
 * replaced, so the test decides each outcome.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { of, throwError } from 'rxjs';
import { uploadIds } from '@/features/uploads/testIds';
import { IdentityService } from '@/lib/account/IdentityService';
import { ErrorGenerate, TIME_OUT } from '@/lib/common/failure';
import * as history from '@/lib/trade/api/dollarHistory';
import { deletePickedFile } from '@/platform/pickedFiles';
import { pickFile } from '@/platform/pickFile';
import { overlayIds } from '@/ui/overlays/testIds';
import { settle } from '@/ui/overlays/testing';
import { openPage } from '@/ui/testing';
import { ProofOfPayment } from './ProofOfPayment';
import { usdHistoryIds } from './testIds';

jest.mock('@/platform/pickFile');
jest.mock('@/platform/pickedFiles');
jest.mock('@/platform/storedFile');

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

it('lets go of a bank statement once it has arrived, not when nobody knows', async () => {
  const uri = 'file:///statement.pdf';
  jest.mocked(pickFile).mockResolvedValue({ uri, type: 'application/pdf', name: 'statement.pdf' });
  // Reports the upload as done at once; the send button stays disabled until the file has its name
  // in the store.
  jest.spyOn(IdentityService, 'getUploadPlace').mockReturnValue(of({ uploaded: true, filename: 'stored.pdf' }));
  const send = jest.spyOn(history, 'uploadStripeCertificate');
  openPage(() => <ProofOfPayment orderId="o1" onChanged={() => {}} />);
  fireEvent.press(screen.getByTestId(uploadIds.upload));
  const kind = await screen.findByTestId(uploadIds.kind('doc'));
  await act(async () => fireEvent.press(kind));

  // The asynchronous act lets the promises started by a press finish before the next check.
  const press = (id: string) => act(async () => void fireEvent.press(screen.getByTestId(id)));
  // After a timeout the exchange may or may not have the proof, so the file has to stay for
  // another try.
  send.mockReturnValueOnce(throwError(() => ErrorGenerate.generateError(TIME_OUT, 'lost')));
  await press(usdHistoryIds.sendProof);
  expect(deletePickedFile).not.toHaveBeenCalled();
  // Answers the alert about the unknown outcome; the form is still there, because only a success
  // marks the proof as sent.
  await press(overlayIds.action(0));
  settle();
  send.mockReturnValueOnce(of({}));
  await press(usdHistoryIds.sendProof);
  // Exactly one deletion in the whole run, and of the local file, not of its name in the store.
  expect(jest.mocked(deletePickedFile).mock.calls).toEqual([[uri]]);
});
