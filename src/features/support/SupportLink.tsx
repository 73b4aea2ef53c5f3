/*
 * Draws a small text link that leads to the support page. The place that uses it can hand over
 * parameters for that page and a callback that clears its own sheet away first.
 */
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName, type RouteParams } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Text } from '@/ui/text/Text';
import { supportIds } from './testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({ text: { fontSize: 13, lineHeight: 18, fontWeight: '500', color: theme.zorvik } });

interface Props {
  /** Closes the sheet that contains the link. */
  onLeave?: () => void;
  /**
   * Passed on unchanged, so the caller can tell the support page about its situation.
   */
  params?: RouteParams['SupportPage'];
  /**
   * Applies to the touchable area around the text, so it suits margins and position, not the font.
   */
  style?: StyleProp<ViewStyle>;
}

/** Link to support, for places where only support can explain or fix something. */
export function SupportLink({ onLeave, params, style }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <TouchableOpacity
      testID={supportIds.link}
      accessibilityRole="link"
      hitSlop={12}
      style={style}
      onPress={() => {
        // Runs before the navigation, so that the sheet is told to close before the support page
        // opens.
        onLeave?.();
        navigate(MainRouterName.SupportPage, params);
      }}
    >
      <Text style={styles.text}>{$st('dw_warning_contact')}</Text>
    </TouchableOpacity>
  );
}
