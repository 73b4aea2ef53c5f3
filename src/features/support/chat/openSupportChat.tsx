import { gotoSignInOrSignUp } from '@/core/account/gotoSignIn';
import { accountDataOf } from '@/core/account/useAccount';
import { getClientId } from '@/core/host/clientId';
import type { Translate } from '@/core/i18n/translate';
import { openWebPage } from '@/core/navigation/openWebPage';
import { supportChatUrl } from '@/core/settings';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import { AppState } from '@/core/store/AppState';
import { type AppSheet, StackBottomSheetType } from '@/ui/sheets/StackBottomSheet';
import { writeToSupport } from '../contact/writeToSupport';
import { ChatWaySheet } from './ChatWaySheet';
import { GuestEmailSheet } from './GuestEmailSheet';

/** Name of the event by which the chat's page asks who the user is, and of the answer to it. */
const WHO = 'wvSupportUser';

/** Name for a user who hasn't set one, from their email address. */
const nameIn = (email: string): string => email.split('@')[0] ?? '';

function openChat($st: Translate, name: string, email: string): void {
  openWebPage(supportChatUrl(), {
    title: $st('account_online_support'),
    onMessageCallback: ({ eventName, postMessage }) => {
      // The client id tells support which version of the app the user has.
      if (eventName === WHO) postMessage(WHO, { name: `${name}#${getClientId()}`, email });
    },
  });
}

function askForEmail(appSheet: AppSheet, $st: Translate): void {
  LocalStorageManager.get(LocalStorageKey.ZENDESK_GUEST_CACHE_KEY, '').subscribe((known) => {
    const onEmail = (email: string) => {
      void LocalStorageManager.set(LocalStorageKey.ZENDESK_GUEST_CACHE_KEY, email);
      appSheet.dismissAll();
      openChat($st, nameIn(email), email);
    };
    const sheet = <GuestEmailSheet known={known} onCancel={appSheet.dismissAll} onEmail={onEmail} />;
    appSheet.present(StackBottomSheetType.custom, sheet, []);
  });
}

/**
 * Opens the chat with support. If there is no email address at which the user can be reached, they are asked for one.
 */
export function openSupportChat(appSheet: AppSheet, $st: Translate, isEmailLost = false): void {
  const { accountInfo } = AppState.getState();
  const [email] = accountDataOf(accountInfo);
  if (!supportChatUrl()) writeToSupport($st);
  else if (isEmailLost) askForEmail(appSheet, $st);
  else if (accountInfo.userId && email) {
    openChat($st, accountInfo.nickname || nameIn(email), email);
    void LocalStorageManager.removeItem(LocalStorageKey.ZENDESK_GUEST_CACHE_KEY);
  } else if (accountInfo.userId) askForEmail(appSheet, $st);
  else {
    const signIn = () => {
      appSheet.dismissAll();
      gotoSignInOrSignUp(undefined, { params: { lastScreen: 'zendesk_support' } });
    };
    const sheet = <ChatWaySheet onSignIn={signIn} onGuest={() => askForEmail(appSheet, $st)} />;
    appSheet.present(StackBottomSheetType.custom, sheet, []);
  }
}
