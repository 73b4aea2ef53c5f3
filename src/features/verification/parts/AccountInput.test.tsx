/*
 * Checks that AccountInput reports a new account name as soon as another country is picked,
 * without any typing. Navigation is mocked, so the test plays the part of the area code page
 * itself.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { navigate } from '@/core/navigation/navigate';
import { getCountryInfo } from '@/lib/account/countries';
import { AppInTest } from '@/ui/overlays/testing';
import { verificationIds } from '../testIds';
import { AccountInput } from './AccountInput';

jest.mock('@/core/navigation/navigate', () => ({
  ...jest.requireActual('@/core/navigation/navigate'),
  navigate: jest.fn(),
}));
jest.mock('@/core/config/ipLocale', () => ({ initIPLocaleData: jest.fn() }));

test('another area code counts at once, for the number that is there', () => {
  const onValueChanged = jest.fn();
  render(
    <AppInTest
      page={<AccountInput accountCode="phone_number" value="+12025550187" onValueChanged={onValueChanged} />}
    />,
  );
  fireEvent.press(screen.getByTestId(verificationIds.areaCode));
  // The second argument of navigate holds the page's parameters, and with them the callback that
  // reports the country.
  const params = jest.mocked(navigate).mock.calls[0]?.[1] as { onChange: (country: unknown) => void };
  act(() => params.onChange(getCountryInfo('GBR')));
  // The number 2025550187 stays and the code 1 gives way to 44, reported exactly once.
  expect(onValueChanged.mock.calls).toEqual([['+442025550187']]);
});
