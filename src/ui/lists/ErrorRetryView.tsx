import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { ListNotice } from './ListNotice';
import { listIds } from './testIds';

const styles = StyleSheet.create({ place: { flex: 1, alignItems: 'center', paddingTop: 110 } });

/**
 * Notice for a page that couldn't be loaded. A tap tries again. `Loaded` shows it for data that a service didn't send.
 */
export function ErrorRetryView({ onRetryPress, style }: { onRetryPress: () => void; style?: StyleProp<ViewStyle> }) {
  const $st = useStr();
  return (
    <View style={[styles.place, style]}>
      <TouchableOpacity testID={listIds.retry} onPress={onRetryPress}>
        <ListNotice text={$st('touch_reload')} gap={20} />
      </TouchableOpacity>
    </View>
  );
}
