/*
 * Checks that a dialog or sheet gives its caller the right answer exactly once, however it is
 * closed. `kinds` is a table: for each dialog it holds how to open it and the answer expected for
 * each way to close it. `cases` turns the table into single tests, which open the dialog, close it
 * in one way, try to close it again and compare what `report` heard. A separate test covers
 * answers that nobody has subscribed to yet. Dialogs outlive a single step, so each case ends with
 * `closeAll`.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { PanGestureHandler, State } from 'react-native-gesture-handler';
import type { Observable } from 'rxjs';
import { pressBack } from '@/platform/backButton';
import { NormalAlert, showConfirm } from '../alerts/NormalAlert';
import { SecondEnterAlert } from '../alerts/SecondEnterAlert';
import { SingleAlert } from '../alerts/SingleAlert';
import { SingleInputAlert } from '../alerts/SingleInputAlert';
import { hideAlert } from '../alerts/showAlert';
import { ZorvikAlert, ZorvikAlertShow, ZorvikBasicAlert, ZorvikBasicAlertShow } from '../alerts/ZorvikAlert';
import { CommonAlertSheet } from '../sheets/CommonAlertSheet';
import { commonAlertShow, commonAlertShowObserve } from '../sheets/commonAlertShow';
import { SelectorSheet } from '../sheets/SelectorSheet';
import { ShowRootSheetCheckAlert, ShowRootSheetSingleAlert } from '../sheets/SingleAlertView';
import { StackBottomSheetType } from '../sheets/StackBottomSheet';
import { useSheetWithUI } from '../sheets/useSheetWithUI';
import { Text } from '../text/Text';
import { overlayIds } from './testIds';
import { AppInTest, appSheet, hidden, isShown, settle } from './testing';

type Report = (answer: unknown) => void;

/** Presses a button of the dialog with an event, as a finger does. The event must not become the answer. */
const pressAction = (position: number) =>
  fireEvent.press(screen.getByTestId(overlayIds.action(position)), { nativeEvent: {} });

/**
 * Ends a drag of 300 downwards without real touches by calling the gesture handler's own callback.
 * A sheet whose handler is disabled ignores fingers, so nothing is sent to it, and its expected
 * answer is `STAYS`.
 */
function dragAway() {
  const [handle] = screen.UNSAFE_getAllByType(PanGestureHandler);
  const nativeEvent = { oldState: State.ACTIVE, state: State.END, translationY: 300, velocityY: 500 };
  if (handle?.props.enabled) act(() => handle.props.onHandlerStateChange({ nativeEvent }));
}

const ways = {
  left: () => pressAction(0),
  right: () => pressAction(1),
  back: () => act(() => void pressBack()),
  beside: () => fireEvent.press(screen.getByTestId(overlayIds.backdrop, hidden)),
  drag: dragAway,
  // Draws the app again without its page, so that a sheet belonging to the page must close and
  // still answer.
  pageGone: () => screen.rerender(<AppInTest />),
};
/**
 * The last two ways are not in `ways` because they depend on the kind: `replaced` opens the same
 * dialog a second time, and `hidden` calls its `hide`.
 */
type Way = keyof typeof ways | 'replaced' | 'hidden';

interface Kind {
  open: (report: Report) => void;
  /**
   * Needed wherever `answers` has an entry for `hidden`; without it that case would close nothing.
   */
  hide?: () => void;
  /** Answer that the caller gets for each way to close the dialog, or a note that it stays open or closes silently. */
  answers: Partial<Record<Way, unknown>>;
}

/**
 * Symbols can't be mistaken for a real answer. Values such as `undefined`, `false` and an empty
 * string are answers here.
 */
const STAYS = Symbol('stays open');
const NOTHING = Symbol('closes without a word');
const texts = { title: 'Title', content: 'Content' };
const actions = (report: Report) => [
  { text: 'No', onPress: () => report('no') },
  { text: 'Yes', onPress: () => report('yes') },
];

const kinds: Record<string, Kind> = {
  NormalAlert: {
    open: (report) => NormalAlert({ ...texts, leftText: 'L', rightText: 'R' }).subscribe(report),
    hide: () => hideAlert('normal'),
    answers: { left: 'left', right: 'right', back: 'left', beside: STAYS, replaced: 'left', hidden: 'left' },
  },
  SecondEnterAlert: {
    // The right button does nothing while the box isn't ticked, so the dialog stays open. With
    // `ignoreCheck`, in the next entry, the same press answers `true`.
    open: (report) =>
      SecondEnterAlert({ ...texts, leftText: 'L', rightText: 'R', secondEnterText: 'Sure' }).subscribe(report),
    answers: { left: false, right: STAYS, back: false, replaced: false },
  },
  'SecondEnterAlert without its tick': {
    open: (report) =>
      SecondEnterAlert({
        ...texts,
        leftText: 'L',
        rightText: 'R',
        secondEnterText: 'Sure',
        ignoreCheck: true,
      }).subscribe(report),
    answers: { right: true },
  },
  SingleInputAlert: {
    // Cancelling answers with `undefined`, which still counts as one call. The right button gives
    // back the text, here the unchanged `dips`.
    open: (report) =>
      SingleInputAlert({ title: 'Note', defaultContent: 'dips', cancelName: 'L', okName: 'R' }).subscribe(report),
    answers: { left: undefined, right: 'dips', back: undefined, replaced: undefined },
  },
  ZorvikBasicAlertShow: {
    open: (report) => ZorvikBasicAlertShow(texts).subscribe(report),
    answers: { left: '', right: '1', back: '', replaced: '' },
  },
  'ZorvikBasicAlertShow with labels': {
    // With labels, a button answers with its own label, but the back button and a replacement
    // still give an empty string.
    open: (report) => ZorvikBasicAlertShow({ ...texts, buttons: ['Keep', 'Stop'] }).subscribe(report),
    answers: { left: 'Keep', right: 'Stop', back: '', replaced: '' },
  },
  ZorvikAlertShow: {
    open: (report) => ZorvikAlertShow(texts).subscribe(report),
    answers: { left: '', right: '1', back: '', beside: STAYS, replaced: '' },
  },
  'ZorvikBasicAlert.show': {
    open: (report) => ZorvikBasicAlert.show({ ...texts, onConfirm: () => report('yes'), onCancel: () => report('no') }),
    // Hiding is silent for dialogs with callbacks, while a stream such as that of `NormalAlert`
    // still gets its cancel answer.
    hide: () => hideAlert('basic'),
    answers: { left: 'no', right: 'yes', back: 'no', replaced: 'no', hidden: NOTHING },
  },
  'ZorvikAlert.show': {
    open: (report) => ZorvikAlert.show({ ...texts, dismissAble: true, onCancel: () => report('no') }),
    answers: { left: 'no', back: 'no', beside: 'no', replaced: 'no' },
  },
  showConfirm: {
    open: (report) =>
      showConfirm({
        ...texts,
        // The dialog leaves closing to the callback: without `close` it would stay open after the
        // answer.
        onOk: (close) => {
          report('yes');
          close();
        },
        onCancel: (close) => {
          report('no');
          close();
        },
      }),
    answers: { left: 'no', right: 'yes', back: STAYS, replaced: 'no' },
  },
  commonAlertShow: {
    open: (report) =>
      commonAlertShow({ ...texts, cancelAction: () => report('no'), confirmActon: () => report('yes') }),
    hide: () => hideAlert('sheet'),
    answers: { left: 'no', right: 'yes', back: 'no', beside: 'no', drag: 'no', replaced: 'no', hidden: NOTHING },
  },
  commonAlertShowObserve: {
    open: (report) => commonAlertShowObserve(texts).subscribe(report),
    hide: () => hideAlert('sheet'),
    answers: { left: '0', right: '1', back: '0', beside: '0', drag: '0', replaced: '0', hidden: '0' },
  },
  'a single button': {
    open: (report) => commonAlertShowObserve({ ...texts, singleButton: true }).subscribe(report),
    answers: { left: '0' },
  },
  'a single button with only a confirmation': {
    // Without a cancel action the only button confirms, and the back button closes the sheet
    // without telling anyone.
    open: (report) => commonAlertShow({ ...texts, singleButton: true, confirmActon: () => report('yes') }),
    answers: { left: 'yes', back: NOTHING },
  },
  CommonAlertSheet: {
    open: (report) => CommonAlertSheet({ appSheet: appSheet(), ...texts }).subscribe(report),
    hide: () => appSheet().dismissAll(),
    answers: { left: '0', right: '1', back: '0', beside: '0', drag: '0', replaced: '0', hidden: '0', pageGone: '0' },
  },
  useSheetWithUI: {
    open: (report) => {
      // The sheet comes from a hook, so it can be opened only through the `open` that the rendered
      // page has stored.
      const { open } = openerOf();
      open({
        getContent: () => null,
        onCancel: ({ onClose }) => {
          report('no');
          onClose();
        },
        onOk: ({ onClose }) => {
          report('yes');
          onClose();
        },
      });
    },
    hide: () => appSheet().dismissAll(),
    answers: { left: 'no', right: 'yes', back: 'no', beside: 'no', drag: 'no', hidden: NOTHING },
  },
  SelectorSheet: {
    open: (report) =>
      SelectorSheet({
        appSheet: appSheet(),
        title: 'In',
        items: [{ key: 'btc', name: 'BTC' }],
        defaultKey: 'btc',
      }).subscribe(report),
    answers: {
      left: undefined,
      right: 'btc',
      back: undefined,
      beside: undefined,
      drag: undefined,
      replaced: undefined,
      pageGone: undefined,
    },
  },
  'the app sheet': {
    open: (report) => appSheet().present(StackBottomSheetType.custom, null, [300], {}, () => report('closed')),
    answers: { back: 'closed', beside: 'closed', drag: 'closed', replaced: 'closed', pageGone: 'closed' },
  },
  'the app sheet that no hand closes': {
    // Turning off the pan gesture also stops the back button and taps beside the sheet. Only a new
    // sheet takes its place, and then the callback is still called.
    open: (report) =>
      appSheet().present(StackBottomSheetType.custom, null, [300], { dismissOnPanDown: false }, () => report('closed')),
    answers: { back: STAYS, beside: STAYS, drag: STAYS, replaced: 'closed' },
  },
  ShowRootSheetSingleAlert: {
    open: (report) => ShowRootSheetSingleAlert({ ...texts, actions: actions(report), snapPoints: [300] }),
    answers: { left: 'no', right: 'yes', back: 'no', beside: STAYS, drag: 'no' },
  },
  ShowRootSheetCheckAlert: {
    // The tick guards the right button only; the left one answers at once.
    open: (report) =>
      ShowRootSheetCheckAlert({ ...texts, checkTitle: 'Sure', actions: actions(report), snapPoints: [300] }),
    answers: { left: 'no', right: STAYS, back: 'no', beside: STAYS, drag: STAYS },
  },
  'a notice that blocks the app': {
    // There is no `checkTitle`, so the one button works without a tick and is the only way out
    // tried here that closes the notice.
    open: (report) =>
      ShowRootSheetCheckAlert({
        ...texts,
        actions: [{ text: 'Exit', onPress: () => report('exit') }],
        snapPoints: [300],
        dismissOnBack: false,
      }),
    answers: { left: 'exit', back: STAYS, drag: STAYS },
  },
};

/**
 * Makes one test for each entry of `answers`: `SecondEnterAlert` has four, so it gives four tests.
 * Entries whose answer is `undefined` count too, because `Object.entries` lists keys whatever
 * their value.
 */
const cases = Object.entries(kinds).flatMap(([name, kind]) =>
  Object.entries(kind.answers).map(([way, answer]) => ({ name, way: way as Way, answer, kind })),
);

/**
 * Set anew whenever `Page` is drawn, so that `open` functions outside React can reach the hook's
 * result.
 */
let opener: ReturnType<typeof useSheetWithUI> | undefined;

function openerOf() {
  if (!opener) throw new Error('The page has no sheet');
  return opener;
}

function Page() {
  opener = useSheetWithUI();
  return <Text>Page</Text>;
}

beforeEach(() => {
  jest.useFakeTimers();
  render(<AppInTest page={<Page />} />);
});

test.each([
  ['SingleAlert', () => SingleAlert({ ...texts, enterText: 'OK' }), true],
  ['NormalAlert', () => NormalAlert({ ...texts, leftText: 'L', rightText: 'R' }), 'left'],
  ['commonAlertShowObserve', () => commonAlertShowObserve(texts), '0'],
  ['CommonAlertSheet', () => CommonAlertSheet({ appSheet: appSheet(), ...texts }), '0'],
] as const)('%s shows although nobody wants its answer, and tells it later', (_, open, answer) => {
  const answers = jest.fn();
  let stream: Observable<unknown> | undefined;
  act(() => {
    stream = open();
  });
  settle();
  pressAction(0);
  // The button was pressed before anyone subscribed, so the stream must have kept the answer, and
  // must give it just once.
  stream?.subscribe(answers);
  expect(answers.mock.calls).toEqual([[answer]]);
  settle();
});

const isOpen = () => isShown(overlayIds.backdrop);

/** Closes all that a test has left open: its page's sheet, and dialogs by their first button. */
function closeAll() {
  // After `pageGone` there is no page whose sheet could be dismissed. `hidden` lets the query find
  // a page that is covered by a dialog.
  if (screen.queryByText('Page', hidden)) act(() => appSheet().dismissAll());
  settle();
  if (isOpen()) pressAction(0);
  settle();
  expect(isOpen()).toBe(false);
}

test.each(cases)('$name answers once: $way', ({ way, answer, kind }) => {
  const report = jest.fn();
  act(() => kind.open(report));
  settle();
  expect(isOpen()).toBe(true);
  expect(report).not.toHaveBeenCalled();

  // The second dialog gets a `report` that ignores its answer, so anything heard comes from the
  // first.
  if (way === 'replaced') act(() => kind.open(() => {}));
  else if (way === 'hidden') act(() => kind.hide?.());
  else ways[way]();
  const stays = answer === STAYS;
  // A dialog that is still closing must not answer again.
  if (!stays) act(() => void pressBack());
  settle();

  const heard = report.mock.calls.map(([value]) => value);
  // An answer of `undefined` gives `[undefined]`, which differs from the empty list of a dialog
  // that said nothing.
  expect(heard).toEqual(stays || answer === NOTHING ? [] : [answer]);
  closeAll();
  // A dialog that stayed open owes its answer until `closeAll` closes it: a tap beside
  // `NormalAlert` gives no call at first, then one for its left button. An answered dialog stays
  // at one call, a silent one at none.
  expect(report.mock.calls.length).toBe(stays || answer !== NOTHING ? 1 : 0);
});
