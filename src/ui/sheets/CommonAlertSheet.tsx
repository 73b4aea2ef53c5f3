import type { Observable } from 'rxjs';
import { ask } from '../alerts/showAlert';
import { ConfirmationBody, type ConfirmationTexts } from './ConfirmationBody';
import { type AppSheet, StackBottomSheetType } from './StackBottomSheet';
import type { SnapPoint } from './sheetStops';

interface Options extends ConfirmationTexts {
  appSheet: AppSheet;
  snapPoints?: readonly SnapPoint[];
}

/** Asks in the app sheet: "1" for confirm, "0" for every other way out. */
export const CommonAlertSheet = ({ appSheet, snapPoints, ...texts }: Options): Observable<'0' | '1'> =>
  ask((emit) => {
    const answer = (value: '0' | '1') => () => {
      appSheet.dismissAll();
      emit(value);
    };
    const body = <ConfirmationBody {...texts} onCancel={answer('0')} onConfirm={answer('1')} />;
    appSheet.present(StackBottomSheetType.custom, body, snapPoints, {}, () => emit('0'));
  });
