/*
 * Renders a link that opens the help centre address from the settings, or nothing when there is no
 * address. Both the sheet before the exam and the view after a failed one show it.
 */
import { StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { helpCentreUrl } from '@/core/settings';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { openURL } from '@/platform/openURL';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { minHeight: 40, flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', gap: 6 },
    centre: { alignSelf: 'center' },
    text: { fontSize: 14, lineHeight: 20, fontWeight: '500', color: theme.primary },
  });

/** Link to the help centre, where the user can read about dual investments. */
export function StudyLink({ isCentred = false }: { isCentred?: boolean }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const address = helpCentreUrl();
  // Without an address there is nothing to open, so the link is left out. The hooks above have run
  // by then in either case, as their order must not change between renders.
  if (!address) return null;
  return (
    <TouchableOpacity
      accessibilityRole="link"
      style={[styles.row, isCentred && styles.centre]}
      onPress={() => openURL(address)}
    >
      <Icon name="openLink" size={16} color={theme.primary} />
      <Text style={styles.text}>{$st('dual_invest_exam_sheet_study_link')}</Text>
    </TouchableOpacity>
  );
}
