/*
 * Shows a test window with a field for an email address and three buttons, and turns the button
 * pressed into the outcome of a sign-in. Signing in and cancelling resolve the promise, failing
 * rejects it. Each handler closes the window before it settles the promise.
 */
import type { ProviderAnswer } from './providerSignIn';
import { providerWindowIds as ids } from './testIds';
import { openTestWindow } from './testWindow.web';

const FAILURE = 'sandbox_failure';

/** Stands in for the sign-in windows of Apple and Google in the test build. Only the sandbox takes its tokens. */
export function openProviderWindow(provider: 'apple' | 'google'): Promise<ProviderAnswer> {
  return new Promise((resolve, reject) => {
    const email = document.createElement('input');
    email.type = 'email';
    email.value = `${provider}.user@zorvik.test`;
    email.dataset.testid = ids.email;
    email.style.cssText = 'box-sizing: border-box; width: 100%; margin-bottom: 12px; padding: 10px; font: inherit';

    // `close` gets its value only when openTestWindow returns, so these handlers must not run
    // before that.
    const cancel = () => {
      close();
      resolve({ kind: 'cancelled' });
    };
    const succeed = () => {
      close();
      const name = email.value.trim();
      // The token carries the provider and the typed name: "ann" at Google gives
      // "sandbox-google:ann".
      resolve({ kind: 'identity', idToken: `sandbox-${provider}:${name}`, email: name });
    };
    const fail = () => {
      close();
      // Callers tell a failure by its `code`, which a plain `Error` lacks.
      reject(Object.assign(new Error('The test sign-in was told to fail'), { code: FAILURE }));
    };
    // Leaving the window by `onCancel` counts the same as the Cancel button.
    const close = openTestWindow({
      testId: ids.window,
      name: `Sign in with ${provider} (test)`,
      text: `Test sign-in with ${provider}. Who are you?`,
      content: email,
      choices: [
        { label: 'Sign in', testId: ids.success, onPress: succeed },
        { label: 'Cancel', testId: ids.cancel, onPress: cancel },
        { label: 'Fail', testId: ids.failure, onPress: fail },
      ],
      onCancel: cancel,
    });
  });
}
