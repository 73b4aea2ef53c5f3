/*
 * Tests uploads on two levels. The first test drives the picker through its sheet, from a failed
 * upload to a replacement that succeeds; the tables call `uploadFile` and `isPDFString` directly.
 * Files on the device are mocked, and spies stand in for the store.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { of } from 'rxjs';
import { HttpUtils } from '@/core/http/HttpUtils';
import { IdentityService } from '@/lib/account/IdentityService';
import { deletePickedFile } from '@/platform/pickedFiles';
import { pickFile, redrawPicture } from '@/platform/pickFile';
import { digestOf, sizeOf } from '@/platform/storedFile';
import { openPage } from '@/ui/testing';
import { isPDFString } from './FileUploadItem';
import { FileUploadPicker } from './FileUploadPicker';
import { uploadIds } from './testIds';
import { uploadFile } from './uploadFile';

jest.mock('@/platform/pickFile');
jest.mock('@/platform/pickedFiles');
jest.mock('@/platform/storedFile');

const report = jest.fn();
const Page = () => <FileUploadPicker selectionLimit={1} getFileUrlList={report} />;
/**
 * Store names in the latest report, in list order; `undefined` stands for an entry without one.
 */
const names = () => report.mock.lastCall?.[0].map(({ apiUrl }: { apiUrl?: string }) => apiUrl);

/**
 * The pick has to be prepared before the press that uses it. The async `act` lets the promises of
 * the upload settle before the test goes on.
 */
async function choose(name: string): Promise<void> {
  jest.mocked(pickFile).mockResolvedValueOnce({ uri: `file:///${name}`, type: 'application/pdf', name });
  const kind = await screen.findByTestId(uploadIds.kind('doc'));
  await act(async () => fireEvent.press(kind));
}

it('sends a file, tells of a failure, and takes another in its place', async () => {
  jest
    .spyOn(IdentityService, 'getUploadPlace')
    .mockImplementation((_type, hash) => of({ uploaded: false, filename: `${hash}.pdf`, url: 'https://store' }));
  // Only the first upload fails; later ones succeed.
  const put = jest.spyOn(HttpUtils, 'putData').mockRejectedValueOnce(new Error('lost')).mockResolvedValue(undefined);
  jest.mocked(sizeOf).mockResolvedValue(3);
  jest.mocked(digestOf).mockResolvedValue('9001');
  openPage(Page);
  fireEvent.press(screen.getByTestId(uploadIds.upload));
  await choose('bank.pdf');
  expect(screen.getByText(/couldn't send the file/)).toBeTruthy();
  // The failed file stays in the list, but has no store name.
  expect(names()).toEqual([undefined]);
  // The picker takes only one file, so another one can only replace it.
  expect(screen.queryByTestId(uploadIds.upload)).toBeNull();

  fireEvent.press(screen.getByText('Choose another'));
  await choose('other.pdf');
  expect(screen.getByText('other.pdf')).toBeTruthy();
  // One call for the failed file and one for its replacement.
  expect(put).toHaveBeenCalledTimes(2);
  // The mocked digest `9001` becomes the name `9001.pdf`.
  expect(names()).toEqual(['9001.pdf']);
});

// The store doesn't take HEIC, so the redrawn JPEG goes out and is deleted afterwards. PNG and PDF
// go out as they are, and nothing may be deleted.
test.each([
  ['image/heic', 'image/jpeg', 'drawn', [['drawn']]],
  ['image/png', 'image/png', 'own', []],
  ['application/pdf', 'application/pdf', 'own', []],
])('a file of type %s goes out as %s', async (type, sentType, sent, deleted) => {
  jest.mocked(redrawPicture).mockResolvedValue({ uri: 'drawn', type: 'image/jpeg', name: 'a' });
  // Without this, deletions from earlier rows would count in the last check.
  jest.mocked(deletePickedFile).mockClear();
  const place = jest.spyOn(IdentityService, 'getUploadPlace');
  place.mockReturnValue(of({ uploaded: false, filename: 'stored', url: 'https://store' }));
  const put = jest.spyOn(HttpUtils, 'putData').mockResolvedValue(undefined);
  await uploadFile({ uri: 'own', type, name: 'a' });
  expect(place.mock.lastCall?.[0]).toBe(sentType);
  expect(put.mock.lastCall?.[1]).toBe(sent);
  expect(jest.mocked(deletePickedFile).mock.calls).toEqual(deleted);
});

// Case doesn't matter and only the end counts, so `pdf.png` is no PDF.
test.each([
  ['APPLICATION/PDF', true],
  ['Statement.PDF', true],
  ['pdf.png', false],
  [undefined, false],
])('%s is a PDF: %s', (text, expected) => expect(isPDFString(text)).toBe(expected));
