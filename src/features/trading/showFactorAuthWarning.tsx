/*
 * Asks a user with a single factor whether to go on or to bind another one, and gives the answer
 * as an observable. If the reminder is silenced for today it answers true at once; otherwise a
 * sheet opens, and its buttons decide.
 */
import { type Observable, of, switchMap } from 'rxjs';
import type { BindData, SafeVerifyType } from '@/core/account/secondFactorPrompt';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { AccountType } from '@/lib/account/accountVocabulary';
import { ask } from '@/ui/alerts/showAlert';
import { commonAlertShow, destroy } from '@/ui/sheets/commonAlertShow';
import { FactorAuthView } from './FactorAuthView';
import { isSilentToday } from './factorReminder';

/**
 * Any factor other than `otp` and `phone` leads to the binding of an email address.
 */
function openBinding(factor: SafeVerifyType): void {
  if (factor === 'otp') {
    navigate(MainRouterName.GoogleAuth);
    return;
  }
  const bindType = factor === 'phone' ? AccountType.phoneNumber : AccountType.email;
  navigate(MainRouterName.AccountBind, { bindType });
}

const askToBind = ({ bindData }: BindData): Observable<boolean> =>
  ask((emit) => {
    // Closes the sheet before the answer goes out, so that whatever follows doesn't start beneath
    // it.
    const end = (goesOn: boolean) => {
      destroy();
      emit(goesOn);
    };
    commonAlertShow({
      defaultSnapPoints: ['55%'],
      // Dismissing the sheet counts as a refusal, so the waiting caller still gets an answer.
      cancelAction: () => emit(false),
      contentView: (
        <FactorAuthView
          bindData={bindData}
          onContinue={() => end(true)}
          onAbort={() => end(false)}
          onBind={(factor) => {
            // Binding ends the present attempt with false; the sheet is gone before the new page
            // opens.
            end(false);
            openBinding(factor);
          }}
        />
      ),
    });
  });

/**
 * Warns a user with a single factor, unless they want no reminder today. Answers whether they want to go on with that
 * factor alone.
 */
export const showFactorAuthWarning = (bindData: BindData): Observable<boolean> =>
  isSilentToday().pipe(switchMap((isSilent) => (isSilent ? of(true) : askToBind(bindData))));
