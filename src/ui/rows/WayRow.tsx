/*
 * Draws a touchable option with an icon on a coloured tile, a title, an explaining text and an
 * arrow. The same elements serve the plain row and the large card: `isCard` only lays a few extra
 * styles over the basic ones.
 */
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { Icon, type IconName } from '../icons/Icon';
import { Text } from '../text/Text';

/**
 * The `card` styles hold just the differences, so a change to `row`, `title` or `text` reaches
 * cards too unless the card style sets the same property. Heights are minimums, and long texts
 * make the row grow. At normal font size, two lines of text in a plain row need 20 + 2 + 34 plus
 * 20 of padding, which is exactly 76, while a card needs 22 + 2 + 36 plus 28, which is 88 and
 * already more than its 86.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { minHeight: 76, flexDirection: 'row', alignItems: 'center', gap: 14, paddingVertical: 10 },
    card: { minHeight: 86, paddingVertical: 14, paddingHorizontal: 16, borderRadius: 16, backgroundColor: theme.card },
    icon: {
      width: 52,
      height: 52,
      borderRadius: 16,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: theme.primarySub,
    },
    texts: { flex: 1, minWidth: 0 },
    title: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: theme.accent },
    cardTitle: { fontSize: 16, lineHeight: 22 },
    text: { marginTop: 2, fontSize: 12, lineHeight: 17, color: theme.accentSub },
    cardText: { fontSize: 13, lineHeight: 18 },
  });

interface Props {
  testID: string;
  icon: IconName;
  title: string;
  text: string;
  /** Draws a large card, for a few options that the user decides between. A long list has plain rows. */
  isCard?: boolean;
  /**
   * Gets no argument, so the caller binds the option that the row stands for.
   */
  onPress: () => void;
}

/** One of several options, with a text that says what it is good for. */
export function WayRow({ testID, icon, title, text, isCard, onPress }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  return (
    <TouchableOpacity testID={testID} style={[styles.row, isCard && styles.card]} onPress={onPress}>
      <View style={styles.icon}>
        <Icon name={icon} size={26} color={theme.primary} />
      </View>
      <View style={styles.texts}>
        <Text style={[styles.title, isCard && styles.cardTitle]}>{title}</Text>
        <Text style={[styles.text, isCard && styles.cardText]}>{text}</Text>
      </View>
      <Icon name="chevronRight" size={18} color={theme.secondary} />
    </TouchableOpacity>
  );
}
