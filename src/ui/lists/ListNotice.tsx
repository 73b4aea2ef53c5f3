import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { Illustration } from '../icons/Illustration';
import type { IllustrationName } from '../icons/illustrations';
import { Text } from '../text/Text';

export const PICTURE_SIZE = 122;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    box: { alignItems: 'center', justifyContent: 'center' },
    text: { paddingHorizontal: 30, fontSize: 14, lineHeight: 20, textAlign: 'center', color: theme.accentSub },
  });

const said = { role: 'alert', accessibilityLiveRegion: 'polite' } as const;

interface Props {
  text: string;
  picture?: IllustrationName;
  size?: number;
  /** Space between picture and text. */
  gap?: number;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  /** Whether the text answers what the user is typing. Screen readers then say it as soon as it appears. */
  isAnswer?: boolean;
  testID?: string;
}

/** A picture above a sentence, for a list or a chart that has nothing to show. */
export function ListNotice({ text, picture = 'listEmpty', size = PICTURE_SIZE, gap = 12, isAnswer, ...props }: Props) {
  const styles = useStyle(createStyles);
  return (
    <View style={[styles.box, { gap }, props.style]} testID={props.testID}>
      <Illustration name={picture} size={size} />
      <Text {...(isAnswer && said)} style={[styles.text, props.textStyle]}>
        {text}
      </Text>
    </View>
  );
}
