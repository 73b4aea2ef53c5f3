/*
 * Shows an explanation and gives the same answer however it ends: the button, the back button and
 * a tap beside the dialog each call `answer(true)`, and an alert closed otherwise falls back to
 * `true`.
 */
import type { Observable } from 'rxjs';
import { AlertDialog } from './AlertDialog';
import { askByAlert } from './showAlert';

interface SingleAlertOptions {
  title: string;
  content: string;
  enterText: string;
  ofApp?: boolean;
}

/** An explanation with one button. However it is closed, it answers true. */
export const SingleAlert = ({ title, content, enterText, ofApp }: SingleAlertOptions): Observable<true> =>
  askByAlert<true>(
    'single',
    true,
    (answer) => (
      <AlertDialog
        title={title}
        content={content}
        dismissAble
        onCancel={() => answer(true)}
        actions={[{ name: enterText, callBack: () => answer(true) }]}
      />
    ),
    ofApp,
  );
