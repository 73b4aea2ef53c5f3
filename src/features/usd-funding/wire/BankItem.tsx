/*
 * Draws one detail of a wire: a small title, the value, a button that copies it and, if given, a
 * warning below. The title and the warning are message keys that get translated here, while the
 * value is shown and copied exactly as it came in.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import type { MessageKey } from '@/locales/en';
import { copyText } from '@/platform/clipboard';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { toast } from '@/ui/overlays/toast';
import { Text } from '@/ui/text/Text';
import { wireIds } from '../testIds';

/**
 * `own` follows `value` in the style array, so its size, weight and colour win: a line of the
 * user's own is drawn at 18 instead of 15. `texts` takes the free width, so a long value wraps
 * instead of pushing the copy button out of the row.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    item: { gap: 4 },
    row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
    texts: { flex: 1 },
    title: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    value: { fontSize: 15, lineHeight: 22, fontWeight: '500', color: theme.accent },
    own: { fontSize: 18, lineHeight: 26, fontWeight: '700', color: theme.primary },
    warning: { flexDirection: 'row', gap: 6 },
    warningText: { flex: 1, fontSize: 12, lineHeight: 17, color: theme.errorText },
  });

/**
 * The name feeds both test ids: a line called 'account' gets wire.line.account for its value and
 * wire.copy.account for its button.
 */
export interface WireLine {
  /** Name of the line in tests. */
  name: string;
  title: MessageKey;
  value: string;
  /** Belongs to this user alone, so that the exchange can tell whose wire it is. */
  isOwn?: boolean;
  warning?: MessageKey;
}

/** Line that the user has to give to their bank letter by letter, with a button to copy it. */
export function BankItem({ line: { name, title, value, isOwn, warning } }: { line: WireLine }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const copy = async () => {
    // The toast appears only if copyText reports success, so the user isn't told that a value was
    // copied when it wasn't.
    if (await copyText(value)) toast($st('deposit_wire_copy_successfully'));
  };
  // The value is selectable, so it can also be copied by hand. The hitSlop adds 12 points on each
  // side of the copy icon, which makes a target of about 44 points out of one of 20.
  return (
    <View style={styles.item}>
      <View style={styles.row}>
        <View style={styles.texts}>
          <Text style={styles.title}>{$st(title)}</Text>
          <Text selectable testID={wireIds.line(name)} style={[styles.value, isOwn && styles.own]}>
            {value}
          </Text>
        </View>
        <TouchableOpacity
          testID={wireIds.copy(name)}
          accessibilityLabel={$st('deposit_wire_copy', { name: $st(title) })}
          hitSlop={12}
          onPress={copy}
        >
          <Icon name="copy" size={20} color={theme.accentSub} />
        </TouchableOpacity>
      </View>
      {warning && (
        <View style={styles.warning}>
          <Icon name="warningSolid" size={16} />
          <Text style={styles.warningText}>{$st(warning)}</Text>
        </View>
      )}
    </View>
  );
}
