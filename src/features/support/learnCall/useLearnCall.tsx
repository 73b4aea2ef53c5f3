import { useEffect, useMemo } from 'react';
import { useAppConfig } from '@/core/config/configFiles';
import { useDisplayRulesMatcher } from '@/core/config/displayRules';
import { useStr } from '@/core/i18n/useTranslators';
import { openAppRoute, readAppRoute } from '@/core/navigation/openAppRoute';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import { anything, flag, number, type ReadBy, recordOf, text } from '@/lib/common/readers';
import { now } from '@/lib/common/serverTime';
import { GeneralSheetView } from '@/ui/sheets/GeneralSheetView';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';

const readInvitation = recordOf(
  {
    /** Name of the invitation. A new name counts as never shown. */
    suffix: text,
    openOnce: flag,
    /** Time between two invitations (ms). */
    frequency: number,
    title: text,
    content: text,
    btnText: text,
    route: readAppRoute,
    displayRules: anything,
    enabled: flag,
  },
  'title',
  'content',
  'route',
);
type Invitation = ReadBy<typeof readInvitation>;

const readPast = recordOf({ lastOpenStamp: number, submitted: flag });

const MOST_HEIGHT = 337;

/** Value that older versions of the app stored once the user had seen the invitation. */
const SEEN = '1';

let wasShown = false;

function pastOf(stored: string | null): ReadBy<typeof readPast> {
  try {
    return readPast(JSON.parse(stored ?? '')) ?? {};
  } catch {
    return {};
  }
}

export function isDue({ openOnce, frequency }: Invitation, stored: string | null, time: number): boolean {
  if (!openOnce) return true;
  const { submitted, lastOpenStamp } = pastOf(stored);
  if (stored === SEEN || submitted) return false;
  return lastOpenStamp === undefined || frequency === undefined || time - lastOpenStamp >= frequency;
}

/**
 * Shows an invitation that is set in the app's configuration, at most once while the app runs. Mostly there is none.
 */
export function useLearnCall(): void {
  const $st = useStr();
  const appSheet = useAppSheet();
  const matches = useDisplayRulesMatcher();
  const entry = useAppConfig(({ appGuide }) => appGuide?.entryModal);
  const invitation = useMemo(() => readInvitation(entry), [entry]);
  // The rules are checked again with each new price, since they depend on the user's balance. The effect follows only
  // their result.
  const isMeant = invitation !== undefined && invitation.enabled !== false && matches(invitation.displayRules);
  useEffect(() => {
    if (wasShown || !isMeant || !invitation?.title || !invitation.content) return;
    const { suffix, openOnce, title, content, btnText, route } = invitation;
    const key = LocalStorageKey.SCHEDULE_LEARN_CALL_SHEET + (suffix ? `_${suffix}` : '');
    const accept = () => {
      appSheet.dismissAll();
      openAppRoute(route);
      if (openOnce) void LocalStorageManager.setObject(key, { submitted: true });
    };
    const reading = LocalStorageManager.get(key).subscribe((stored) => {
      // Another page may have shown the invitation at the same time.
      if (wasShown || !isDue(invitation, stored, now())) return;
      wasShown = true;
      void LocalStorageManager.setObject(key, { lastOpenStamp: now() });
      const sheet = (
        <GeneralSheetView
          title={title}
          desc={content}
          cancelText={$st('button_cancel')}
          confirmText={btnText || $st('button_confirm')}
          onCancel={appSheet.dismissAll}
          onConfirm={accept}
        />
      );
      appSheet.present(StackBottomSheetType.custom, sheet, [MOST_HEIGHT]);
    });
    return () => reading.unsubscribe();
  }, [invitation, isMeant, appSheet, $st]);
}
