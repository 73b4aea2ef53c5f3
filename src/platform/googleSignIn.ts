import { Platform } from 'react-native';
import type { GoogleClientIds, ProviderAnswer } from './providerSignIn';

/**
 * Whether this build and this phone have Google's sign-in. Some Android phones lack Google's services. On iPhones the
 * kit ends the app if it has no client id of theirs.
 */
export async function isGoogleSignInAvailable({ web, ios }: GoogleClientIds): Promise<boolean> {
  if (!web || (Platform.OS === 'ios' && !ios)) return false;
  try {
    const { GoogleSignin } = await import('@react-native-google-signin/google-signin');
    return await GoogleSignin.hasPlayServices({ showPlayServicesUpdateDialog: false });
  } catch {
    return false;
  }
}

/** Opens Google's sign-in window. */
export async function signInWithGoogle({ web, ios }: GoogleClientIds): Promise<ProviderAnswer> {
  const { GoogleSignin } = await import('@react-native-google-signin/google-signin');
  GoogleSignin.configure({ webClientId: web, iosClientId: ios || undefined });
  await GoogleSignin.hasPlayServices({ showPlayServicesUpdateDialog: false });
  const answer = await GoogleSignin.signIn();
  if (answer.type === 'cancelled') return { kind: 'cancelled' };
  const { idToken, user } = answer.data;
  if (idToken) await GoogleSignin.clearCachedAccessToken(idToken).catch(() => {});
  // Without this Google would take the same account the next time, and not ask which one to use.
  await GoogleSignin.revokeAccess().catch(() => {});
  return idToken ? { kind: 'identity', idToken, email: user.email } : { kind: 'refused' };
}
