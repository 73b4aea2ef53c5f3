/*
 * Picks the input that fits a question's type and reports changes upwards; it holds no answer of
 * its own. Whatever the type, an answer is a list of strings, which lets the parent store them all
 * alike. Files come in beside the answer, through their own prop and callback.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { FileUploadPicker, type UploadedFile } from '@/features/uploads';
import type { Question } from '@/lib/account/questionnaire';
import { ChoiceList } from '@/ui/choices/ChoiceList';
import { CustomInput } from '@/ui/inputs/CustomInput';
import { Notes } from '@/ui/text/Notes';
import { identityIds } from '../testIds';
import { chosen } from './answers';

const MOST_FILES = 5;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    list: { gap: 10 },
    label: { backgroundColor: theme.bg },
  });

interface Props {
  question: Question;
  answer: readonly string[];
  files: readonly UploadedFile[];
  onAnswer: (answer: string[]) => void;
  onFiles: (files: UploadedFile[]) => void;
}

/** Fields for the answer to a question: options, a text or files. */
export function AnswerArea({ question, answer, files, onAnswer, onFiles }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // A question may come without options; the empty default then gives an empty list instead of a
  // failing `map`.
  const { type, options = [] } = question;
  // A text is held as a list with one entry: typing 'abc' reports ['abc']. Before the first input
  // the list is empty, and the field shows ''.
  if (type === 'text') {
    return (
      <CustomInput
        label={$st('questionnaire_answer')}
        labelStyle={styles.label}
        value={answer[0] ?? ''}
        onTextChanged={(text) => onAnswer([text])}
        inputProps={{ testID: identityIds.answer, placeholder: $st('fillAnswerTips') }}
      />
    );
  }
  if (type === 'attachment') {
    return (
      <View style={styles.list}>
        <FileUploadPicker selectionLimit={MOST_FILES} initFileUrlList={files} getFileUrlList={onFiles} />
        <Notes lines={[$st('questionnaire_file_tips1'), $st('questionnaire_file_tips2')]} />
      </View>
    );
  }
  // Takes each remaining type, and only 'check' allows several options. A press doesn't report the
  // bare key: `chosen` works out the new list from the question, the current answer and the key.
  return (
    <ChoiceList
      isMany={type === 'check'}
      options={options.map(({ key, value }) => ({ key, text: value, testID: identityIds.option(key) }))}
      isChosen={(key) => answer.includes(key)}
      onPress={(key) => onAnswer(chosen(question, answer, key))}
    />
  );
}
