import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';

const SMALL = 50;

const createStyles = (theme: Theme) => {
  const raised = { boxShadow: '0 4px 10px #00000033', backgroundColor: theme.colorAccent2 };
  return StyleSheet.create({
    wide: {
      height: '100%',
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      gap: 3,
      paddingHorizontal: 14,
      borderRadius: 20,
      ...raised,
    },
    small: {
      width: SMALL,
      height: SMALL,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: SMALL / 2,
      ...raised,
    },
    text: { fontSize: 12, lineHeight: 15, color: '#FFFFFF' },
  });
};

interface Props {
  onPress?: () => void;
  onLongPress?: () => void;
  base?: string;
  quote?: string;
  /** "default" is the wide button, any other value the small one. */
  size?: string;
  /** Text in place of the usual one, which names the pair. */
  title?: string;
  /** Style of the place around the button. The wide button is as high as this place. */
  style?: StyleProp<ViewStyle>;
}

/** Button that floats over a page and suggests a new bot for a pair. */
export function BotTradeButton({ size = 'default', title, base, quote, style, onPress, onLongPress }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const isWide = size === 'default';
  const text = title ?? `${$st('create_new_bot')} (${base}/${quote})`;
  return (
    <View style={style}>
      <TouchableOpacity
        accessibilityRole="button"
        accessibilityLabel={isWide ? undefined : $st('create_new_bot')}
        style={isWide ? styles.wide : styles.small}
        onPress={onPress}
        onLongPress={onLongPress}
      >
        <Icon name="plus" size={isWide ? 12 : 16} color="#FFFFFF" />
        {isWide && <Text style={styles.text}>{text}</Text>}
      </TouchableOpacity>
    </View>
  );
}
