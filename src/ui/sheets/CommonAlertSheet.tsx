/*
 * Puts a `ConfirmationBody` into the given sheet and turns its two callbacks, as well as the
 * sheet's closing callback, into values for the stream that `ask` builds.
 */
import type { Observable } from 'rxjs';
import { ask } from '../alerts/showAlert';
import { ConfirmationBody, type ConfirmationTexts } from './ConfirmationBody';
import { type AppSheet, StackBottomSheetType } from './StackBottomSheet';
import type { SnapPoint } from './sheetStops';

interface Options extends ConfirmationTexts {
  appSheet: AppSheet;
  snapPoints?: readonly SnapPoint[];
}

/** Asks a question in the app sheet. Answers "1" for "confirm", and "0" however else the sheet closes. */
export const CommonAlertSheet = ({ appSheet, snapPoints, ...texts }: Options): Observable<'0' | '1'> =>
  ask((emit) => {
    // Calling `answer('1')` while the body is built only makes the handler; the sheet closes on
    // the press.
    const answer = (value: '0' | '1') => () => {
      appSheet.dismissAll();
      emit(value);
    };
    const body = <ConfirmationBody {...texts} onCancel={answer('0')} onConfirm={answer('1')} />;
    appSheet.present(StackBottomSheetType.custom, body, snapPoints, {}, () => emit('0'));
  });
