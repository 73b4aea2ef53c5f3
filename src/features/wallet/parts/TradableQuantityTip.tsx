/*
 * Shows a tip about tradable quantities until the user closes it, and remembers that in local
 * storage. The stored choice lives at module level, so the component keeps no state of its own:
 * pressing the cross stores the choice, and the component reads it through the hook.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { storedChoice } from '@/core/storage/storedChoice';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';

const COLOR = '#E89900';

const closed = storedChoice<boolean>({
  key: LocalStorageKey.ACCOUNT_PAGE_QUANTITY_TIPS,
  read: Boolean,
  // `choose` is called with true alone here, so the argument isn't needed. `Boolean` reads "1"
  // back as true, as it would any other text that isn't empty.
  write: () => '1',
});

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    bubble: {
      marginHorizontal: 14,
      marginBottom: 8,
      padding: 12,
      borderRadius: 12,
      flexDirection: 'row',
      gap: 8,
      backgroundColor: theme.isLight ? '#FCEBCB' : '#26282C',
    },
    text: { flex: 1, fontSize: 12, lineHeight: 17, color: theme.isLight ? '#8A5A00' : COLOR },
  });

/** Tells once why not all of a coin can be traded. */
export function TradableQuantityTip() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // Nothing but a definite false shows the tip. A result such as undefined keeps it hidden.
  if (closed.useChoice() !== false) return null;
  return (
    <View style={styles.bubble}>
      <Text style={styles.text}>{$st('tradable_quantity_tip')}</Text>
      <TouchableOpacity accessibilityLabel={$st('close_page')} hitSlop={12} onPress={() => closed.choose(true)}>
        <Icon name="close" size={14} color={COLOR} />
      </TouchableOpacity>
    </View>
  );
}
