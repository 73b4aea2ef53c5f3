/*
 * Checks how answers are judged and turned into text, and that shuffling keeps every question.
 */
import { checkAnswer, shuffle } from './examRules';
import { EXAM } from './questions';

/**
 * Numbers that don't ascend tell the two orders apart: sorted by number, the right answers would
 * read '021', while the order of this set gives '102'.
 */
const QUESTIONS = [
  { qIndex: 7, trueAnswerIndex: 1 },
  { qIndex: 3, trueAnswerIndex: 0 },
  { qIndex: 5, trueAnswerIndex: 2 },
];

it.each([
  ['all right', { 7: 1, 3: 0, 5: 2 }, true, '102'],
  ['one wrong', { 7: 1, 3: 2, 5: 2 }, false, '122'],
  ['one missing', { 7: 1, 5: 2 }, false, '12'],
])('%s: the answers are told in the order of the set', (_, chosen, isRight, text) => {
  expect(checkAnswer(chosen, QUESTIONS)).toEqual([isRight, text]);
});

it('mixes a copy, and no question gets lost', () => {
  const shown = shuffle(EXAM);
  expect(shown).not.toBe(EXAM);
  expect(new Set(shown)).toEqual(new Set(EXAM));
  expect(shuffle([])).toEqual([]);
});
