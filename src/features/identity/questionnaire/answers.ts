import type { Question } from '@/lib/account/questionnaire';

/** Answers by the question's key: chosen options, a typed text, or the names of files. */
export type Answers = ReadonlyMap<string, readonly string[]>;

/** The answer after the user has pressed an option. */
export function chosen({ type }: Question, given: readonly string[] = [], option: string): string[] {
  if (type !== 'check') return [option];
  return given.includes(option) ? given.filter((other) => other !== option) : [...given, option];
}

/** Whether there is an answer. A text of blanks is none, nor is a list whose last option was unticked. */
const isGiven = (answer: readonly string[] = []): boolean => answer.some((text) => text.trim() !== '');

export const isMissing = ({ question, required }: Question, answers: Answers): boolean =>
  Boolean(required) && !isGiven(answers.get(question.key));

/** Answers as the service takes them, in the order in which they were first given. */
export const toWire = (answers: Answers): { key: string; value: string }[] =>
  [...answers].filter(([, answer]) => isGiven(answer)).map(([key, answer]) => ({ key, value: JSON.stringify(answer) }));
