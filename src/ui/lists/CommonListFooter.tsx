import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { Spinner } from '@/ui/loading/Spinner';
import { Text } from '../text/Text';

const HEIGHT = 44;

/** Inset for lists that hide the footer's height. */
export const CommonListFooterFitInset = { top: 0, bottom: -HEIGHT, left: 0, right: 0 } as const;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { height: HEIGHT, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 12 },
    text: { fontSize: 12, color: theme.accentSub },
  });

interface Props {
  currentLength: number;
  hasMore: boolean;
  /** Number of rows from which on a list says that it has ended. */
  lengthToShowEnd?: number;
  noMoreText?: string;
  customStyle?: StyleProp<ViewStyle>;
}

/** Footer of a plain list that loads more rows by itself. */
export function CommonListFooter({ currentLength, hasMore, lengthToShowEnd = 1, noMoreText, customStyle }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  if (currentLength === 0) return <View style={styles.row} />;
  if (hasMore) {
    return (
      <View style={styles.row}>
        <Spinner size={20} color={theme.colorLoading} />
        <Text style={styles.text}>{$st('list_loading')}</Text>
      </View>
    );
  }
  return (
    <View style={[styles.row, customStyle]}>
      {currentLength >= lengthToShowEnd && <Text style={styles.text}>{noMoreText ?? $st('list_end')}</Text>}
    </View>
  );
}
