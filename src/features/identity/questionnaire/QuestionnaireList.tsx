/*
 * Walks the user through the questions, one step at a time, and submits the answers at the end.
 * The step, the answers and the attached files are state of this component, with answers and files
 * stored under the question's key, so going back finds them again. Moving on passes through one
 * function that checks uploads and missing answers first. Going back passes through another,
 * whether it starts from the button, the hardware key or the navigator.
 */
import { useNavigation, usePreventRemove } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { signedInUserId } from '@/core/account/signedInUser';
import { useStr } from '@/core/i18n/useTranslators';
import { isBack, useBackPress } from '@/core/navigation/hooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { forgetFiles, type UploadedFile } from '@/features/uploads';
import type { Question } from '@/lib/account/questionnaire';
import { PButton } from '@/ui/buttons/PButton';
import { toast } from '@/ui/overlays/toast';
import { Text } from '@/ui/text/Text';
import { identityIds } from '../testIds';
import { AnswerArea } from './AnswerArea';
import { type Answers, isMissing } from './answers';
import { QuestionText } from './QuestionText';
import { useSubmitAnswers } from './useSubmitAnswers';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    steps: { flexDirection: 'row', alignItems: 'baseline', marginTop: 8 },
    step: { fontSize: 32, lineHeight: 40, fontWeight: '700', color: theme.accent },
    count: { fontSize: 16, lineHeight: 22, color: theme.accentSub },
    question: { marginTop: 12, marginBottom: 20, fontSize: 16, lineHeight: 24, color: theme.colorTextAccent },
    more: { marginTop: 20, fontSize: 14, lineHeight: 20, fontWeight: '700', color: theme.colorTextAccent },
    buttons: { flexDirection: 'row', gap: 12, marginTop: 32 },
    button: { flex: 1, width: 'auto' },
  });

interface Props {
  /**
   * The type demands at least one question, so `questions[0]` below is a real question and not
   * undefined.
   */
  questions: readonly [Question, ...Question[]];
  onDone: () => void;
}

/** Asks the questions one after the other. */
export function QuestionnaireList({ questions, onDone }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const [step, setStep] = useState(0);
  const [answers, setAnswers] = useState<Answers>(new Map());
  // Kept apart from the answers, because a file also carries its loading and error state. The
  // answers get the addresses alone.
  const [files, setFiles] = useState<Record<string, UploadedFile[]>>({});
  // Once the answers are submitted, the files of all questions are forgotten together, before the
  // parent hears that it is done.
  const [isSubmitting, submit] = useSubmitAnswers(() => {
    forgetFiles(Object.values(files).flat());
    onDone();
  });
  const question = questions[step] ?? questions[0];
  const { key, value } = question.question;
  const isLast = step === questions.length - 1;
  // While a file is being uploaded, the user can't continue: the answer would lack the file.
  const attached = files[key] ?? [];
  const isSending = attached.some(({ isLoading }) => isLoading);
  const isBusy = isSubmitting || isSending;
  const navigation = useNavigation();
  // All ways back lead to the previous question. If the page closed instead, the user would have to answer all
  // questions again.
  const goBack = () => {
    // Has no lower bound of its own: its callers run it only when `step` is above 0. During a
    // submission it does nothing, so the question on screen stays put.
    if (!isSubmitting) setStep(step - 1);
  };
  // Removal is blocked from the second question on. Actions that aren't a step back, such as a
  // replacement of the page, are dispatched again, which lets them through.
  usePreventRemove(step > 0, ({ data: { action } }) => {
    // After a sign-out nobody sees the questions, so going back closes the page.
    if (isBack(action) && signedInUserId()) goBack();
    else navigation.dispatch(action);
  });
  useBackPress(() => {
    // The focus check leaves the press alone when another page lies on top. Returning true
    // consumes the press, even if `goBack` ignores it during a submission.
    const isMine = step > 0 && navigation.isFocused();
    if (isMine) goBack();
    return isMine;
  });

  // Copies the map, since React wouldn't see a change made to the held one. Starting from `held`
  // keeps answers set by an earlier update that hasn't rendered yet.
  const answer = (given: string[]) => setAnswers((held) => new Map(held).set(key, given));
  const goOn = () => {
    // The button's `disabled` covers just the submission; this check covers a running upload too.
    if (isBusy) return;
    // A failed file is checked before a missing answer. With two files of which one failed, the
    // answer still holds the other's address, so the failure has to be caught by itself.
    if (attached.some(({ errorMsg }) => errorMsg)) toast($st('questionnaire_file_missing'));
    else if (isMissing(question, answers)) toast($st('fillAnswerTips'));
    else if (isLast) submit(answers);
    else setStep(step + 1);
  };
  return (
    <View>
      <View testID={identityIds.step} style={styles.steps}>
        <Text style={styles.step}>{step + 1}</Text>
        <Text style={styles.count}>{`/${questions.length}`}</Text>
      </View>
      <QuestionText number={step + 1} value={value} style={styles.question} />
      <AnswerArea
        key={key}
        question={question}
        answer={answers.get(key) ?? []}
        files={attached}
        onAnswer={answer}
        onFiles={(list) => {
          // Updates both stores from the same list. Files without an address drop out of the
          // answer: two files, of which one is still uploading, give a single address.
          setFiles((held) => ({ ...held, [key]: list }));
          answer(list.flatMap(({ apiUrl }) => apiUrl || []));
        }}
      />
      {isLast && <Text style={styles.more}>{$st('questionnaire_more_questions')}</Text>}
      {/* Each question has its own buttons: the second tap of a double tap must not count for the next question. */}
      <View key={step} style={styles.buttons}>
        {step > 0 && <PButton text={$st('back')} style={styles.button} disabled={isSubmitting} onPress={goBack} />}
        <PButton
          type="primary"
          text={$st(isLast ? 'questionnaire_submit' : 'button_next')}
          testID={identityIds.next}
          style={styles.button}
          disabled={isSubmitting}
          loading={isBusy}
          onPress={goOn}
        />
      </View>
    </View>
  );
}
