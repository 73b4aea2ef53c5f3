import { useEffect, useState } from 'react';
import { AppState } from 'react-native';
import { hasAppFor } from '@/platform/installedApps';
import { AUTHENTICATOR_SCHEME } from '../authenticatorLink';

/**
 * Whether the phone has an authenticator. Checked again when the user comes back to the app, perhaps from the store.
 */
export function useInstallGA(): boolean {
  const [isInstalled, setInstalled] = useState(false);
  useEffect(() => {
    const ask = () => void hasAppFor(AUTHENTICATOR_SCHEME).then(setInstalled);
    ask();
    const returns = AppState.addEventListener('change', (state) => {
      if (state === 'active') ask();
    });
    return () => returns.remove();
  }, []);
  return isInstalled;
}
