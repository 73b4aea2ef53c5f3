import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { usePageWidth } from '@/ui/layout/pageWidth';
import { AutoFitText } from '@/ui/text/AutoFitText';
import { Text } from '@/ui/text/Text';

/** Height of an `AssetRow`, for lists that never measure their rows. */
export const ASSET_ROW_HEIGHT = 58;

/** Points of the page's width that the figures leave free, so that the name of the coin can be read. */
const OTHERS = 176;
const END = 50;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { minHeight: ASSET_ROW_HEIGHT, paddingVertical: 9, flexDirection: 'row', alignItems: 'center', gap: 10 },
    names: { flex: 1, minWidth: 0 },
    name: { fontSize: 14, lineHeight: 20, fontWeight: '600', color: theme.accent },
    small: { fontSize: 11, lineHeight: 16, color: theme.accentSub },
    subFigure: { lineHeight: 16, color: theme.accentSub },
    figures: { alignItems: 'flex-end' },
    figure: { lineHeight: 20, fontWeight: '500', color: theme.accent },
  });

interface Props {
  testID: string;
  icon: ReactNode;
  name: string;
  text?: string;
  /** On narrow phones the name and the text take a second line: nothing of them may be cut off. */
  wraps?: boolean;
  /** Main figure at the right. `subFigure` stands under it, in small. */
  figure: string;
  subFigure?: string;
  /** Shown at the right end in place of the arrow. */
  end?: ReactNode;
  /** Absent if the row leads nowhere. */
  onPress?: () => void;
}

/** Row for something that holds the user's money, such as a coin, a bot or a product. */
export function AssetRow({ testID, icon, name, text, wraps, figure, subFigure, end, onPress }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const room = usePageWidth() - OTHERS - (end ? END : 0);
  return (
    <TouchableOpacity testID={testID} style={styles.row} onPress={onPress}>
      {icon}
      <View style={styles.names}>
        <Text style={styles.name} numberOfLines={wraps ? undefined : 1}>
          {name}
        </Text>
        {!!text && (
          <Text style={styles.small} numberOfLines={wraps ? undefined : 1}>
            {text}
          </Text>
        )}
      </View>
      <View style={styles.figures}>
        <AutoFitText room={room} maxFontSize={14} style={styles.figure}>
          {figure}
        </AutoFitText>
        {!!subFigure && (
          <AutoFitText room={room} maxFontSize={11} style={styles.subFigure}>
            {subFigure}
          </AutoFitText>
        )}
      </View>
      {end ?? (onPress && <Icon name="chevronRight" size={14} color={theme.secondary} />)}
    </TouchableOpacity>
  );
}
