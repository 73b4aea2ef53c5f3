import type { IdentityCheckRequest } from './identityCheck';
import { identityWindowIds as ids } from './testIds';
import { openTestWindow } from './testWindow.web';

async function handIn({ token, testHost }: IdentityCheckRequest): Promise<void> {
  const answer = await fetch(`${testHost}/documents`, { method: 'POST', body: JSON.stringify({ token }) });
  const { code, message } = await answer.json();
  if (code !== 0) throw new Error(message);
}

/** Stands in for the vendor's screens in the test build: hands documents in, gives up or fails. */
export function openIdentityWindow(request: IdentityCheckRequest): Promise<void> {
  return new Promise((resolve, reject) => {
    const leave = () => {
      close();
      resolve();
    };
    const succeed = () => {
      close();
      handIn(request).then(() => {
        request.onHandedIn();
        resolve();
      }, reject);
    };
    const fail = () => {
      close();
      reject(new Error('The test check was told to fail'));
    };
    const close = openTestWindow({
      testId: ids.window,
      name: 'Identity check (test)',
      text: 'Test check of your identity. Documents and face are made up here.',
      choices: [
        { label: 'Hand in', testId: ids.handIn, onPress: succeed },
        { label: 'Leave', testId: ids.leave, onPress: leave },
        { label: 'Fail', testId: ids.failure, onPress: fail },
      ],
      onCancel: leave,
    });
  });
}

/** The same for the check of the face alone: answers whether the user went through with it. */
export function openFaceWindow(): Promise<boolean> {
  return new Promise((resolve, reject) => {
    const end = (act: () => void) => () => {
      close();
      act();
    };
    const leave = end(() => resolve(false));
    const close = openTestWindow({
      testId: ids.window,
      name: 'Face check (test)',
      text: 'Test check of your face. The picture is made up here.',
      choices: [
        { label: 'Hand in', testId: ids.handIn, onPress: end(() => resolve(true)) },
        { label: 'Leave', testId: ids.leave, onPress: leave },
        {
          label: 'Fail',
          testId: ids.failure,
          onPress: end(() => reject(new Error('The test check was told to fail'))),
        },
      ],
      onCancel: leave,
    });
  });
}
