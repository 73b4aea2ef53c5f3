import { act, fireEvent, screen } from '@testing-library/react-native';
import { isClosedByUser } from '@/lib/account/StepSession';
import type { PuzzleProps } from '@/platform/puzzlePage';
import { openPage } from '@/ui/testing';
import { verificationIds } from '../testIds';
import { askPuzzle } from './askPuzzle';

jest.mock('@/core/settings', () => ({
  ...jest.requireActual('@/core/settings'),
  PUZZLE_SCRIPT_URL: 'https://puzzles.test/gt.js',
}));
/**
 * Holds the props of the puzzle rendered last. Jest lifts mock factories above the imports and
 * lets them use outside variables whose names start with "mock".
 */
let mockPuzzle: PuzzleProps;
jest.mock('@/platform/puzzle', () => ({
  Puzzle: (props: PuzzleProps) => {
    mockPuzzle = props;
    return null;
  },
}));

/**
 * Opens a puzzle and turns a rejection into a plain result, so that the test can await and compare
 * failures like answers.
 */
const ask = () => {
  let answer: Promise<unknown> = Promise.resolve();
  act(() => {
    answer = askPuzzle({ gt: 'id', lang: 'en', theme: 'light' }).catch((failure) => failure);
  });
  return answer;
};

it('stands over the app until it is solved, has failed or is closed', async () => {
  openPage(() => null);
  const solved = ask();
  act(() => mockPuzzle.onSolved('answer'));
  expect(await solved).toBe('answer');
  // The close button has gone, so the layer was removed along with the answer.
  expect(screen.queryByTestId(verificationIds.closePuzzle)).toBeNull();

  const failed = ask();
  act(() => mockPuzzle.onFailed('no'));
  expect(await failed).toEqual(new Error('no'));

  const closed = ask();
  fireEvent.press(screen.getByTestId(verificationIds.closePuzzle));
  expect(isClosedByUser(await closed)).toBe(true);
});
