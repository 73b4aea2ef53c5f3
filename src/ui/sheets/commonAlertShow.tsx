import type { ReactNode } from 'react';
import type { Observable } from 'rxjs';
import { ask, hideAlert, showAlert, type Unanswered } from '../alerts/showAlert';
import type { Sibling } from '../overlays/RootLayer';
import { BottomSheet, SHEET_LEAVE_TIME } from './BottomSheet';
import { ConfirmationBody, type ConfirmationTexts } from './ConfirmationBody';
import type { SnapPoint } from './sheetStops';

interface Content extends ConfirmationTexts {
  /** In place of title, text and buttons. Its own buttons close the alert with `destroy`. */
  contentView?: ReactNode;
  checkBoxText?: string;
  onCheckStateChanged?: (ticked: boolean) => void;
  defaultSnapPoints?: readonly SnapPoint[];
}

interface Answers {
  /** Also for the back button, a drag down, a tap beside the sheet, and another alert in this one's place. */
  cancelAction?: () => void;
  confirmActon?: () => void;
}

const FIRST_SNAP_POINTS = ['50%'] as const;

function show(
  { contentView, defaultSnapPoints, ...body }: Content,
  answers: Answers,
  onUnanswered: (how: Unanswered) => void,
) {
  // A single button is a way out; whoever gave only what follows a confirmation means it nevertheless.
  const pressed = answers.cancelAction ?? answers.confirmActon;
  return showAlert({
    family: 'sheet',
    leaveTime: SHEET_LEAVE_TIME,
    onUnanswered,
    draw: (settle) => {
      const cancel = () => settle(() => answers.cancelAction?.());
      return (
        <BottomSheet snapPoints={defaultSnapPoints ?? FIRST_SNAP_POINTS} onClose={cancel}>
          {contentView ?? (
            <ConfirmationBody
              {...body}
              centered
              onCancel={() => settle(() => (body.singleButton ? pressed : answers.cancelAction)?.())}
              onConfirm={() => settle(() => answers.confirmActon?.())}
            />
          )}
        </BottomSheet>
      );
    },
  });
}

/** A confirmation in a sheet above everything else. One of its two actions runs, once. */
export const commonAlertShow = ({ cancelAction, confirmActon, ...content }: Content & Answers): Sibling =>
  show(content, { cancelAction, confirmActon }, (how) => {
    if (how === 'replaced') cancelAction?.();
  });

/** The same as a stream: "1" for confirm, "0" for every other way out. */
export const commonAlertShowObserve = (content: Content): Observable<'0' | '1'> =>
  ask((emit) => {
    const answer = (value: '0' | '1') => () => emit(value);
    show(content, { cancelAction: answer('0'), confirmActon: answer('1') }, answer('0'));
  });

/** Closes the open alert without running an action: for the buttons of a `contentView`. */
export const destroy = (): void => hideAlert('sheet');
