/*
 * Checks which client ids each system needs before Google's sign-in counts as available.
 */
import { Platform } from 'react-native';
import { isGoogleSignInAvailable } from './googleSignIn';

// Google's services are always present here, so only the system and the client ids decide the
// answer.
jest.mock('@react-native-google-signin/google-signin', () => ({ GoogleSignin: { hasPlayServices: async () => true } }));

it.each([
  ['ios', { web: 'w', ios: 'i' }, true],
  ['ios', { web: 'w', ios: '' }, false],
  ['android', { web: 'w', ios: '' }, true],
  ['android', { web: '', ios: 'i' }, false],
] as const)("on %s, a build with the client ids %j has Google's sign-in: %s", async (os, clientIds, isAvailable) => {
  jest.replaceProperty(Platform, 'OS', os);
  expect(await isGoogleSignInAvailable(clientIds)).toBe(isAvailable);
});
