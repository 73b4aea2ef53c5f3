import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { AppConstants } from '@/core/constants/AppConstants';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { overlayIds } from '../overlays/testIds';
import { Text } from '../text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', gap: 20, width: '100%', marginTop: 29, marginBottom: AppConstants.bottomOffset },
    button: {
      flex: 1,
      height: 46,
      paddingHorizontal: 12,
      borderRadius: 42,
      flexDirection: 'row',
      gap: 6,
      alignItems: 'center',
      justifyContent: 'center',
    },
    label: { fontSize: 16, fontWeight: '500' },
    cancel: { backgroundColor: theme.c_FFF1EA_2 },
    cancelLabel: { color: theme.c_FF7028_1 },
    commit: { backgroundColor: theme.colorAccent2 },
    commitLabel: { color: '#FFFFFF' },
    dim: { backgroundColor: theme.c_F2F4F7_1 },
    dimLabel: { color: theme.c_DBDEE6_1 },
  });

interface Props {
  onCancel: () => void;
  onCommit: () => void;
  cancelText: string;
  commitText: string;
  /** While the answer is on its way the commit button takes no further press. */
  submitting?: boolean;
  /** Only the look: a press still reports, so that the sheet can say what is missing. */
  enableCommit?: boolean;
}

/** The two buttons under a sheet's form. */
export function ActionSheetFooter({
  onCancel,
  onCommit,
  cancelText,
  commitText,
  submitting = false,
  enableCommit,
}: Props) {
  const styles = useStyle(createStyles);
  return (
    <View style={styles.row}>
      <TouchableOpacity testID={overlayIds.action(0)} style={[styles.button, styles.cancel]} onPress={onCancel}>
        <Text numberOfLines={1} style={[styles.label, styles.cancelLabel]}>
          {cancelText}
        </Text>
      </TouchableOpacity>
      <TouchableOpacity
        accessibilityState={{ disabled: submitting, busy: submitting }}
        disabled={submitting}
        testID={overlayIds.action(1)}
        style={[styles.button, enableCommit ? styles.commit : styles.dim]}
        onPress={onCommit}
      >
        <Text numberOfLines={1} style={[styles.label, enableCommit ? styles.commitLabel : styles.dimLabel]}>
          {commitText}
        </Text>
        {submitting && <ActivityIndicator size={14} color="#FFFFFF" />}
      </TouchableOpacity>
    </View>
  );
}
