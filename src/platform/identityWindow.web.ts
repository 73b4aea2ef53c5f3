import type { FaceCheckRequest, IdentityCheckRequest } from './identityCheck';
import { identityWindowIds as ids } from './testIds';
import { openTestWindow } from './testWindow.web';

/**
 * Opens a window that stands in for the vendor's screens in the test build. Answers whether the user finished the
 * check.
 */
function openCheck(name: string, text: string): Promise<boolean> {
  return new Promise((resolve, reject) => {
    const end = (act: () => void) => () => {
      close();
      act();
    };
    const leave = end(() => resolve(false));
    const fail = end(() => reject(new Error('The test check was told to fail')));
    const close = openTestWindow({
      testId: ids.window,
      name: `${name} (test)`,
      text,
      choices: [
        { label: 'Hand in', testId: ids.handIn, onPress: end(() => resolve(true)) },
        { label: 'Leave', testId: ids.leave, onPress: leave },
        { label: 'Fail', testId: ids.failure, onPress: fail },
      ],
      onCancel: leave,
    });
  });
}

async function handIn(to: string, token: string): Promise<void> {
  const answer = await fetch(to, { method: 'POST', body: JSON.stringify({ token }) });
  const { code, message } = await answer.json();
  if (code !== 0) throw new Error(message);
}

/** Stands in for the vendor's check of documents and face. The sandbox exchange gets the documents. */
export async function openIdentityWindow({ token, testHost, onHandedIn }: IdentityCheckRequest): Promise<void> {
  const text = 'Test check of your identity. Documents and face are made up here.';
  if (!(await openCheck('Identity check', text))) return;
  await handIn(`${testHost}/documents`, token);
  onHandedIn();
}

/** Stands in for the vendor's check of the face, without documents. */
export async function openFaceWindow({ token, testHost }: FaceCheckRequest): Promise<boolean> {
  const isDone = await openCheck('Face check', 'Test check of your face. The picture is made up here.');
  if (isDone && testHost) await handIn(`${testHost}/faces`, token);
  return isDone;
}
