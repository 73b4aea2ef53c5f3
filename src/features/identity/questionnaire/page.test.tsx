/*
 * Runs the questionnaire page as a user would, with only the service, the file picker and the
 * file's size replaced. The tests cover moving between questions, which answers are sent, files
 * that fail or hang, and what the user is told when sending fails. `load`, `send` and `status` are
 * spies shared by all tests. Before each test they get a list of three questions and the status
 * 'required', which a test may override.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { of, throwError } from 'rxjs';
import { navigate } from '@/core/navigation/navigate';
import { uploadIds } from '@/features/uploads/testIds';
import { IdentityService } from '@/lib/account/IdentityService';
import type { Question } from '@/lib/account/questionnaire';
import { pickFile } from '@/platform/pickFile';
import { sizeOf } from '@/platform/storedFile';
import { headerIds } from '@/ui/headers/testIds';
import { listIds } from '@/ui/lists/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { openPage, openStack } from '@/ui/testing';
import AmlQuestionnairePage from '../screens/AmlQuestionnairePage';
import { identityIds } from '../testIds';

jest.mock('@/platform/pickFile');
// `sizeOf` is where the tests make an upload fail or hang.
jest.mock('@/platform/storedFile');

const option = (key: string) => ({ key, value: key.toUpperCase() });
/**
 * One question of each kind that matters here: required with several options, required with a
 * text, and an optional text at the end. As the last is optional, pressing "next" there sends the
 * answers even if it was left empty.
 */
const QUESTIONS: Question[] = [
  {
    type: 'check',
    question: { key: 'use', value: 'What is it <b>for</b>?' },
    options: [option('a'), option('b')],
    required: true,
  },
  { type: 'text', question: { key: 'job', value: 'What do you do?' }, required: true },
  { type: 'text', question: { key: 'more', value: 'Anything else?' } },
];
/**
 * A refusal: the service has answered, so the outcome is known.
 */
const FAILED = { code: -5, message: 'The wallet sleeps', path: '' };
/**
 * A request that timed out, so nobody can tell whether it took effect.
 */
const LOST = { code: 'ECONNABORTED', message: 'timeout', path: '' };

/**
 * The asynchronous `act` lets the promises and state changes that follow a press settle before the
 * test looks at the screen.
 */
const press = (id: string) => act(async () => fireEvent.press(screen.getByTestId(id)));
const type = (text: string) => act(async () => fireEvent.changeText(screen.getByTestId(identityIds.answer), text));
/**
 * The total is fixed, so every list that a test loads needs three questions.
 */
const stepIs = (step: number) => expect(screen.getByTestId(identityIds.step)).toHaveTextContent(`${step}/3`);

const load = jest.spyOn(IdentityService, 'getQuestions');
const send = jest.spyOn(IdentityService, 'answerQuestions');
const status = jest.spyOn(IdentityService, 'getQuestionnaireStatus');

beforeEach(() => {
  // Forgets the recorded calls but keeps return values that an earlier test has set, which is why
  // the defaults are set again below.
  jest.clearAllMocks();
  load.mockReturnValue(of(QUESTIONS));
  status.mockReturnValue(of('required'));
});

/**
 * Stops at the third question, which is optional, so that the caller's next press sends the
 * answers.
 */
async function answerAll() {
  openPage(AmlQuestionnairePage, {}, { accountInfo: { userId: 'u1' } });
  await press(identityIds.option('a'));
  await press(identityIds.next);
  await type('Baker');
  await press(identityIds.next);
}

it('loads again by a press after a failure', async () => {
  // Holds for the first request only. The retry gets the questions from `beforeEach`.
  load.mockReturnValueOnce(throwError(() => FAILED));
  openPage(AmlQuestionnairePage);
  await press(listIds.retry);
  stepIs(1);
});

it('goes on only from a question that has an answer, and sends those that were given', async () => {
  openPage(AmlQuestionnairePage, {}, { accountInfo: { userId: 'u1' } });
  await press(identityIds.option('b'));
  // The second press unticks the option and leaves an empty list, which doesn't count as an
  // answer, so the page stays at step 1.
  await press(identityIds.option('b'));
  await press(identityIds.next);
  stepIs(1);
  // The order of the presses matters: b before a gives '["b","a"]' below.
  await press(identityIds.option('b'));
  await press(identityIds.option('a'));
  await press(identityIds.next);
  // A blank text is no answer to a required question.
  await type(' ');
  await press(identityIds.next);
  stepIs(2);
  await type('Baker');
  await press(identityIds.next);
  await type('x');
  // Leaves [''] as the answer. That is allowed here since the question is optional, and `toWire`
  // drops it, so 'more' is missing from what is sent.
  await type('');
  // The status is still 'required' after this refusal, so the page can't take the answers as
  // received and stays at step 3.
  send.mockReturnValueOnce(throwError(() => FAILED));
  await press(identityIds.next);
  expect(screen.getByText(/couldn't send/)).toBeTruthy();
  stepIs(3);
  send.mockReturnValueOnce(of({}));
  await press(identityIds.next);
  expect(screen.getByText('We have your answers')).toBeTruthy();
  const sent = [
    { key: 'use', value: '["b","a"]' },
    { key: 'job', value: '["Baker"]' },
  ];
  // The second try sends the same answers again: the failure has lost none of them.
  expect(send.mock.calls).toEqual([
    ['u1', sent],
    ['u1', sent],
  ]);
});

it('goes on only once a file that failed has been taken off, and leads back to the question before', async () => {
  const files: Question = { type: 'attachment', question: { key: 'files', value: 'Show it' } };
  // Drops the first question and adds the file, which keeps the total at three. The file is
  // optional, so only its failed upload can hold the user up.
  load.mockReturnValue(of([...QUESTIONS.slice(1), files]));
  jest.mocked(pickFile).mockResolvedValue({ uri: 'file:///pay.pdf', name: 'pay.pdf', type: 'application/pdf' });
  // Makes the upload fail as soon as the file's size is read.
  jest.mocked(sizeOf).mockRejectedValue(LOST);
  openStack({ QuestionnairePage: AmlQuestionnairePage }, { accountInfo: { userId: 'u1' } });
  await act(async () => navigate('QuestionnairePage'));
  await type('Baker');
  await press(identityIds.next);
  await press(identityIds.next);
  await press(uploadIds.upload);
  await act(async () => fireEvent.press(screen.getByText('Document')));
  await press(identityIds.next);
  expect(screen.getByText(/hasn't arrived/)).toBeTruthy();
  expect(send).not.toHaveBeenCalled();

  // Each press on the header's back button leads one question back, from 3 to 1, rather than off
  // the page.
  await press(headerIds.back);
  await press(headerIds.back);
  stepIs(1);
  expect(screen.getByTestId(identityIds.answer).props.value).toBe('Baker');
  // Returning to the file's question must still show the failed file, which can then be removed.
  await press(identityIds.next);
  await press(identityIds.next);
  await act(async () => fireEvent.press(screen.getByLabelText('Remove the file')));
  send.mockReturnValueOnce(of({}));
  await press(identityIds.next);
  // The skipped text and the emptied list of files are both left out.
  expect(send).toHaveBeenCalledWith('u1', [{ key: 'job', value: '["Baker"]' }]);
});

it('keeps nobody waiting for a file: whoever goes back finds it not sent, and can take it off', async () => {
  const files: Question = { type: 'attachment', question: { key: 'files', value: 'Show it' } };
  load.mockReturnValue(of([...QUESTIONS.slice(1), files]));
  jest.mocked(pickFile).mockResolvedValue({ uri: 'file:///pay.pdf', name: 'pay.pdf', type: 'application/pdf' });
  // Never settles, so the upload stays under way for the whole test.
  jest.mocked(sizeOf).mockReturnValue(new Promise(() => {}));
  openPage(AmlQuestionnairePage, {}, { accountInfo: { userId: 'u1' } });
  await type('Baker');
  await press(identityIds.next);
  await press(identityIds.next);
  await press(uploadIds.upload);
  await act(async () => fireEvent.press(screen.getByText('Document')));
  expect(screen.getByText('Sending…')).toBeTruthy();
  await act(async () => fireEvent.press(screen.getByText('Back')));
  stepIs(2);

  // Leaving the question gave up the upload, so the file now counts as failed instead of still
  // being sent.
  await press(identityIds.next);
  expect(screen.getByText(/couldn't send the file/)).toBeTruthy();
  await act(async () => fireEvent.press(screen.getByLabelText('Remove the file')));
  send.mockReturnValueOnce(of({}));
  await press(identityIds.next);
  expect(send).toHaveBeenCalledWith('u1', [{ key: 'job', value: '["Baker"]' }]);
});

it('shows what a field is for only once its name has made room', async () => {
  openPage(AmlQuestionnairePage, {}, { accountInfo: { userId: 'u1' } });
  await press(identityIds.option('a'));
  await press(identityIds.next);
  const hint = 'Answer this question';
  expect(screen.queryByPlaceholderText(hint)).toBeNull();
  // Until the field has the focus, its name takes the place where the hint would be.
  await act(async () => fireEvent(screen.getByTestId(identityIds.answer), 'focus'));
  expect(screen.getByPlaceholderText(hint)).toBeTruthy();
});

it('takes a double tap for one: the last question could go unanswered else', async () => {
  openPage(AmlQuestionnairePage, {}, { accountInfo: { userId: 'u1' } });
  await press(identityIds.option('a'));
  await press(identityIds.next);
  await type('Baker');
  // Both taps hit the same point, as a real double tap does.
  const tap = () =>
    act(async () => fireEvent.press(screen.getByTestId(identityIds.next), { nativeEvent: { pageX: 200, pageY: 600 } }));
  await tap();
  // The first tap leads from step 2 to step 3. If the second counted too, it would send the
  // answers before the user had seen the optional question.
  await tap();
  stepIs(3);
  expect(send).not.toHaveBeenCalled();
});

// Each row gives the failure of sending, then the status that the service reports afterwards, and
// what the user is told. 'reviewing' outweighs either failure. With `undefined` the status request
// fails as well, and after a lost answer the outcome stays open.
it.each([
  ['lost', LOST, 'reviewing', 'We have your answers'],
  ['lost', LOST, 'required', /couldn't send/],
  ['lost', LOST, undefined, /can't tell yet/],
  // An earlier try had arrived, so this one is refused.
  ['refused', FAILED, 'reviewing', 'We have your answers'],
] as const)('asks after a %s answer whether the questionnaire has arrived', async (_, failure, known, told) => {
  await answerAll();
  send.mockReturnValueOnce(throwError(() => failure));
  status.mockReturnValue(known ? of(known) : throwError(() => LOST));
  await press(identityIds.next);
  expect(screen.getByText(told)).toBeTruthy();
  // The page asks for the status but doesn't send the answers again by itself.
  expect(send).toHaveBeenCalledTimes(1);
  // Closes the dialog before the next test.
  if (screen.queryByTestId(overlayIds.dialog)) await press(overlayIds.action(0));
});
