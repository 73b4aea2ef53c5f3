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
    /** Another one counts as never shown. */
    suffix: text,
    openOnce: flag,
    /** Milliseconds between two of them. */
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

/** Older versions stored this once people had seen it. */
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

/** What the operators invite people to when they come to the app, at most once in a run. Mostly there is nothing. */
export function useLearnCall(): void {
  const $st = useStr();
  const appSheet = useAppSheet();
  const matches = useDisplayRulesMatcher();
  const entry = useAppConfig(({ appGuide }) => appGuide?.entryModal);
  const invitation = useMemo(() => readInvitation(entry), [entry]);
  // The rules are asked anew with each price that changes what the user has: only their answer counts.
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
      // Another page may have asked at the same time.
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
