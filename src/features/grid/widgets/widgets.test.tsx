/*
 * Checks the dialogs and the captioned input through what a user would see and press. The dialogs
 * are drawn inside `AppInTest`, because their content appears in a layer and not where the
 * component stands. Timers are faked, so each opening or closing is followed by `settle` before
 * the result is read.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { createThemeData } from '@/core/theme/createThemeData';
import { ThemeName } from '@/core/theme/ZorvikTheme';
import { inputIds } from '@/ui/inputs/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { AppInTest, isShown, settle } from '@/ui/overlays/testing';
import { CaptionNumberInput } from './CaptionNumberInput';
import { LeverageDialog } from './LeverageDialog';
import { StepSliderInputDialog, type StepSliderInputHandle } from './StepSliderInputDialog';

beforeEach(() => jest.useFakeTimers());
afterEach(settle);

describe('StepSliderInputDialog', () => {
  const field = () => screen.getByTestId(inputIds.number);
  const type = (text: string) => fireEvent.changeText(field(), text);
  const press = (testID: string) => fireEvent.press(screen.getByTestId(testID));

  // Shows the dialog through its ref, as an owner would, and returns the mock that receives the
  // answer.
  function open(
    start: number,
    range: { minValue: number; maxValue: number; step?: number } = { minValue: 1, maxValue: 125 },
  ) {
    const dialog = createRef<StepSliderInputHandle>();
    const onOk = jest.fn();
    render(
      <AppInTest page={<StepSliderInputDialog ref={dialog} title="Leverage" okText="OK" {...range} onOk={onOk} />} />,
    );
    act(() => dialog.current?.show(start));
    settle();
    return onOk;
  }

  // From 124 the first plus reaches 125 and the second is held there. The minus then gives 124,
  // which shows that no surplus step was stored.
  it('keeps steps in the range', () => {
    open(124);
    press(inputIds.plus);
    expect(field().props.value).toBe('125');
    press(inputIds.plus);
    expect(field().props.value).toBe('125');
    press(inputIds.minus);
    expect(field().props.value).toBe('124');
  });

  // Text and answer may differ: "0" stays in the field but answers the least value 1, and an empty
  // field answers the start value 20. "500" is cut in the field itself.
  it.each([
    { typed: '2', shown: '2', picked: 2 },
    { typed: '500', shown: '125', picked: 125 },
    { typed: '0', shown: '0', picked: 1 },
    { typed: '', shown: '', picked: 20 },
  ])('shows "$shown" for "$typed" and answers $picked', ({ typed, shown, picked }) => {
    const onOk = open(20);
    fireEvent(field(), 'focus');
    type(typed);
    expect(field().props.value).toBe(shown);
    press(overlayIds.action(0));
    settle();
    // Comparing the whole list of calls also proves that the answer came only once.
    expect(onOk.mock.calls).toEqual([[picked]]);
    expect(isShown(overlayIds.dialog)).toBe(false);
  });

  // The field isn't left in the cases above; here the blur replaces "3" by the 10 that was held
  // since typing.
  it('lets a number below the least be typed on the way to a larger one, and shows what it holds when left', () => {
    open(20, { minValue: 10, maxValue: 125 });
    fireEvent(field(), 'focus');
    type('3');
    expect(field().props.value).toBe('3');
    fireEvent(field(), 'blur');
    expect(field().props.value).toBe('10');
  });

  // The range of 9 takes three steps of 4, the last being only 1 long: 5, 9, 10. The fourth
  // increment must stay at 10.
  it('reaches the most by the slider when the last step is shorter', () => {
    open(1, { minValue: 1, maxValue: 10, step: 4 });
    const action = { nativeEvent: { actionName: 'increment' } };
    const shown = [1, 2, 3, 4].map(() => {
      act(() => screen.getByTestId(inputIds.slider).props.onAccessibilityAction(action));
      return field().props.value;
    });
    expect(shown).toEqual(['5', '9', '10', '10']);
  });
});

describe('LeverageDialog', () => {
  const onItemPress = jest.fn();
  // Plays the owner: a new `leverage` or `visible` reaches the dialog only by drawing again.
  const draw = (leverage: number, visible = true) => (
    <AppInTest
      page={
        <LeverageDialog
          title="Leverage"
          cancelText="Cancel"
          leverageRates={[1, 2, 5]}
          onCancel={jest.fn()}
          {...{ visible, leverage, onItemPress }}
        />
      }
    />
  );
  const checked = () => screen.queryAllByRole('radio', { checked: true });

  // The rates are 1, 2 and 5, so a leverage of 3 ticks nothing. The press reports 5 and the dialog
  // stays until `visible` turns false.
  it('ticks the current rate, none when it is not among them, and stays until its owner closes it', () => {
    const { rerender } = render(draw(3));
    settle();
    expect(screen.getAllByRole('radio')).toHaveLength(3);
    expect(checked()).toHaveLength(0);
    fireEvent.press(screen.getByText('5x'));
    expect(onItemPress).toHaveBeenCalledWith(5);
    rerender(draw(5));
    settle();
    expect(checked()).toHaveLength(1);
    rerender(draw(5, false));
    settle();
    expect(isShown(overlayIds.dialog)).toBe(false);
  });
});

// An empty value shows the inactive caption in the weaker colour; a number swaps both caption and
// colour.
it('CaptionNumberInput says in grey what holds while there is no number', () => {
  const theme = createThemeData(ThemeName.light, false);
  const draw = (value: string) => (
    <CaptionNumberInput value={value} activeBottomTitle="Earns" inactiveBottomTitle="Enter one" onChanged={jest.fn()} />
  );
  const { rerender } = render(draw(''));
  expect(screen.getByText('Enter one')).toHaveStyle({ color: theme.accentSub });
  rerender(draw('5'));
  expect(screen.getByText('Earns')).toHaveStyle({ color: theme.accent });
  expect(screen.queryByText('Enter one')).toBeNull();
});
