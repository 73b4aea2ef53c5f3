/*
 * Draws a pressable row with an icon, two texts and a chevron. It keeps no state and picks no file
 * itself: `type` only selects the icon and the test ID, and a press goes straight to the caller.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { uploadIds } from './testIds';

/**
 * `flex: 1` gives the texts the width that the icons leave, so a long description wraps and the
 * chevron stays at the edge.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: {
      padding: 14,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 12,
      borderRadius: 16,
      backgroundColor: theme.c_F8F9FB_26282C,
    },
    texts: { flex: 1 },
    title: { fontSize: 14, lineHeight: 20, fontWeight: '700' },
    desc: { marginTop: 2, fontSize: 12, lineHeight: 17, color: theme.accentSub },
  });

interface Props {
  /** "doc" for a document; anything else is a picture. */
  type: string;
  /**
   * Both texts arrive translated, since the row looks up none.
   */
  title: string;
  desc: string;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
}

/** Row for one way to choose a file. */
export function UploadTypeOption({ type, title, desc, onPress, style }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  return (
    <TouchableOpacity testID={uploadIds.kind(type)} style={[styles.row, style]} onPress={onPress}>
      <Icon name={type === 'doc' ? 'document' : 'picture'} size={34} color={theme.zorvik} />
      <View style={styles.texts}>
        <Text style={styles.title}>{title}</Text>
        <Text style={styles.desc}>{desc}</Text>
      </View>
      <Icon name="chevronRight" size={20} color={theme.accentSub} />
    </TouchableOpacity>
  );
}
