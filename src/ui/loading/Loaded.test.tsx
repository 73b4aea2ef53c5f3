/*
 * Checks which view `Loaded` picks from the data, the failure and the `empty` or `refused` texts.
 * The first two tests feed it streams through `useAnswer`; the others pass the state by hand, to
 * hold combinations such as data together with a failure.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { NEVER, type Observable, of, throwError } from 'rxjs';
import { ErrorGenerate, NO_ANSWER } from '@/lib/common/failure';
import { useAnswer } from '@/lib/common/streamHooks';
import { listIds } from '../lists/testIds';
import { Loaded } from './Loaded';

function Names({ ask }: { ask: () => Observable<readonly string[]> }) {
  return (
    <Loaded of={useAnswer('names', ask)} empty="nobody">
      {(names) => <Text>{names.join()}</Text>}
    </Loaded>
  );
}

test('a failed load says so, and what comes when it is tried again is shown', () => {
  const answers = [throwError(() => new Error('down')), of(['Ann', 'Ben'])];
  // Answers are used up in order, one for each ask; a further ask would get a stream that stays
  // silent.
  const ask = () => answers.shift() ?? NEVER;
  render(<Names ask={ask} />);
  fireEvent.press(screen.getByTestId(listIds.retry));
  expect(screen.getByText('Ann,Ben')).toBeTruthy();
  expect(screen.queryByTestId(listIds.retry)).toBeNull();
});

test('an empty answer is neither a failure nor a load without end', () => {
  render(<Names ask={() => of([])} />);
  expect(screen.getByTestId(listIds.empty)).toBeTruthy();
  expect(screen.getByText('nobody')).toBeTruthy();
});

test('a list that was empty says so no longer once it may be old', () => {
  const failure = ErrorGenerate.generateError(NO_ANSWER, 'no');
  const reload = jest.fn();
  const list = (data: string[]) => (
    <Loaded of={{ data, failure, reload }} empty="nobody">
      {(names) => <Text>{names.join()}</Text>}
    </Loaded>
  );
  const { rerender } = render(list([]));
  // With a failure beside it, an empty list gives way to the notice that it may be old, and a
  // press there reloads. A list with rows is drawn despite the failure.
  expect(screen.queryByText('nobody')).toBeNull();
  fireEvent.press(screen.getByTestId(listIds.retry));
  expect(reload).toHaveBeenCalledTimes(1);
  rerender(list(['Ann']));
  expect(screen.getByText('Ann')).toBeTruthy();
});

test('what a service refuses to tell has another reason than what did not arrive', () => {
  const shown = (code: string | number) => {
    const failure = ErrorGenerate.generateError(code, 'no');
    render(
      <Loaded of={{ failure, reload: () => {} }} refused="gone">
        {() => null}
      </Loaded>,
    );
    return screen.queryByText('gone') !== null;
  };
  // Only 40400 counts as a refusal here. For 503 and `NO_ANSWER` the outcome is unknown, so the
  // general text for trying again stands in place of 'gone'.
  expect([40400, 503, NO_ANSWER].map(shown)).toEqual([true, false, false]);
});
