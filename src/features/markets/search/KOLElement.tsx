/*
 * Draws one person as a card with picture, name and the days since joining, and opens that
 * person's page when tapped. All of it comes from the record passed in; the card keeps no state
 * and loads nothing itself. The user id ties it together, as it names the card for tests, goes to
 * the name component and is the parameter of the page that opens.
 */
import { StyleSheet, View } from 'react-native';
import type { TradePublisher } from '@/core/follow/tradeFollowSlice';
import { getHostConfig } from '@/core/host/HostConfig';
import { DateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { PersonName } from '@/ui/layout/PersonName';
import { UserAvatar } from '@/ui/layout/UserAvatar';
import { Text } from '@/ui/text/Text';
import { searchIds } from '../testIds';

/**
 * The texts need 20 + 2 + 16 = 38 points and the avatar 46, so both fit in the fixed height of 70.
 * With the margin below, each card takes 80.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: {
      height: 70,
      marginHorizontal: 16,
      marginBottom: 10,
      paddingHorizontal: 12,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 12,
      borderWidth: 1,
      borderRadius: 12,
      borderColor: theme.divider,
    },
    texts: { flex: 1 },
    name: { fontSize: 15, lineHeight: 20, fontWeight: '700', color: theme.accent },
    joined: { marginTop: 2, fontSize: 12, lineHeight: 16, color: theme.accentSub },
  });

/** Row of an expert that a search has found. */
export function KOLElement({ person }: { person: TradePublisher }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  // The name may be missing and is then shown as an empty text. The picture is a path that gets
  // the avatar host in front; when it is missing or empty it is passed on as it is, so no address
  // is built from the host alone. The line about joining is left out only when the time is
  // undefined.
  const { user_id: kolUserId, display_name: name, display_image: picture, create_time: joined } = person;
  return (
    <TouchableOpacity
      testID={searchIds.person(kolUserId)}
      style={styles.card}
      onPress={() => navigate(MainRouterName.KolPage, { kolUserId })}
    >
      <UserAvatar url={picture && `${getHostConfig().avatarHost}/${picture}`} size={46} />
      <View style={styles.texts}>
        <PersonName expertId={kolUserId} name={name ?? ''} style={styles.name} />
        {joined !== undefined && (
          <Text style={styles.joined}>{$st('kol_join_days', { day: DateFormatter.getDiffNowDays(joined) })}</Text>
        )}
      </View>
      <Icon name="chevronRight" size={18} color={theme.secondary} />
    </TouchableOpacity>
  );
}
