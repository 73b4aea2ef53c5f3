import { Observable } from 'rxjs';
import { navigate, navigationRef } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { AccountType } from '@/lib/account/accountVocabulary';
import type { CodeIds, VerifyCodeType } from '@/lib/account/verifyVocabulary';
import { KycCodeSessionHandler } from './KycCodeSessionHandler';

/**
 * Sends a code to a phone, and emits the code's id. If the service first wants another code, a separate page asks the
 * user for it.
 */
export const sendPhoneCode = (phone: string, channel: VerifyCodeType): Observable<CodeIds> =>
  new Observable((subscriber) => {
    const handler = new KycCodeSessionHandler(
      (optionalFlag, verifyTypes, tokenData, codeIds, verify_failed, answer) =>
        navigate(MainRouterName.TwoStepVerify, {
          action: 'kyc',
          verifyTypes,
          optionalFlag,
          tokenData,
          codeIds,
          verify_failed,
          verify: (given) => {
            navigationRef.goBack();
            answer(given);
          },
          cancel: () => subscriber.complete(),
        }),
      (ids) => {
        subscriber.next(ids);
        subscriber.complete();
      },
      () => subscriber.complete(),
      (error) => subscriber.error(error),
    );
    handler.sendCheckCode({ account: phone, account_type: AccountType.phoneNumber, type: channel });
    return () => handler.cancel();
  });
