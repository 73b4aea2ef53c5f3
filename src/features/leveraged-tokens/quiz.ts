import type { MessageKey } from '@/locales/en';
import type { QuizAnswers } from './routes';

interface Question {
  text: MessageKey;
  answers: readonly MessageKey[];
  /** Place of the right answer, from 0. */
  right: number;
}

/** Questions that each user has to answer before they can buy leveraged tokens. */
export const LeverageCoinExam: readonly Question[] = [
  { text: 'lc_quiz_move', answers: ['lc_quiz_move_1', 'lc_quiz_move_2', 'lc_quiz_move_3'], right: 1 },
  { text: 'lc_quiz_range', answers: ['lc_quiz_range_1', 'lc_quiz_range_2', 'lc_quiz_range_3'], right: 2 },
  { text: 'lc_quiz_back', answers: ['lc_quiz_back_1', 'lc_quiz_back_2', 'lc_quiz_back_3'], right: 0 },
  { text: 'lc_quiz_short', answers: ['lc_quiz_short_1', 'lc_quiz_short_2', 'lc_quiz_short_3'], right: 2 },
  { text: 'lc_quiz_merge', answers: ['lc_quiz_merge_1', 'lc_quiz_merge_2', 'lc_quiz_merge_3'], right: 1 },
];

export const isAnswered = (answers: QuizAnswers): boolean =>
  LeverageCoinExam.every((_, question) => answers[question] !== undefined);

/** Places of the questions that were answered wrong. */
export const wrongAnswers = (answers: QuizAnswers): readonly number[] =>
  LeverageCoinExam.flatMap(({ right }, question) => (answers[question] === right ? [] : question));
