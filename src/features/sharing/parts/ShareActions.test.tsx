/*
 * Checks the messenger buttons of `ShareActions` from press to report, with the platform's calls
 * replaced by mocks. One messenger is on the phone; sharing to it fails once and then works.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { View, type ViewInstance } from 'react-native';
import { ReportUtils } from '@/core/reports/ReportUtils';
import { installedApp, shareImage } from '@/platform/messengers';
import { overlayIds } from '@/ui/overlays/testIds';
import { openPage } from '@/ui/testing';
import { sharingIds } from '../testIds';
import { ShareActions } from './ShareActions';

jest.mock('@/platform/messengers', () => ({ installedApp: jest.fn(), shareImage: jest.fn() }));
// A fixed address stands for the picture, so the test can check that exactly this file reaches the
// messenger.
jest.mock('@/platform/viewPicture', () => ({ takePicture: async () => 'file:///picture.jpg' }));

const view = createRef<ViewInstance>();
const open = async () => {
  openPage(() => (
    <>
      <View ref={view} />
      <ShareActions view={view} name="Bot" orderId="7" isReady hasLink={false} link={undefined} />
    </>
  ));
  // Lets the promise of `installedApp` settle, since the messenger buttons appear only after it.
  await act(async () => {});
};

it('hands a picture straight to the messengers that are on the phone', async () => {
  jest.mocked(installedApp).mockResolvedValue(['Telegram']);
  // The first press has to end in a toast, the second in a success.
  jest.mocked(shareImage).mockRejectedValueOnce(new Error('no')).mockResolvedValue();
  const reported = jest.spyOn(ReportUtils, 'reportOrderShareInfo');
  await open();
  expect(screen.queryByTestId(sharingIds.messenger('WhatsApp'))).toBeNull();
  const telegram = screen.getByTestId(sharingIds.messenger('Telegram'));
  await act(async () => fireEvent.press(telegram));
  expect(screen.getByTestId(overlayIds.toast)).toBeTruthy();
  await act(async () => fireEvent.press(telegram));
  expect(shareImage).toHaveBeenLastCalledWith('file:///picture.jpg', 'Telegram');
  expect(shareImage).toHaveBeenCalledTimes(2);
  // Two presses but one entry: the failed attempt isn't reported.
  expect(reported.mock.calls).toEqual([['7', 'Telegram']]);
});
