import type { ReactNode } from 'react';
import type { Observable } from 'rxjs';
import { ask, hideAlert, showAlert, type Unanswered } from '../alerts/showAlert';
import type { Sibling } from '../overlays/RootLayer';
import { BottomSheet, SHEET_LEAVE_TIME } from './BottomSheet';
import { ConfirmationBody, type ConfirmationTexts } from './ConfirmationBody';
import type { SnapPoint } from './sheetStops';

interface Content extends ConfirmationTexts {
  /** Content instead of title, text and buttons. Its own buttons must call `destroy` to close the alert. */
  contentView?: ReactNode;
  checkBoxText?: string;
  onCheckStateChanged?: (ticked: boolean) => void;
  defaultSnapPoints?: readonly SnapPoint[];
}

interface Answers {
  /**
   * Called for "cancel", the back button, a drag down, a tap beside the sheet, and when another alert replaces this
   * one.
   */
  cancelAction?: () => void;
  confirmActon?: () => void;
}

const FIRST_SNAP_POINTS = ['50%'] as const;

function show(
  { contentView, defaultSnapPoints, ...body }: Content,
  answers: Answers,
  onUnanswered: (how: Unanswered) => void,
) {
  // A single button counts as "cancel". A caller who only gives `confirmActon` means this button too.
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

/**
 * Asks for a confirmation in a sheet above everything else. One of the two actions is called, once, unless `destroy`
 * closes the sheet.
 */
export const commonAlertShow = ({ cancelAction, confirmActon, ...content }: Content & Answers): Sibling =>
  show(content, { cancelAction, confirmActon }, (how) => {
    if (how === 'replaced') cancelAction?.();
  });

/** Asks like `commonAlertShow`, and answers "1" for "confirm" and "0" however else the sheet closes. */
export const commonAlertShowObserve = (content: Content): Observable<'0' | '1'> =>
  ask((emit) => {
    const answer = (value: '0' | '1') => () => emit(value);
    show(content, { cancelAction: answer('0'), confirmActon: answer('1') }, answer('0'));
  });

/** Closes the open alert without calling an action. For the buttons of a `contentView`. */
export const destroy = (): void => hideAlert('sheet');
