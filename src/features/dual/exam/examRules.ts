import type { DualInvestExamQuestion } from './questions';

/** The chosen answer of each question, by the question's number. */
export type ExamAnswers = Readonly<Record<number, number>>;

/** A copy in random order, each order as likely as any other. */
export function shuffle<T>(list: readonly T[]): T[] {
  const mixed = [...list];
  for (let last = mixed.length - 1; last > 0; last--) {
    const other = Math.floor(Math.random() * (last + 1));
    [mixed[last], mixed[other]] = [mixed[other] as T, mixed[last] as T];
  }
  return mixed;
}

/**
 * Whether all answers are right, and the text that the service wants: the chosen answers in the order of `questions`,
 * not of the page.
 */
export function checkAnswer(
  chosen: ExamAnswers,
  questions: readonly Pick<DualInvestExamQuestion, 'qIndex' | 'trueAnswerIndex'>[],
): [isRight: boolean, answerText: string] {
  const isRight = questions.every(({ qIndex, trueAnswerIndex }) => chosen[qIndex] === trueAnswerIndex);
  return [isRight, questions.map(({ qIndex }) => chosen[qIndex] ?? '').join('')];
}
