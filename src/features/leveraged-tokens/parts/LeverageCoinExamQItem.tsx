/*
 * Draws one question of the quiz in two modes, chosen by whether `onPress` is given. With it, the
 * answers are radio buttons, and a press hands the answer's place to the caller, which keeps the
 * choice and passes it back as `chosen`. Without it, the same answers become plain rows with
 * marks. The component holds no choice of its own, so the quiz and the page about wrong answers
 * can share it.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { Radio } from '@/ui/choices/Radio';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { LeverageCoinExam } from '../quiz';
import { leveragedIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    question: { padding: 16, gap: 12, borderRadius: 16, backgroundColor: theme.card },
    text: { fontSize: 15, lineHeight: 21, fontWeight: '700', color: theme.accent },
    answer: { minHeight: 36, flexDirection: 'row', alignItems: 'center', gap: 10 },
    answerText: { flexShrink: 1, fontSize: 14, lineHeight: 20, color: theme.accent },
    mark: { width: 21, alignItems: 'center' },
  });

interface Props {
  index: number;
  chosen: number | undefined;
  /** Called with the answer that the user chooses. Without it, the right answer and the chosen one are marked. */
  onPress?: (answer: number) => void;
}

export function LeverageCoinExamQItem({ index, chosen, onPress }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const question = LeverageCoinExam[index];
  // An index outside the list draws nothing. The hooks have run by then, so their order stays the
  // same at each render.
  if (!question) return null;
  const text = $st(question.text);
  // The right answer gets the check whether or not it was chosen; the cross goes only to a wrong
  // choice. With `right` 1 and `chosen` 2, row 0 stays bare, row 1 gets the check and row 2 the
  // cross.
  const checked = (answer: number) => {
    if (answer === question.right) return <Icon name="check" size={18} color={theme.increase} />;
    return answer === chosen && <Icon name="close" size={18} color={theme.errorText} />;
  };
  return (
    <View style={styles.question} role={onPress ? 'radiogroup' : undefined} aria-label={text}>
      <Text style={styles.text}>{`${index + 1}. ${text}`}</Text>
      {question.answers.map((key, answer) =>
        onPress ? (
          <Radio
            key={key}
            testID={leveragedIds.answer(index, answer)}
            text={$st(key)}
            style={styles.answer}
            checked={answer === chosen}
            onChange={() => onPress(answer)}
          />
        ) : (
          <View key={key} style={styles.answer}>
            <View style={styles.mark}>{checked(answer)}</View>
            <Text style={styles.answerText}>{$st(key)}</Text>
          </View>
        ),
      )}
    </View>
  );
}
