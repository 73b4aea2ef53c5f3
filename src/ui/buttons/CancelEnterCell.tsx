import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { WeightText } from '../text/WeightText';
import { TouchableOpacity } from './TouchableOpacity';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', height: 46, gap: 20 },
    button: { flex: 1, alignItems: 'center', justifyContent: 'center', borderRadius: 50 },
    cancel: { backgroundColor: theme.isLight ? `${theme.colorAccent2}15` : '#26282c' },
    enter: { backgroundColor: theme.c_FF7028_2 },
    text: { fontSize: 15, lineHeight: 21, fontWeight: 'bold' },
    cancelText: { color: theme.c_FF7028_1 },
    enterText: { color: '#FFF' },
  });

interface Props {
  onCancel?: () => void;
  onOK?: () => void;
  cancelText?: string;
  enterText?: string;
  style?: StyleProp<ViewStyle>;
}

/** The two buttons that close a sheet with a choice. */
export function CancelEnterCell({ onCancel, onOK, cancelText, enterText, style }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <View style={[styles.row, style]}>
      <TouchableOpacity style={[styles.button, styles.cancel]} onPress={onCancel}>
        <WeightText style={[styles.text, styles.cancelText]}>{cancelText ?? $st('trade_cancel')}</WeightText>
      </TouchableOpacity>
      <TouchableOpacity style={[styles.button, styles.enter]} onPress={onOK}>
        <WeightText style={[styles.text, styles.enterText]}>{enterText ?? $st('trade_enter')}</WeightText>
      </TouchableOpacity>
    </View>
  );
}
