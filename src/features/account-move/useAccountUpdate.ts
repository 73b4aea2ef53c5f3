import { useEffect } from 'react';
import { Subscription } from 'rxjs';
import { useAccountInfo } from '@/core/account/useAccount';
import { loadTexts } from '@/core/i18n/texts';
import { usePageFocused } from '@/core/PageFocusManager';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { useMoveAdmission } from './useShouldShowUpdate';

/**
 * Invites the user of a page to move their account, at most once a day. For users who aren't invited, it asks once
 * whether another device has moved the account: if so, this device would show the empty first edition for good.
 */
export function useAccountUpdate(): void {
  const { userId } = useAccountInfo();
  const isInvited = useMoveAdmission();
  const isFocused = usePageFocused();
  const sheet = useAppSheet();
  useEffect(() => {
    if (!isInvited || !isFocused) return;
    // Once `asking` is unsubscribed, a subscription that is added later ends at once.
    const asking = new Subscription();
    Promise.all([import('./invitation'), loadTexts('accountMove')]).then(
      ([{ accountUpdateSheet, showV1AccountUpdateSheet }]) =>
        asking.add(showV1AccountUpdateSheet({ updateCallback: () => accountUpdateSheet(sheet, true) })),
      // A failure is ignored: without a network the account can't move either, and the next visit asks again.
      () => {},
    );
    return () => asking.unsubscribe();
  }, [isInvited, isFocused, sheet]);
  useEffect(() => {
    if (!userId || isInvited !== false) return;
    Promise.all([import('./moveAccount'), loadTexts('accountMove')]).then(
      ([{ followMovedAccount }]) => followMovedAccount(userId),
      () => {},
    );
  }, [userId, isInvited]);
}
