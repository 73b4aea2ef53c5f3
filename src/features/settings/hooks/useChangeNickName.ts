/*
 * Sends a new nickname to the account service and passes the result on to the account state, the
 * caller and the user. `change` trims the text, then blocks further calls until `end` runs, on
 * success and on failure alike. Only success calls `onDone`; a failure is told by a toast, or by
 * an alert if it is unknown whether the change was made.
 */
import { useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import { AccountManager } from '@/core/account/AccountManager';
import { dispatchAccount, TYPE_ACCOUNT_UPDATE_NICKNAME } from '@/core/account/accountActions';
import { signedInUserId } from '@/core/account/signedInUser';
import { getHostConfig } from '@/core/host/HostConfig';
import type { Translate } from '@/core/i18n/translate';
import { useStr } from '@/core/i18n/useTranslators';
import { ErrorGenerate, isOutcomeUnknown } from '@/lib/common/failure';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { toast } from '@/ui/overlays/toast';

const TAKEN = -1008;
const UNFIT = -1020;

/**
 * Two codes have texts of their own. For the others, the error's message, if there is one, follows
 * the general text after a colon.
 */
function failureText($st: Translate, error: unknown): string {
  const { code, message } = ErrorGenerate.formatterError(error);
  if (code === TAKEN) return $st('change_nickname_already_existed');
  if (code === UNFIT) return $st('change_nickname_invalid');
  return message ? `${$st('change_nickname_failed')}: ${message}` : $st('change_nickname_failed');
}

/** Changes the signed-in user's nickname. While a change is on its way, a second press does nothing. */
export function useChangeNickName(): [change: (text: string, onDone: () => void) => void, isChanging: boolean] {
  const $st = useStr();
  const [isChanging, setChanging] = useState(false);
  // A ref changes at once, but `isChanging` only with the next render; without the ref, two
  // presses before that render would send two requests.
  const isRunning = useRef(false);
  const end = () => {
    isRunning.current = false;
    setChanging(false);
  };
  const change = (text: string, onDone: () => void) => {
    if (isRunning.current) return;
    const nickname = text.trim();
    // Text of spaces alone ends here, before the lock is set, so nothing has to be undone.
    if (!nickname) {
      toast($st('change_name_input_hint'));
      return;
    }
    Keyboard.dismiss();
    isRunning.current = true;
    setChanging(true);
    // Kept from before the request, to compare with whoever is signed in when the answer comes.
    const user = signedInUserId();
    ObservableUtils.postV2(
      `${getHostConfig().accountServiceHost}/user/update_nickname`,
      { nickname },
      undefined,
      true,
    ).subscribe({
      next: () => {
        // Somebody else may have signed in meanwhile.
        if (signedInUserId() === user) dispatchAccount(TYPE_ACCOUNT_UPDATE_NICKNAME, { nickname });
        onDone();
        end();
        toast($st('account_nickname_change_success'));
      },
      error: (error) => {
        end();
        if (isOutcomeUnknown(error)) {
          // Reads the user's record again, so that the profile shows the nickname that counts. The typed text stays in
          // the sheet.
          AccountManager.shared.refreshInfo();
          tellOutcomeUnknown({ text: $st('change_nickname_unknown') });
        } else toast(failureText($st, error));
      },
    });
  };
  return [change, isChanging];
}
