/*
 * Checks both ways out of `answerOrText`: a thrown string is returned in second place, an Error is
 * rethrown.
 */
import { answerOrText } from './thrownText';

test('the text of a check is for the user; a fault of the program is thrown on', () => {
  const check = (thrown: unknown) => () => {
    throw thrown;
  };
  expect(answerOrText(check('Enter a price.'))).toEqual([undefined, 'Enter a price.']);
  expect(() => answerOrText(check(new TypeError('x is undefined')))).toThrow(TypeError);
});
