/*
 * Draws a published portfolio as a pressable card: picture, title, publisher, a short description,
 * and its change over 7, 30 and 180 days. The card keeps no state; the whole item goes back to the
 * caller when it is pressed, so the parent decides what happens next. Styles, theme, translations
 * and gain colours come from hooks, while the publisher's picture is a separate exported component
 * that gets no address when the portfolio has no image.
 */
import { StyleSheet, View } from 'react-native';
import { getHostConfig } from '@/core/host/HostConfig';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { percentText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { WireRebalanceIndex } from '@/lib/trade/wireAdvice';
import type { MessageKey } from '@/locales/en';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { UserAvatar } from '@/ui/layout/UserAvatar';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { Text } from '@/ui/text/Text';
import { rebalanceIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: {
      marginHorizontal: 16,
      marginBottom: 12,
      padding: 14,
      gap: 10,
      borderRadius: 14,
      backgroundColor: theme.c_F8F9FB_1B1C1F,
    },
    head: { flexDirection: 'row', alignItems: 'center', gap: 10 },
    names: { flex: 1, minWidth: 0 },
    title: { fontSize: 15, lineHeight: 20, fontWeight: '700', color: theme.accent },
    small: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    figures: {
      flexDirection: 'row',
      justifyContent: 'space-between',
      paddingTop: 10,
      borderTopWidth: StyleSheet.hairlineWidth,
      borderColor: theme.divider,
    },
    change: { fontWeight: '700' },
  });

/** Picture of the user who published a portfolio. */
export const PublisherPicture = ({ index, size }: { index: WireRebalanceIndex; size: number }) => (
  <UserAvatar
    url={index.publisher_image ? `${getHostConfig().avatarHost}/${index.publisher_image}` : undefined}
    size={size}
  />
);

interface Props {
  item: WireRebalanceIndex;
  onItemPress: (item: WireRebalanceIndex) => void;
}

/** A published portfolio in a list. */
export function SRMultiChooseCoinIndexCellItem({ item, onItemPress }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const colorOf = useGainColor();
  const $st = useStr();
  // Pairs a text key with its figure, so the row below can draw the three periods in one loop. The
  // key also serves as the React key, so it must stay unique in this list.
  const changes: [MessageKey, string | number | null][] = [
    ['sr_change_7d', item.change_7d],
    ['sr_change_30d', item.change_30d],
    ['sr_change_180d', item.change_180d],
  ];
  return (
    <TouchableOpacity
      testID={rebalanceIds.publishedIndex(item.index_id)}
      accessibilityRole="button"
      style={styles.card}
      onPress={() => onItemPress(item)}
    >
      <View style={styles.head}>
        <PublisherPicture index={item} size={32} />
        <View style={styles.names}>
          <Text numberOfLines={1} style={styles.title}>
            {item.title}
          </Text>
          <Text numberOfLines={1} style={styles.small}>
            {item.publisher}
          </Text>
        </View>
        <Icon name="chevronRight" size={18} color={theme.secondary} />
      </View>
      <Text numberOfLines={2} style={styles.small}>
        {item.description}
      </Text>
      <View style={styles.figures}>
        {changes.map(([name, change]) => {
          // Changes arrive as fractions: 0.052 times 100 becomes 5.2 and is then written as a
          // signed percentage. A change that isn't known skips the multiplication, and percentText
          // gets undefined. The colour is taken from this finished text and not from the number,
          // so what is shown and its colour come from the same value.
          const percent = percentText(SafeDecimal.known(change)?.mul(100), { sign: true });
          return (
            <Text key={name} style={styles.small}>
              {$st(name)}: <Text style={[styles.change, { color: colorOf(percent) }]}>{percent}</Text>
            </Text>
          );
        })}
      </View>
    </TouchableOpacity>
  );
}
