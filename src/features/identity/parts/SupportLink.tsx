/*
 * Renders a text link that opens the support page, after giving its host the chance to close
 * itself.
 */
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Text } from '@/ui/text/Text';
import { identityIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({ text: { fontSize: 13, lineHeight: 18, fontWeight: '500', color: theme.zorvik } });

interface Props {
  /** Closes the sheet that it stands in. */
  onLeave?: () => void;
  /**
   * Goes to the touchable around the text, so it can place the link but doesn't change the font or
   * colour.
   */
  style?: StyleProp<ViewStyle>;
}

/** For whoever a check keeps waiting, or has refused. */
export function SupportLink({ onLeave, style }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <TouchableOpacity
      testID={identityIds.support}
      accessibilityRole="link"
      hitSlop={12}
      style={style}
      onPress={() => {
        // Comes before the navigation, so a sheet is told to close before the next page opens.
        // Hosts that have nothing to close leave the callback out.
        onLeave?.();
        navigate(MainRouterName.SupportPage);
      }}
    >
      <Text style={styles.text}>{$st('dw_warning_contact')}</Text>
    </TouchableOpacity>
  );
}
