/*
 * Drives the phone form through its fields and buttons, with the service calls replaced by fixed
 * answers. A code is requested and sent in, first to be refused as wrong and then to be refused
 * because of the region.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { of, throwError } from 'rxjs';
import { AccountManager } from '@/core/account/AccountManager';
import { verificationIds } from '@/features/verification/testIds';
import { IdentityService } from '@/lib/account/IdentityService';
import { openPage } from '@/ui/testing';
import { identityIds } from '../testIds';
import KYCLevelOneApply from './KYCLevelOneApply';

// The rest of the module stays real. Only the call that loads the locale is replaced, by one that
// does nothing.
jest.mock('@/core/config/ipLocale', () => ({
  ...jest.requireActual('@/core/config/ipLocale'),
  initIPLocaleData: jest.fn(),
}));

const press = (id: string) => act(async () => fireEvent.press(screen.getByTestId(id)));
const type = (id: string, text: string) => act(async () => fireEvent.changeText(screen.getByTestId(id), text));
const code = verificationIds.code('sms_code');

it('sends a code to the phone, and leaves the number in place when the code is wrong', async () => {
  jest.spyOn(AccountManager.shared, 'verifyAccount').mockReturnValue(of({ sms_code_id: 'c1' }));
  const save = jest.spyOn(IdentityService, 'saveKYCLevel1');
  openPage(KYCLevelOneApply, {}, { accountInfo: { userId: 'ann' } });
  await type(verificationIds.account, '2025550187');
  await press(verificationIds.sendCode('sms_code'));
  await type(code, '123456');

  save.mockReturnValue(throwError(() => ({ code: -1000, message: 'no', serverMessage: 'no', path: '' })));
  await press(identityIds.next);
  // The ten typed digits are expected with `+1` in front, since the form starts with the US as the
  // phone's country.
  const form = { userId: 'ann', phone: '+12025550187', country: 'US', site: 'MAIN', formInfo: [] };
  expect(save).toHaveBeenLastCalledWith({ ...form, sms_code_id: 'c1', sms_code: '123456' });
  expect(screen.getByText('The verification code is wrong.')).toBeTruthy();
  expect(screen.getByTestId(code).props.value).toBe('');
  expect(screen.getByTestId(verificationIds.account).props.value).toBe('2025550187');

  // The message names both region errors. The page looks for the unsupported region first, so the
  // order of its checks decides which sheet opens, not the order of the words.
  const words = 'KYC_FORBIDDEN_REGION_ERROR KYC_NOT_SUPPORT_US_REGION_ERROR';
  save.mockReturnValue(throwError(() => ({ code: -7, message: words, serverMessage: words, path: '' })));
  // The refusal before emptied this field, so a new code has to be typed for the second request.
  await type(code, '654321');
  await press(identityIds.next);
  expect(screen.getByText('We may not be able to serve you')).toBeTruthy();
});
