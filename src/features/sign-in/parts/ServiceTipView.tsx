/*
 * Shows a centred sentence about the terms and, below it, a link with an icon. The link only calls
 * the callback, so the parent decides which page opens. The small text gets a wider touch area
 * through hitSlop.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { signInIds } from '../testIds';

/**
 * The icon takes its colour from linkText, so a change of that colour here reaches the word and
 * the icon together. It is turned into a string there because a style's colour can have other
 * types.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    box: { marginTop: 24, alignItems: 'center', gap: 4 },
    tip: { fontSize: 13, lineHeight: 18, textAlign: 'center', color: theme.accentSub },
    link: { flexDirection: 'row', alignItems: 'center', gap: 4 },
    linkText: { fontSize: 13, lineHeight: 18, fontWeight: '500', color: theme.zorvik },
  });

/** Tells a new user to which terms they agree, with a link to them. */
export function ServiceTipView({ callback }: { callback: () => void }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <View style={styles.box}>
      <Text style={styles.tip}>{$st('set_psw_service_tips')}</Text>
      <TouchableOpacity
        testID={signInIds.services}
        accessibilityRole="link"
        hitSlop={12}
        style={styles.link}
        onPress={callback}
      >
        <Text style={styles.linkText}>{$st('set_psw_check_service')}</Text>
        <Icon name="link" size={14} color={String(styles.linkText.color)} />
      </TouchableOpacity>
    </View>
  );
}
