import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import type { Place } from '@/lib/balances/holdings';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { dollarAmount } from '@/ui/numbers/dollarAmount';
import { HIDDEN_AMOUNT } from '@/ui/text/hiddenAmount';
import { Text } from '@/ui/text/Text';
import type { BotKindText } from '../hooks/useBotKinds';
import { placeKindOf, type Ways } from '../places';
import { assetsIds } from '../testIds';
import { HoldingRow } from './HoldingRow';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: {
      marginHorizontal: 14,
      marginBottom: 12,
      paddingHorizontal: 14,
      paddingTop: 14,
      paddingBottom: 6,
      borderRadius: 16,
      backgroundColor: theme.card,
    },
    head: { flexDirection: 'row', alignItems: 'center', gap: 8, marginBottom: 4 },
    title: { flex: 1, fontSize: 15, lineHeight: 21, fontWeight: '700', color: theme.accent },
    total: { fontSize: 15, lineHeight: 21, fontWeight: '700', color: theme.accent },
    more: { height: 44, alignItems: 'center', justifyContent: 'center' },
    moreText: { fontSize: 13, fontWeight: '600', color: theme.primary },
  });

interface Props {
  place: Place;
  isShown: boolean;
  ways: Ways;
  kindOf: BotKindText;
}

/** Card of a place that holds the user's money, such as staking, with what is there. */
export function PlaceCard({ place: { type, title, usd, holdings, count, hasMore }, isShown, ways, kindOf }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const kind = placeKindOf(type);
  return (
    <View style={styles.card} testID={assetsIds.place(type)}>
      <View style={styles.head}>
        <Icon name={kind?.icon ?? 'coins'} size={18} color={theme.primary} />
        <Text style={styles.title}>{kind && !(kind.isGrouped && title) ? $st(kind.title) : title}</Text>
        <Text style={styles.total} testID={assetsIds.placeTotal(type)}>
          {isShown ? dollarAmount(usd) : HIDDEN_AMOUNT}
        </Text>
      </View>
      {holdings.map((holding) => (
        <HoldingRow key={holding.id} place={type} holding={holding} isShown={isShown} ways={ways} kindOf={kindOf} />
      ))}
      {hasMore && (
        <TouchableOpacity
          testID={assetsIds.more(type)}
          style={styles.more}
          onPress={() => navigate('HoldingPlace', { type })}
        >
          <Text style={styles.moreText}>{$st('assets_show_all', { count })}</Text>
        </TouchableOpacity>
      )}
    </View>
  );
}
