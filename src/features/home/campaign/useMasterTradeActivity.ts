import { useEffect } from 'react';
import { Subscription } from 'rxjs';
import { useAccountInfo } from '@/core/account/useAccount';
import { useAccountMigrateInfo } from '@/core/account/useAccountMigrateInfo';
import { type GlobalConfig, useGlobalConfig } from '@/core/config/configFiles';
import { usePageFocused } from '@/core/PageFocusManager';
import { now } from '@/lib/common/serverTime';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';

/** End of the campaign if the operators name none. */
const USUAL_END = 1_727_711_999_000;

/** Whether the campaign runs. Without a beginning it never does. */
export function isCampaignOpen(campaign: GlobalConfig['tradingDiredCampaign'], time: number): boolean {
  const { open, startTime, endTime } = campaign ?? {};
  return open === true && startTime !== undefined && time > startTime && time < (endTime ?? USUAL_END);
}

const NOBODY = {};

/** Invites users who came from the first edition to a campaign, while it runs and until they have joined it. */
export function useMasterTradeActivity(): void {
  const isOpen = isCampaignOpen(
    useGlobalConfig(({ tradingDiredCampaign }) => tradingDiredCampaign),
    now(),
  );
  const account = useAccountInfo();
  const { fromV1 } = useAccountMigrateInfo(isOpen ? account : NOBODY);
  const { userId } = account;
  const isFocused = usePageFocused();
  const sheet = useAppSheet();
  useEffect(() => {
    if (!fromV1 || !userId || !isFocused) return;
    // Once `asking` is unsubscribed, a subscription that is added later ends at once.
    const asking = new Subscription();
    import('./campaign').then(
      ({ inviteToCampaign }) => asking.add(inviteToCampaign(sheet, userId)),
      () => {},
    );
    return () => asking.unsubscribe();
  }, [fromV1, userId, isFocused, sheet]);
}
