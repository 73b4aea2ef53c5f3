/*
 * Checks how an account session ends and what the page that runs it hears, with the tests playing
 * both the service and the user. Form starts the session and hands its callbacks to the tests,
 * which call them as the service would; Codes takes the place of the pages that ask, and exposes
 * the ways to answer. Each test begins with a running session that has asked nothing yet. Results
 * are read from the mocks, the labels and the page on top.
 */
import { act, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { Subject } from 'rxjs';
import { navigate, navigationRef } from '@/core/navigation/navigate';
import type { AccountSessionParams, VerifyDataRequest } from '@/lib/account/AccountSession';
import type { MaskedAccount } from '@/lib/account/steps';
import { MINUTE } from '@/lib/common/durations';
import { ErrorGenerate, TIME_OUT } from '@/lib/common/failure';
import { installTestDependency } from '@/lib/common/testing';
import { overlayIds } from '@/ui/overlays/testIds';
import { openStack } from '@/ui/testing';
import type { TwoStepVerifyParams } from '../routes';
import { useAccountSession } from './useAccountSession';
import { useStepAnswer } from './useStepAnswer';

type Session = AccountSessionParams<string>;
type Step = Parameters<typeof useStepAnswer>[0];

let session: Session;
/**
 * begin copies this into the session, so it must be set before the start. Undefined makes the hook
 * count the user's answer as sent.
 */
let isSent: boolean | undefined;
let answer: ReturnType<typeof useStepAnswer>['answer'];
let answerTyped: ReturnType<typeof useStepAnswer>['answerTyped'];
const told = { cancel: jest.fn(), onCancel: jest.fn(), onSuccess: jest.fn(), onError: jest.fn() };

function Form() {
  const { isRunning, run } = useAccountSession();
  const start = () =>
    run<string>({
      action: 'close_user',
      // Starts nothing by itself. A session that begins anew comes through here too, and replaces
      // the one that the tests call.
      begin: (params) => {
        session = params;
        return { cancel: told.cancel, isSent };
      },
      ...told,
    });
  return <Text onPress={start}>{isRunning ? 'running' : 'start'}</Text>;
}

function Codes({ route }: { route?: { params: Step } }) {
  ({ answer, answerTyped } = useStepAnswer(route?.params ?? {}));
  return null;
}

const onTop = () => navigationRef.getCurrentRoute()?.name;
const back = () => act(() => navigationRef.goBack());
const ask = (request: Partial<VerifyDataRequest> = {}) =>
  act(() =>
    session.requestVerifyData({ verifyTypes: [], codeIds: {}, paramData: {}, callback: () => {}, ...request } as never),
  );
const toastText = () => screen.queryByTestId(overlayIds.toast);

beforeEach(() => {
  isSent = undefined;
  for (const mock of Object.values(told)) mock.mockClear();
  const accounts = [{ account: 'ann@zorvik.test', account_type: 'email' } as const];
  openStack(
    { Security: Form, TwoStepVerify: Codes, MultiVerifyCodesPage: Codes, HyperLinkPage: Codes, FAQPage: () => null },
    { accountInfo: { accounts } },
  );
  act(() => navigate('Security'));
  act(() => screen.getByText('start').props.onPress());
});

test('whoever leaves the question ends the session', () => {
  ask();
  expect(onTop()).toBe('TwoStepVerify');
  back();
  // The question was still open, so leaving it cancels the session and then tells the page, once
  // each.
  expect([told.cancel.mock.calls.length, told.onCancel.mock.calls.length]).toEqual([1, 1]);
  expect(screen.getByText('start')).toBeTruthy();
});

test.each([
  ['TwoStepVerify', undefined],
  ['MultiVerifyCodesPage', 't'],
])('codes go to the addresses that the service names, and otherwise to those of the user (%s)', (page, txn_id) => {
  // The phone's entry is found by the beginning of its type, "phone". The empty email falls back
  // to the user's own address, since Form gives no account.
  const maskAccounts: MaskedAccount[] = [
    { account_type: 'phone_number', account_value: '+12****0187' },
    { account_type: 'email', account_value: '' },
  ];
  ask({ txn_id, paramData: { maskAccounts } });
  expect(onTop()).toBe(page);
  expect(navigationRef.getCurrentRoute()?.params).toMatchObject({ email: 'ann@zorvik.test', phone: '+12****0187' });
});

test.each([
  ['ann****@zorvik.test', 'ann****@zorvik.test'],
  [undefined, 'ann@zorvik.test'],
])('a link by email stays one, whether the service names the address (%s) or not', (target_mask, email) => {
  const items = [{ verify_type: 'hyperlink', target_type: 'email', target_mask }];
  ask({ txn_id: 't', verifyTypes: ['hyperlink'], paramData: { verify_items: [{ items }] } });
  expect(navigationRef.getCurrentRoute()?.params).toMatchObject({ verifyAccount: { email } });
});

test('whoever leaves while the device finds out whether it has a connection answers nothing', () => {
  const isOffline = new Subject<boolean>();
  installTestDependency({ isOffline: () => isOffline });
  const callback = jest.fn();
  ask({ callback });
  // The callback hasn't run yet, so the question still counts as open, and leaving cancels the
  // session. The check of the connection then ends too late to answer.
  act(() => answerTyped({ email_code: '123456' }));
  back();
  act(() => isOffline.next(false));
  expect([told.cancel.mock.calls.length, callback.mock.calls.length]).toEqual([1, 0]);
});

test('a captcha that the user closes ends the session without a word', () => {
  act(() => session.onError(ErrorGenerate.formatterError({ code: '-10' })));
  expect([told.onCancel.mock.calls.length, told.onError.mock.calls.length]).toEqual([1, 0]);
});

test('whoever closes the captcha before new codes is back at the beginning, not at the page that waits for them', () => {
  ask();
  const { beginAnew } = (navigationRef.getCurrentRoute() as { params: Required<TwoStepVerifyParams> }).params;
  expect(beginAnew()).toBe(false);
  // Nine minutes are past the limit of eight, after which beginAnew starts a new session. Right
  // after the question it answers false.
  const clock = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 9 * MINUTE);
  act(() => void beginAnew());
  clock.mockRestore();
  expect(onTop()).toBe('TwoStepVerify');
  // session is the new one by now. The restart cancelled the old one without calling onCancel,
  // hence a single call.
  act(() => session.onCancel());
  expect([onTop(), told.onCancel.mock.calls.length]).toEqual(['Security', 1]);
  expect(screen.getByText('start')).toBeTruthy();
});

test.each([
  ['sent without a question', true, false, true],
  ['confirmed, but not sent yet', false, true, false],
])('a lost answer about money that was %s', (_, wasSent, asks, isUnknown) => {
  // Ends the session from beforeEach, which was begun with isSent undefined, so that the next
  // start takes the value of the row.
  act(() => session.onError(ErrorGenerate.generateError(-1, '')));
  told.onError.mockClear();
  isSent = wasSent;
  act(() => screen.getByText('start').props.onPress());
  if (asks) {
    ask();
    act(() => answer({}));
  }
  act(() => session.onError(ErrorGenerate.generateError(TIME_OUT, '')));
  // In the second row the user has confirmed, but the session's own false outweighs that, so the
  // time-out leaves nothing unknown.
  expect(told.onError.mock.calls[0][1]).toEqual({ isAway: false, isUnknown });
});

describe('after "Back" while the answer is on its way', () => {
  beforeEach(() => {
    ask();
    // Answering closes the question, so the "Back" that follows leaves only its page, and the
    // session keeps running.
    act(() => answer({ email_code: '123456' }));
    back();
    expect(told.cancel).not.toHaveBeenCalled();
    expect(screen.getByText('running')).toBeTruthy();
  });

  it('the change is done, wherever the user is', async () => {
    back();
    act(() => navigate('FAQPage'));
    await act(async () => session.onSuccess('closed'));
    expect(told.onSuccess).toHaveBeenCalledWith('closed');
    expect([told.onCancel.mock.calls.length, onTop()]).toEqual([0, 'FAQPage']);
  });

  it('a lost answer leaves the outcome unknown', () => {
    back();
    act(() => session.onError(ErrorGenerate.generateError(TIME_OUT, '')));
    // isSent is undefined here, so the confirmed answer counts as sent. The second "Back" has left
    // Security, which makes isAway true.
    expect(told.onError.mock.calls[0][1]).toEqual({ isAway: true, isUnknown: true });
  });

  it('a wrong code is told and not asked for again', () => {
    const refusal = ErrorGenerate.generateError(-4209, 'wrong');
    // The page that asked is gone, so the refusal goes to onError instead of opening it again.
    // Security is on top, hence isAway is false.
    ask({ verify_failed: refusal });
    expect(told.onError).toHaveBeenCalledWith(refusal, { isAway: false, isUnknown: false });
    expect([told.cancel.mock.calls.length, onTop()]).toEqual([1, 'Security']);
  });

  it('another question finds nobody: nothing is changed, which is told', () => {
    // Without a refusal there is no error to pass on. The toast comes because the user had
    // confirmed the change.
    ask();
    expect(toastText()).toHaveTextContent(/Nothing has changed/);
    expect([told.cancel.mock.calls.length, onTop()]).toEqual([1, 'Security']);
  });
});
