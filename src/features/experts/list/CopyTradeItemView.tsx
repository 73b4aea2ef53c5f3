/*
 * Shows one expert as a card that opens their page when pressed. The head has the picture, name
 * and follow button, and below it stand either the expert's figures or a line saying that they are
 * hidden. All data but the figures comes from the `expert` passed in; the figures row gets just
 * the user id.
 */
import { StyleSheet, View } from 'react-native';
import type { TradePublisher } from '@/core/follow/tradeFollowSlice';
import { DateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { avatarPicture } from '@/core/pictures/pictureAddress';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { PersonName } from '@/ui/layout/PersonName';
import { UserAvatar } from '@/ui/layout/UserAvatar';
import { Text } from '@/ui/text/Text';
import { SubscribeBadge } from '../following/SubscribeBadge';
import { ExpertFiguresRow } from '../record/ExpertFiguresRow';
import { showsRecord } from '../record/expertRecord';
import { expertIds } from '../testIds';

/**
 * The middle column takes the space that is left, and its least width of 0 lets it shrink, so that
 * a long name doesn't push the follow button out of the card.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { marginHorizontal: 16, marginBottom: 12, padding: 14, borderRadius: 16, backgroundColor: theme.card },
    head: { flexDirection: 'row', alignItems: 'center', gap: 10 },
    who: { flex: 1, minWidth: 0 },
    name: { fontSize: 15, lineHeight: 20, fontWeight: '700', color: theme.accent },
    small: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    record: { marginTop: 12, paddingTop: 12, borderTopWidth: StyleSheet.hairlineWidth, borderColor: theme.divider },
  });

/** Row of an expert, with the profit of their bots. */
export function CopyTradeItemView({ expert }: { expert: TradePublisher }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // Name and join time can be absent. Without a name an empty one is shown, and without a join
  // time the line with the days is left out, while a time of 0 would still count as known.
  const { user_id: kolUserId, display_name: name, display_image: picture, create_time: joined } = expert;
  // The follow button is a touchable inside this one. The inner one takes its own press, so
  // following an expert doesn't open their page as well.
  return (
    <TouchableOpacity
      testID={expertIds.expert(kolUserId)}
      style={styles.card}
      onPress={() => navigate(MainRouterName.KolPage, { kolUserId })}
    >
      <View style={styles.head}>
        <UserAvatar url={avatarPicture(picture)} size={40} />
        <View style={styles.who}>
          <PersonName expertId={kolUserId} name={name ?? ''} style={styles.name} />
          {joined !== undefined && (
            <Text style={styles.small}>{$st('kol_join_days', { day: DateFormatter.getDiffNowDays(joined) })}</Text>
          )}
        </View>
        <SubscribeBadge expert={expert} />
      </View>
      <View style={styles.record}>
        {showsRecord(expert) ? (
          <ExpertFiguresRow userId={kolUserId} />
        ) : (
          <Text style={styles.small}>{$st('trade_copy_guide_when_kol_hide_balance')}</Text>
        )}
      </View>
    </TouchableOpacity>
  );
}
