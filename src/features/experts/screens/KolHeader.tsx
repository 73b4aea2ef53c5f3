/*
 * Draws the top of an expert's page: avatar, name, days since joining, follower and like counts,
 * and the record if showsRecord allows it. KolHeader holds the notification status and the counts,
 * because following or unfollowing through SubscribeBadge has to update both. Bell gets that same
 * status, shows whether notifications are on and opens a sheet to change them. If the record may
 * not be shown, ExpertGameView isn't mounted and so doesn't ask for it.
 */
import { StyleSheet, View } from 'react-native';
import type { TradePublisher } from '@/core/follow/tradeFollowSlice';
import { DateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import { avatarPicture } from '@/core/pictures/pictureAddress';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { useLive } from '@/core/useLive';
import { followByReading } from '@/lib/common/follow';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { expertCalls } from '@/lib/trade/api/expertCalls';
import { publishTypeEnum } from '@/lib/trade/wireExperts';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { linearGradient } from '@/ui/layout/linearGradient';
import { UserAvatar } from '@/ui/layout/UserAvatar';
import { NumberUtils } from '@/ui/numbers/NumberUtils';
import { useSheetWithUI } from '@/ui/sheets/useSheetWithUI';
import { Text } from '@/ui/text/Text';
import { KolNotificationSheet } from '../following/KolNotificationSheet';
import { SubscribeBadge } from '../following/SubscribeBadge';
import { useKolNotificationStatus } from '../following/useKolNotificationStatus';
import { ExpertGameView } from '../record/ExpertGameView';
import { showsRecord } from '../record/expertRecord';
import { expertIds } from '../testIds';

const AVATAR = 68;
/**
 * Half of the avatar's 68, by which the avatar is pulled up over the card's upper edge. The card
 * starts 6 lower than this, at 40, so a strip of the gradient stays free above the avatar.
 */
const BAND = 34;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    header: {
      marginBottom: 8,
      ...linearGradient('right', theme.isLight ? '#FFB340' : '#E38F33', theme.isLight ? '#FF6F24' : '#E36422'),
    },
    card: {
      marginTop: BAND + 6,
      paddingHorizontal: 16,
      paddingBottom: 18,
      borderTopLeftRadius: 18,
      borderTopRightRadius: 18,
      backgroundColor: theme.bg,
    },
    top: { flexDirection: 'row', alignItems: 'flex-end', justifyContent: 'space-between' },
    avatar: { marginTop: -BAND, padding: 3, borderRadius: AVATAR, backgroundColor: theme.bg },
    actions: { flexDirection: 'row', alignItems: 'center', gap: 12 },
    bell: {
      width: 34,
      height: 34,
      borderRadius: 17,
      borderWidth: 1,
      borderColor: theme.divider,
      alignItems: 'center',
      justifyContent: 'center',
    },
    name: { marginTop: 10, fontSize: 20, lineHeight: 27, fontWeight: '700', color: theme.accent },
    small: { marginTop: 2, fontSize: 13, lineHeight: 18, color: theme.accentSub },
    counts: { marginTop: 10, flexDirection: 'row', gap: 20 },
    count: { fontSize: 14, lineHeight: 19, color: theme.accentSub },
    number: { fontWeight: '700', color: theme.accent },
  });

/**
 * Takes the notifications from KolHeader instead of calling the hook itself, so that a change made
 * by SubscribeBadge reaches the bell too.
 */
function Bell({ expert, notifications }: { expert: TradePublisher; notifications: Notifications }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const { open } = useSheetWithUI();
  const { status, note } = notifications;
  // There is no bell for an expert the user doesn't follow, nor while the status is still unknown,
  // since the icon couldn't tell on from off.
  if (!expert.followed || !status) return null;
  // One channel is enough: with app 0 and sms 1 the bell counts as on.
  const isOn = status.app === 1 || status.sms === 1;
  const change = () =>
    open({
      title: $st('kol_notifications'),
      // The sheet gets the status as it was when the bell was pressed, and reports changes through
      // note, which updates the bell behind it. The SMS choice depends on publish_type having the
      // same value that lets followers see the record.
      getContent: () => (
        <KolNotificationSheet
          userId={expert.user_id}
          status={status}
          withSms={expert.publish_type === publishTypeEnum.postAndShowOrder}
          onChange={note}
        />
      ),
      onClose: ({ onClose }) => onClose(),
    });
  return (
    <TouchableOpacity
      testID={expertIds.bell}
      accessibilityLabel={$st('kol_notifications')}
      accessibilityState={{ selected: isOn }}
      style={styles.bell}
      onPress={change}
    >
      <Icon name={isOn ? 'bell' : 'bellOff'} size={18} color={theme.accent} />
    </TouchableOpacity>
  );
}

/**
 * Derived from the hook, so Bell's props follow any change in what the hook returns.
 */
type Notifications = ReturnType<typeof useKolNotificationStatus>;

/** Head of an expert's page: who they are, how many users follow them, and how their bots have done. */
export function KolHeader({ expert }: { expert: TradePublisher }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { user_id: id, display_name: name, display_image: picture, create_time: joined, followed } = expert;
  const notifications = useKolNotificationStatus(id, followed);
  // Kept in a variable of its own rather than used only for display, because its reload is needed
  // after the user follows or unfollows.
  const counts = useLive(['counts', id], (reloads) =>
    followByReading({ name: 'followers', read: () => expertCalls.queryExpertCounts(id), reloads }),
  );
  // An unknown count shows the placeholder, while a real 0 is shown as a number. The labels beside
  // the numbers need some count to choose their wording, so they use 0 until the real one is
  // known.
  const short = (count: number | undefined) =>
    count === undefined ? UNKNOWN_FIGURE : NumberUtils.toShortString(count);
  return (
    <View style={styles.header}>
      <View style={styles.card}>
        <View style={styles.top}>
          <View style={styles.avatar}>
            <UserAvatar url={avatarPicture(picture)} size={AVATAR} />
          </View>
          <View style={styles.actions}>
            <Bell expert={expert} notifications={notifications} />
            <SubscribeBadge
              expert={expert}
              onChange={(isFollowed) => {
                // Following turns both channels on and unfollowing turns both off.
                const told = isFollowed ? 1 : 0;
                // Noting the status here updates it without waiting for another reading. The bell
                // also checks expert.followed, so it appears or goes only once that property has
                // changed as well.
                notifications.note({ app: told, sms: told });
                // The follower count comes from the service, so it is read again instead of being
                // raised or lowered by one here.
                counts.reload();
              }}
            />
          </View>
        </View>
        <Text style={styles.name}>{name}</Text>
        {joined !== undefined && (
          <Text style={styles.small}>{$st('kol_join_days', { day: DateFormatter.getDiffNowDays(joined) })}</Text>
        )}
        <View style={styles.counts}>
          <Text testID={expertIds.followers} style={styles.count}>
            <Text style={styles.number}>{short(counts.data?.followNum)}</Text>{' '}
            {$st('kol_info_followers', { count: counts.data?.followNum ?? 0 })}
          </Text>
          <Text style={styles.count}>
            <Text style={styles.number}>{short(counts.data?.likeNum)}</Text>{' '}
            {$st('kol_info_likes', { count: counts.data?.likeNum ?? 0 })}
          </Text>
        </View>
        {showsRecord(expert) && <ExpertGameView userId={id} />}
      </View>
    </View>
  );
}
