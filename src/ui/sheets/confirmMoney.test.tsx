/*
 * Opens money questions over a page, presses their buttons and checks what is sent and what the
 * caller hears. `send` plays the request that moves the money, and `answers` records how the
 * promise ended: with its value, or with "failed" and the error. Mocks are reset before each test,
 * so a test sets up `send` itself where its answer matters.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { BehaviorSubject, Subject } from 'rxjs';
import { endUserRequests } from '@/core/account/signedInUser';
import { installTestDependency } from '@/lib/common/testing';
import * as backButton from '@/platform/backButton';
import { overlayIds } from '../overlays/testIds';
import { AppInTest, hidden, isShown, settle } from '../overlays/testing';
import { Text } from '../text/Text';
import { confirmMoney, type MoneyQuestion } from './confirmMoney';

const pressBack = () => act(() => void backButton.pressBack());

/**
 * Position 0 is the cancel button and 1 the one that sends. The async `act` lets the promises
 * behind a press run on before the test continues.
 */
const press = (position: number) =>
  act(async () => fireEvent.press(screen.getByTestId(overlayIds.action(position), hidden)));

const answers = jest.fn();
const send = jest.fn<Promise<boolean>, unknown[]>();
const question: MoneyQuestion = { title: 'Start this bot?', leaves: '1,000 USDT', action: 'Start bot', send };

async function open(ask: () => Promise<boolean>) {
  act(() => {
    // Not awaited: the promise ends when the question does, so waiting here would keep the test
    // from pressing anything.
    ask().then(answers, (failure) => answers('failed', failure));
  });
  settle();
}

/** A request that stays unanswered until the test answers it. */
function pending() {
  let answer = (_: boolean) => {};
  send.mockImplementationOnce(() => new Promise((resolve) => (answer = resolve)));
  return (isLast: boolean) => act(async () => answer(isLast));
}

beforeEach(() => {
  jest.useFakeTimers();
  jest.resetAllMocks();
  render(<AppInTest page={<Text>Page</Text>} />);
});

test('money is sent once, and nobody leaves while it is on its way', async () => {
  const answer = pending();
  await open(() => confirmMoney(question));
  await press(1);
  await press(1);
  pressBack();
  await press(0);
  fireEvent.press(screen.getByTestId(overlayIds.backdrop, hidden));
  settle();
  expect(send).toHaveBeenCalledTimes(1);
  expect(isShown(overlayIds.money)).toBe(true);
  expect(answers).not.toHaveBeenCalled();
  await answer(true);
  settle();
  expect(isShown(overlayIds.money)).toBe(false);
  // The layer also resolves with false once it is gone, but a promise keeps its first result, so
  // the caller gets true.
  expect(answers.mock.calls).toEqual([[true]]);
});

test('the question stays after a refusal, for another try or none', async () => {
  send.mockResolvedValue(false);
  await open(() => confirmMoney(question));
  await press(1);
  await press(1);
  settle();
  expect(send).toHaveBeenCalledTimes(2);
  pressBack();
  await act(async () => {});
  expect(answers.mock.calls).toEqual([[false]]);
  settle();
});

test('what is sent is what was shown when the button was pressed', async () => {
  const prices = new BehaviorSubject(100);
  const ask = (price: number): MoneyQuestion => ({
    ...question,
    facts: [{ name: 'get', title: 'You get', value: `${price} USDT` }],
    isReady: price !== 0,
    // Each price builds its own `send`, so the figure sent belongs to the question on screen: 0
    // disables the button, 101 is sent as 101.
    send: () => send(price),
  });
  await open(() => confirmMoney(ask, prices));
  act(() => prices.next(0));
  await press(1);
  expect(send).not.toHaveBeenCalled();
  act(() => prices.next(101));
  expect(screen.getByTestId(overlayIds.fact('get'))).toHaveTextContent('You get101 USDT');
  send.mockResolvedValue(true);
  await press(1);
  expect(send.mock.calls).toEqual([[101]]);
  settle();
});

test('the question stands still while its money, which has left the balance, is on its way', async () => {
  const balance = new BehaviorSubject(250);
  const ask = (available: number): MoneyQuestion => ({ ...question, warnings: [available < 200 && 'Too low'] });
  const answer = pending();
  await open(() => confirmMoney(ask, balance));
  await press(1);
  // Since the press the question holds on to 250. The 50 is below 200 and would bring the warning,
  // but it is let in only after the refusal.
  act(() => balance.next(50));
  expect(isShown(overlayIds.warnings)).toBe(false);
  await answer(false);
  expect(isShown(overlayIds.warnings)).toBe(true);
  pressBack();
  settle();
});

test('what has to be agreed to is ticked first', async () => {
  await open(() => confirmMoney({ ...question, agreement: 'I have checked the address' }));
  await press(1);
  expect(send).not.toHaveBeenCalled();
  fireEvent.press(screen.getByTestId(overlayIds.tick));
  send.mockRejectedValue('no');
  await press(1);
  // An error ends the question, unlike an answer of false, which leaves it open.
  expect(answers.mock.calls).toEqual([['failed', 'no']]);
  settle();
});

test('it goes with its user, also when the device was still finding out whether it has a connection', async () => {
  const isOffline = new Subject<boolean>();
  installTestDependency({ isOffline: () => isOffline });
  await open(() => confirmMoney(question));
  await press(1);
  // Signing out closes the question and also ends the wait for the connection with false, so the
  // answer that comes later starts no request.
  await act(async () => endUserRequests());
  settle();
  await act(async () => isOffline.next(false));
  expect(send).not.toHaveBeenCalled();
  expect(isShown(overlayIds.money)).toBe(false);
  expect(answers.mock.calls).toEqual([[false]]);
});
