import { useEffect } from 'react';
import { loadTexts } from '@/core/i18n/texts';
import { usePageFocused } from '@/core/PageFocusManager';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { useShouldShowUpdate } from './useShouldShowUpdate';

/** Invites the user of a page to move their account, at most once a day. */
export function useAccountUpdate(): void {
  const isInvited = useShouldShowUpdate();
  const isFocused = usePageFocused();
  const sheet = useAppSheet();
  useEffect(() => {
    if (!isInvited || !isFocused) return;
    let end = () => {};
    let isOver = false;
    Promise.all([import('./invitation'), loadTexts('accountMove')]).then(
      ([{ accountUpdateSheet, showV1AccountUpdateSheet }]) => {
        if (isOver) return;
        const asking = showV1AccountUpdateSheet({ updateCallback: () => accountUpdateSheet(sheet, true) });
        end = () => asking.unsubscribe();
      },
      // Without a network there is no move either: the next visit asks again.
      () => {},
    );
    return () => {
      isOver = true;
      end();
    };
  }, [isInvited, isFocused, sheet]);
}
