/*
 * Shows the exam questions in random order, gathers one answer for each, and judges them on the
 * device before anything is sent. A wrong answer swaps the questions for the failure view. If all
 * are right, the answer text goes to applyForPermission, and the reply decides the next step: an
 * empty one keeps the page open for another try, an undecided status leaves with a toast, and
 * anything else leads to the success page.
 */
import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { replaceBy } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { DualCoinMgrPermission } from '@/lib/earn/wireDualPre';
import { LabelButton } from '@/ui/buttons/LabelButton';
import { ChoiceList } from '@/ui/choices/ChoiceList';
import { NavigationHeader, useGoBack } from '@/ui/headers/NavigationHeader';
import { Icon } from '@/ui/icons/Icon';
import { FormPage } from '@/ui/layout/FormPage';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';
import { CenterTitleText } from '@/ui/text/CenterTitleText';
import { Text } from '@/ui/text/Text';
import { DCFMTradingFormatterInvestError } from '../invest/investErrors';
import { applyForPermission } from '../plans/permission';
import { dualPlanIds } from '../testIds';
import { checkAnswer, type ExamAnswers, shuffle } from './examRules';
import { type DualInvestExamQuestion, EXAM } from './questions';
import { StudyLink } from './StudyLink';

/** Answers to an application that don't let the user invest yet. */
const UNDECIDED: readonly DualCoinMgrPermission[] = [DualCoinMgrPermission.REVIEWING, DualCoinMgrPermission.REJECTED];

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    tip: { padding: 16, gap: 12, borderRadius: 14, backgroundColor: theme.c_F8F9FB_1B1C1F },
    text: { fontSize: 13, lineHeight: 19, color: theme.accentSub },
    question: { marginTop: 28, gap: 14 },
    title: { fontSize: 15, lineHeight: 22, fontWeight: '700', color: theme.accent },
    submit: { marginTop: 32 },
    failed: { paddingTop: 48, gap: 16, alignItems: 'center' },
    center: { fontSize: 14, lineHeight: 21, textAlign: 'center', color: theme.accentSub },
    buttons: { width: '100%', marginTop: 16, gap: 12 },
  });

interface QuestionProps {
  item: DualInvestExamQuestion;
  index: number;
  /**
   * Undefined until the question is answered, so no option is marked.
   */
  userSelectIndex: number | undefined;
  onPress: (aIndex: number) => void;
}

/**
 * Draws one question as a single choice. ChoiceList works with string keys, so aIndex 2 goes in as
 * '2' and comes back to the page as the number 2. The heading shows the place on the page: a
 * question with qIndex 3 that comes first is headed 1, while its test ids keep the 3.
 */
function DualInvestExamItem({ item, index, userSelectIndex, onPress }: QuestionProps) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <View style={styles.question}>
      <Text style={styles.title}>{`${index + 1}. ${$st(item.qString)}`}</Text>
      <ChoiceList
        options={item.answers.map(({ aIndex, aString }) => ({
          key: String(aIndex),
          text: $st(aString),
          testID: dualPlanIds.answer(item.qIndex, aIndex),
        }))}
        isChosen={(key) => key === String(userSelectIndex)}
        onPress={(key) => onPress(Number(key))}
      />
    </View>
  );
}

/** Says that the exam was failed, but not which answers were wrong: the user has to read again. */
function DualInvestExamFailView({ onRetry, onLeave }: { onRetry: () => void; onLeave: () => void }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <View testID={dualPlanIds.failed} style={styles.failed}>
      <Icon name="failureSolid" size={72} />
      <CenterTitleText isReadFirst text={$st('dual_exam_failed')} />
      <Text style={styles.center}>{$st('dual_invest_exam_error_view_tips')}</Text>
      <StudyLink isCentred />
      <View style={styles.buttons}>
        <LabelButton
          block
          type="primary"
          testID={dualPlanIds.retry}
          text={$st('dual_invest_exam_error_re_answer')}
          onPress={onRetry}
        />
        <LabelButton block text={$st('button_not_now')} onPress={onLeave} />
      </View>
    </View>
  );
}

/** Exam that lets the user invest in plans. It asks what can become of their money. */
export default function ExamPage() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const navigation = useNavigation();
  const goBack = useGoBack();
  // The initialiser runs once per mount, so the order holds while the user answers and after a
  // retry. Shuffling on every render would move the questions at each press.
  const [shown] = useState(() => shuffle(EXAM));
  // Keyed by qIndex, not by place on the page. Choosing again overwrites the same key.
  const [chosen, setChosen] = useState<ExamAnswers>({});
  // A retry clears this flag alone, so the earlier answers are still marked when the questions
  // return.
  const [hasFailed, setFailed] = useState(false);
  // Counts keys, not values, so an answer of 0 counts too. With five questions, the fifth key
  // enables the submit button.
  const isComplete = Object.keys(chosen).length === EXAM.length;
  const submit = () => {
    // Judged against EXAM rather than the shuffled list, because the text must follow the fixed
    // order: the right answers give '12021' however the page was mixed.
    const [isRight, answers] = checkAnswer(chosen, EXAM);
    if (!isRight) return setFailed(true);
    ProgressHud.during(applyForPermission(answers)).subscribe({
      next(permission) {
        if (!permission) {
          // The page and its answers stay, so the user can submit again.
          toast($st('service_failed'));
        } else if (permission.status && UNDECIDED.includes(permission.status)) {
          toast($st('dual_exam_reviewing'));
          goBack();
        } else {
          // Also reached when the reply has no status. Replacing takes the exam off the stack, so
          // going back from the success page doesn't return to it.
          navigation.dispatch(replaceBy(MainRouterName.DualInvestExamSuccess));
        }
      },
      error: (failure) => toast(DCFMTradingFormatterInvestError(failure, $st)),
    });
  };
  return (
    <FormPage header={<NavigationHeader title={$st('dual_exam_title')} />}>
      {hasFailed ? (
        <DualInvestExamFailView onRetry={() => setFailed(false)} onLeave={goBack} />
      ) : (
        <>
          <View style={styles.tip}>
            <Text style={styles.text}>{$st('dual_invest_exam_top_navigation_to_manual_tips')}</Text>
            <LabelButton
              small
              text={$st('dual_invest_exam_top_navigation_to_manual_press_text')}
              onPress={goBack}
              style={{ alignSelf: 'flex-start' }}
            />
          </View>
          {shown.map((item, index) => (
            <DualInvestExamItem
              key={item.qIndex}
              item={item}
              index={index}
              userSelectIndex={chosen[item.qIndex]}
              onPress={(aIndex) => setChosen((before) => ({ ...before, [item.qIndex]: aIndex }))}
            />
          ))}
          <LabelButton
            block
            type="primary"
            testID={dualPlanIds.submit}
            text={$st('dual_exam_submit')}
            disabled={!isComplete}
            onPress={submit}
            style={styles.submit}
          />
        </>
      )}
    </FormPage>
  );
}
