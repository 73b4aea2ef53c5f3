import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { PButton } from '@/ui/buttons/PButton';
import { Text } from '@/ui/text/Text';
import { galleryIds } from './testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
    answers: { flex: 1, fontSize: 12, lineHeight: 17, color: theme.accentSub },
  });

interface Props {
  text?: string;
  /** Opens an alert or a sheet, and calls `report` with each of its answers. */
  onPress: (report: (answer: unknown) => void) => void;
}

/**
 * Button that opens a part of the UI kit, such as an alert. All answers that the part has given stand beside the
 * button.
 */
export function AnswerButton({ text = 'Open', onPress }: Props) {
  const styles = useStyle(createStyles);
  const [answers, setAnswers] = useState<string[]>([]);
  const report = (answer: unknown) => setAnswers((earlier) => [...earlier, String(answer)]);
  return (
    <View style={styles.row}>
      <PButton text={text} onPress={() => onPress(report)} />
      <Text testID={galleryIds.answers} style={styles.answers}>
        {answers.join(', ')}
      </Text>
    </View>
  );
}
