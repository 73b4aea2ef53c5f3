import { Observable } from 'rxjs';
import { ConfirmationBody, type ConfirmationTexts } from './ConfirmationBody';
import { type AppSheet, StackBottomSheetType } from './StackBottomSheet';
import type { SnapPoint } from './sheetStops';

interface Options extends ConfirmationTexts {
  appSheet: AppSheet;
  snapPoints?: readonly SnapPoint[];
}

/** Asks in the app sheet: "1" for confirm, "0" for every other way out. */
export const CommonAlertSheet = ({ appSheet, snapPoints, ...texts }: Options): Observable<'0' | '1'> =>
  new Observable((subscriber) => {
    const emit = (value: '0' | '1') => {
      subscriber.next(value);
      subscriber.complete();
    };
    const answer = (value: '0' | '1') => () => {
      appSheet.dismissAll();
      emit(value);
    };
    const body = <ConfirmationBody {...texts} onCancel={answer('0')} onConfirm={answer('1')} />;
    appSheet.present(StackBottomSheetType.custom, body, snapPoints, {}, () => emit('0'));
  });
