import type { Question } from '@/lib/account/questionnaire';

/** By the question's key: chosen options, what was typed, or the names of files. */
export type Answers = ReadonlyMap<string, readonly string[]>;

/** The answer after a press on an option. */
export function chosen({ type }: Question, given: readonly string[] = [], option: string): string[] {
  if (type !== 'check') return [option];
  return given.includes(option) ? given.filter((other) => other !== option) : [...given, option];
}

/** A text of blanks is no answer, nor is a list whose last tick was taken away. */
const isGiven = (answer: readonly string[] = []): boolean => answer.some((text) => text.trim() !== '');

export const isMissing = ({ question, required }: Question, answers: Answers): boolean =>
  Boolean(required) && !isGiven(answers.get(question.key));

/** As the service takes them: in the order in which they were first given. */
export const toWire = (answers: Answers): { key: string; value: string }[] =>
  [...answers].filter(([, answer]) => isGiven(answer)).map(([key, answer]) => ({ key, value: JSON.stringify(answer) }));
