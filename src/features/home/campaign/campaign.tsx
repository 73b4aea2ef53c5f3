/*
 * Asks the service whether the user has joined the trade campaign and, if not, shows a sheet that
 * leads to its web page. inviteToCampaign first looks at the time of the last invitation in local
 * storage, then sends the request, and only then stores the new time and presents the sheet. The
 * caller owns the returned subscription: ending it before the answer arrives means that nothing is
 * stored or shown.
 */
import { StyleSheet, View } from 'react-native';
import { catchError, EMPTY, filter, map, type Subscription, switchMap } from 'rxjs';
import { getHostConfig, webPage } from '@/core/host/HostConfig';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { isNewDay } from '@/features/account-move';
import { expecting, flag, number, recordOf } from '@/lib/common/readers';
import { authorized } from '@/lib/trade/api/calls';
import { GeneralSheetView } from '@/ui/sheets/GeneralSheetView';
import { type AppSheet, StackBottomSheetType } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';

/** Names of campaigns at the service that runs them. */
export const ActivityTag = { trading_dired_campaign: 'trading_dired_campaign' } as const;
export type ActivityTag = keyof typeof ActivityTag;

const MOST_HEIGHT = 400;

const readJoined = recordOf({ is_apply: flag });
/**
 * Only the time is read back from the stored record. The user's ID is written with it but plays no
 * part in the daily limit.
 */
const readLast = recordOf({ time: number });

/** Whether the signed-in user has joined a campaign. */
export const checkActivityApply = (tag?: ActivityTag) =>
  authorized
    .get(`${getHostConfig().activityApiHost}/newbie_rewards/check`, { tag })
    .pipe(map((answer) => expecting(readJoined)(answer).is_apply === true));

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    texts: { gap: 8 },
    text: { fontSize: 14, lineHeight: 20, color: theme.accent },
    main: { fontWeight: '700', color: theme.primary },
  });

function TradeCampaignSheet({ sheet }: { sheet: AppSheet }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // Confirming closes the sheets before it navigates; "not now" only closes them. Neither writes
  // anything, because the invitation was already stored when the sheet was presented.
  const join = () => {
    sheet.dismissAll();
    navigate(MainRouterName.webview, { url: webPage('/trade-master') });
  };
  return (
    <GeneralSheetView
      title={$st('activity_trade_campaign_title')}
      content={
        <View style={styles.texts}>
          <Text style={[styles.text, styles.main]}>{$st('activity_trade_campaign_content')}</Text>
          <Text style={styles.text}>{$st('activity_trade_campaign_tip')}</Text>
        </View>
      }
      cancelText={$st('button_not_now')}
      confirmText={$st('join_now')}
      onCancel={sheet.dismissAll}
      onConfirm={join}
    />
  );
}

/**
 * Invites a user to a campaign that they haven't joined, at most once a day on this device, whoever is signed in. If a
 * request fails, the next visit asks again.
 */
export function inviteToCampaign(sheet: AppSheet, userId: string): Subscription {
  const key = LocalStorageKey.KEY_FIRST_TRADE_CAMPAIGN;
  // The stored day is tested before the request, so a day that has had its invitation costs no
  // call to the service. `catchError` stands last and therefore covers both the reading and the
  // request: an error ends the stream without a value, and the subscriber below never runs.
  return LocalStorageManager.getObject(key, undefined, readLast)
    .pipe(
      filter((last) => isNewDay(last?.time)),
      switchMap(() => checkActivityApply(ActivityTag.trading_dired_campaign)),
      catchError(() => EMPTY),
    )
    .subscribe((hasJoined) => {
      // Nothing is stored for somebody who has joined, so a later call asks the service again.
      if (hasJoined) return;
      void LocalStorageManager.setObject(key, { userId, time: Date.now(), apply: false });
      sheet.present(StackBottomSheetType.custom, <TradeCampaignSheet sheet={sheet} />, [MOST_HEIGHT]);
    });
}
