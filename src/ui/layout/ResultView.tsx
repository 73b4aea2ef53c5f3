import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { PButton } from '../buttons/PButton';
import { Icon } from '../icons/Icon';
import { CenterTitleText } from '../text/CenterTitleText';
import { Text } from '../text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    box: { paddingTop: 56 },
    picture: { alignItems: 'center' },
    title: { marginTop: 20 },
    text: { marginTop: 10, fontSize: 14, lineHeight: 21, textAlign: 'center', color: theme.accentSub },
    button: { marginTop: 36 },
  });

interface Props {
  /** Picture instead of the tick. */
  picture?: ReactNode;
  title: string;
  /** Sentences about what comes next. */
  lines: readonly string[];
  button: { text: string; testID: string; onPress: () => void };
}

/** Notice that something has worked, at the end of a form or on a page of its own. */
export function ResultView({ picture = <Icon name="checkSolid" size={72} />, title, lines, button }: Props) {
  const styles = useStyle(createStyles);
  return (
    <View style={styles.box}>
      <View style={styles.picture}>{picture}</View>
      <CenterTitleText isReadFirst text={title} style={styles.title} />
      {lines.map((line) => (
        <Text key={line} style={styles.text}>
          {line}
        </Text>
      ))}
      <PButton block type="primary" {...button} style={styles.button} />
    </View>
  );
}
