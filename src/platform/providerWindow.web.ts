import type { ProviderAnswer } from './providerSignIn';
import { providerWindowIds as ids } from './testIds';

const FAILURE = 'sandbox_failure';

function button(label: string, testId: string, onPress: () => void): HTMLButtonElement {
  const element = document.createElement('button');
  element.textContent = label;
  element.dataset.testid = testId;
  element.style.cssText = 'flex: 1; padding: 10px; font: inherit';
  element.onclick = onPress;
  return element;
}

/** A window like those of Apple and Google, for the test build: only the sandbox takes its tokens. */
export function openProviderWindow(provider: 'apple' | 'google'): Promise<ProviderAnswer> {
  return new Promise((resolve, reject) => {
    const dialog = document.createElement('dialog');
    dialog.dataset.testid = ids.window;
    dialog.setAttribute('aria-label', `Sign in with ${provider} (test)`);
    dialog.style.cssText = 'width: 300px; padding: 20px; border: 0; border-radius: 12px; font: 15px Roboto, sans-serif';

    const title = document.createElement('p');
    title.textContent = `Test sign-in with ${provider}. Who are you?`;
    title.style.margin = '0 0 12px';
    const email = document.createElement('input');
    email.type = 'email';
    email.value = `${provider}.user@zorvik.test`;
    email.dataset.testid = ids.email;
    email.style.cssText = 'box-sizing: border-box; width: 100%; margin-bottom: 12px; padding: 10px; font: inherit';

    const close = (settle: () => void) => {
      dialog.remove();
      settle();
    };
    const cancel = () => close(() => resolve({ kind: 'cancelled' }));
    const succeed = () => {
      const idToken = `sandbox-${provider}:${email.value.trim()}`;
      close(() => resolve({ kind: 'identity', idToken, email: email.value.trim() }));
    };
    const fail = () => {
      const error = Object.assign(new Error('The test sign-in was told to fail'), { code: FAILURE });
      close(() => reject(error));
    };

    const row = document.createElement('div');
    row.style.cssText = 'display: flex; gap: 8px';
    row.append(
      button('Sign in', ids.success, succeed),
      button('Cancel', ids.cancel, cancel),
      button('Fail', ids.failure, fail),
    );
    dialog.append(title, email, row);
    dialog.oncancel = cancel;
    document.body.append(dialog);
    dialog.showModal();
  });
}
