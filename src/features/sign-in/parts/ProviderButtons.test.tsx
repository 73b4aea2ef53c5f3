/*
 * Checks when the Google button appears, with the native module replaced by a mock. Each row sets
 * a client id, a configuration switch and the answer of the phone, then expects the button's
 * presence and the number of times the phone was asked.
 */
import { act, screen } from '@testing-library/react-native';
import { GOOGLE_CLIENT_IDS } from '@/core/settings';
import { settled } from '@/lib/common/testing';
import { openPage } from '@/ui/testing';
import { signInIds } from '../testIds';
import { ProviderButtons } from './ProviderButtons';

const mockHasServices = jest.fn();
jest.mock('@react-native-google-signin/google-signin', () => ({
  GoogleSignin: { hasPlayServices: () => mockHasServices() },
}));

const Page = () => <ProviderButtons type="signIn" disabled={false} onPress={() => {}} />;

// The last two rows expect no call at all: a missing id or a switch set to false decides the
// matter before the phone is asked.
test.each([
  ['a phone with its services', { web: 'id', enable: true, has: true }, { shown: true, asked: 1 }],
  ['a phone without its services', { web: 'id', enable: true, has: false }, { shown: false, asked: 1 }],
  ['a build without its client id', { web: '', enable: true, has: true }, { shown: false, asked: 0 }],
  ['a configuration that switches it off', { web: 'id', enable: false, has: true }, { shown: false, asked: 0 }],
])("Google's sign-in and %s", async (_, { web, enable, has }, { shown, asked }) => {
  jest.replaceProperty(GOOGLE_CLIENT_IDS, 'web', web);
  jest.replaceProperty(GOOGLE_CLIENT_IDS, 'ios', 'id');
  // A phone without the services is played by a rejected promise, not by a false answer.
  mockHasServices.mockReset().mockImplementation(async () => {
    if (!has) throw new Error('No services');
    return true;
  });
  openPage(Page, {}, { appConfig: { oauth3rd: { google: { ios: { enable } } } } });
  // The answer arrives after the first render, so the button can't be looked for before the
  // promises have settled.
  await act(settled);
  expect(screen.queryByTestId(signInIds.google) !== null).toBe(shown);
  expect(mockHasServices).toHaveBeenCalledTimes(asked);
});
