/*
 * Holds the fixed set of exam questions, with their texts given as message keys. The exam page
 * shuffles a copy for display, while judging and the text for the service follow the order of this
 * array.
 */
import type { MessageKey } from '@/locales/en';

export interface DualInvestExamQuestion {
  /**
   * Key of the chosen answer and part of the test ids, so it must be unique within the set.
   */
  qIndex: number;
  qString: MessageKey;
  /**
   * The chosen aIndex is joined into the service's text without a separator, so a number of two
   * digits would blur where one answer ends.
   */
  answers: readonly { aIndex: number; aString: MessageKey }[];
  /**
   * Compared with aIndex, not with the place in the answers array.
   */
  trueAnswerIndex: number;
}

/** Questions of the exam. The service checks the answers too: numbers and order belong to this version of its exam. */
export const EXAM: readonly DualInvestExamQuestion[] = [
  {
    qIndex: 0,
    qString: 'dual_exam_above',
    answers: [
      { aIndex: 0, aString: 'dual_exam_above_0' },
      { aIndex: 1, aString: 'dual_exam_above_1' },
      { aIndex: 2, aString: 'dual_exam_above_2' },
    ],
    trueAnswerIndex: 1,
  },
  {
    qIndex: 1,
    qString: 'dual_exam_below',
    answers: [
      { aIndex: 0, aString: 'dual_exam_below_0' },
      { aIndex: 1, aString: 'dual_exam_below_1' },
      { aIndex: 2, aString: 'dual_exam_below_2' },
    ],
    trueAnswerIndex: 2,
  },
  {
    qIndex: 2,
    qString: 'dual_exam_end',
    answers: [
      { aIndex: 0, aString: 'dual_exam_end_0' },
      { aIndex: 1, aString: 'dual_exam_end_1' },
      { aIndex: 2, aString: 'dual_exam_end_2' },
    ],
    trueAnswerIndex: 0,
  },
  {
    qIndex: 3,
    qString: 'dual_exam_risk',
    answers: [
      { aIndex: 0, aString: 'dual_exam_risk_0' },
      { aIndex: 1, aString: 'dual_exam_risk_1' },
      { aIndex: 2, aString: 'dual_exam_risk_2' },
    ],
    trueAnswerIndex: 2,
  },
  {
    qIndex: 4,
    qString: 'dual_exam_rate',
    answers: [
      { aIndex: 0, aString: 'dual_exam_rate_0' },
      { aIndex: 1, aString: 'dual_exam_rate_1' },
      { aIndex: 2, aString: 'dual_exam_rate_2' },
    ],
    trueAnswerIndex: 1,
  },
];
