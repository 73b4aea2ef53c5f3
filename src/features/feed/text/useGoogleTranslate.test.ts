/*
 * Checks the translation hook against a fake call whose answer each test sends by hand, so that
 * the states before, during and after a request can be seen. The fake returns the subject that the
 * variable holds at the time of the call, so a test can swap it between two requests.
 */
import { act, renderHook } from '@testing-library/react-native';
import { Subject } from 'rxjs';
import { feedCalls } from '@/lib/trade/api/feedCalls';
import { useGoogleTranslate } from './useGoogleTranslate';

let answer: Subject<string>;
const asked = jest.spyOn(feedCalls, 'translate');

beforeEach(() => {
  answer = new Subject();
  asked.mockReset();
  asked.mockImplementation(() => answer);
});

const open = () => renderHook(useGoogleTranslate, { initialProps: 'Hallo' });

it('asks once, however often it is pressed', () => {
  const { result } = open();
  const { onPressTranslate } = result.current;
  // Both presses use the callback of the same render, which knows no translation yet, so only the
  // open request can stop the second one.
  act(() => {
    onPressTranslate();
    onPressTranslate();
  });
  expect(result.current).toMatchObject({ translating: true, translatedContent: '' });
  act(() => {
    answer.next('Hello');
    answer.complete();
  });
  act(() => result.current.onPressTranslate());
  expect(result.current).toMatchObject({ translating: false, translatedContent: 'Hello' });
  expect(asked).toHaveBeenCalledTimes(1);
});

it('can be asked again after a failure', () => {
  const { result } = open();
  act(() => result.current.onPressTranslate());
  act(() => answer.error(new Error('down')));
  expect(result.current.translating).toBe(false);
  // A subject that has failed sends nothing more, so the second try needs a new one.
  answer = new Subject();
  act(() => result.current.onPressTranslate());
  // An empty answer falls back to the original, as an empty translation would count as still being
  // translated.
  act(() => answer.next(''));
  expect(result.current.translatedContent).toBe('Hallo');
});

it('never shows the translation of another text', () => {
  const { result, rerender } = open();
  act(() => result.current.onPressTranslate());
  rerender('Danke');
  act(() => answer.next('Hello'));
  expect(result.current).toMatchObject({ translating: false, translatedContent: '' });
  act(() => result.current.onPressTranslate());
  expect(asked).toHaveBeenLastCalledWith('Danke', 'en');
});
