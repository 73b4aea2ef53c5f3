/*
 * Checks how a session turns the steps of the service into pages and answers, using `TestSession`
 * as the smallest concrete session. `ask` builds a session whose callbacks answer at once, feeds
 * it one step and returns the spies with the session. Because those default callbacks run
 * synchronously, the tests can assert right after the call without waiting. Tests that need
 * several steps call `sessionHandler` again on the returned session, which keeps its memory of
 * earlier answers.
 */
import { of, throwError } from 'rxjs';
import { ErrorGenerate } from '../common/failure';
import { AccountSession, type AccountSessionParams } from './AccountSession';
import type { QVAccount } from './QVAccount';
import type { Step, StepAnswer } from './steps';
import { VerifyCodeAction } from './verifyVocabulary';

/**
 * `params` is spread last, so a test can replace any of the empty callbacks. `qvAccount` is an
 * empty object: a test that reached the client through it would break.
 */
class TestSession extends AccountSession {
  constructor(params: Partial<AccountSessionParams>, isSignUp = false) {
    const unused = () => {};
    const callbacks = { onSuccess: unused, onError: unused, onCancel: unused, requestVerifyData: unused };
    super({ qvAccount: {} as QVAccount, lang: 'en', ...callbacks, ...params }, VerifyCodeAction.login);
    this.isSignUp = isSignUp;
  }
}

/** Answers each page with the names of its codes, and notes in which order pages were shown. */
function ask(
  step: Partial<Step>,
  { isSignUp = false, ...params }: Partial<AccountSessionParams> & { isSignUp?: boolean } = {},
) {
  // The returned array is the same one that the callbacks push to, so pages shown by later steps
  // appear in it too.
  const shown: string[] = [];
  const session = new TestSession(
    {
      requestCaptcha: () => {
        shown.push('captcha');
        return of('solved');
      },
      // Calls back before it returns, which the session takes as a password typed earlier, not as
      // a question to the user now.
      requestPassword: (callback) => callback('secret'),
      requestVerifyData: ({ verifyTypes, optional, callback }) => {
        // The separator records the kind of page: `sms_code or verify_otp` is a choice,
        // `email_code and verify_otp` asks for both.
        shown.push(verifyTypes.join(optional ? ' or ' : ' and '));
        callback({ email_code: '1', sms_code: '2', otp_code: '3' });
      },
      ...params,
    },
    isSignUp,
  );
  const next = jest.fn<void, [StepAnswer, object?]>();
  const fail = jest.fn();
  // `step` is spread over empty defaults, so a test names only the fields it needs. With an empty
  // `require`, no page is shown.
  session.sessionHandler({ require: [], data: {}, ...step }, next, fail);
  return { shown, next, fail, session };
}

it.each([
  [
    'challenges first, then one page for all codes',
    ['verify_captcha', 'email_code', 'otp_code'],
    false,
    ['captcha', 'email_code and verify_otp'],
  ],
  ['at sign-up the codes first', ['verify_captcha', 'email_code'], true, ['email_code', 'captcha']],
  ['alternatives as a choice', ['sms_code|verify_otp'], false, ['sms_code or verify_otp']],
])('asks for %s', (_, require, isSignUp, expected) => {
  // `otp_code` in a step shows up as `verify_otp` in the expected pages. The single call of `next`
  // matters as well: all answers of a step go out together.
  const { shown, next } = ask({ require }, { isSignUp });
  expect(shown).toEqual(expected);
  expect(next).toHaveBeenCalledTimes(1);
});

// The page returns `email_code: '1'`, but the step asked for `verify_code`, so the value must move
// to that key while the other codes keep theirs.
it('answers "a code" under the name that the step gave it', () => {
  const { next } = ask({ require: ['verify_code'] });
  expect(next.mock.calls[0]?.[0]).toEqual({ verify_code: '1', sms_code: '2', otp_code: '3' });
});

it('asks again for the codes that were refused, and not for those that the step had sent before them', () => {
  const first = { sms_code_id: 'first' };
  const answers = [
    { ...first, voice_code_id: 'call', voice_code: '1' },
    { sms_code_id: 'second', voice_code_id: 'call', sms_code: '2' },
  ];
  const asked: unknown[] = [];
  const { session } = ask(
    {},
    {
      requestVerifyData: ({ codeIds, callback }) => {
        // Copies the ids, so the record shows them as they were when the page opened even if the
        // session changes the object later.
        asked.push({ ...codeIds });
        callback(answers[asked.length - 1] ?? {});
      },
    },
  );
  const verify_failed = ErrorGenerate.generateError(-4209, 'wrong');
  // Traced round by round: the first page gets the step's id `first`. The refused voice code
  // leaves its id `call` for the second page, and the refused text code leaves only `second` for
  // the third. The last step has no failure and brings fresh data, so `next` replaces everything
  // remembered.
  for (const step of [{}, { verify_failed }, { verify_failed }, { data: { sms_code_id: 'next' } }]) {
    session.sessionHandler({ require: ['sms_code', 'password_secret'], data: first, ...step }, jest.fn(), jest.fn());
  }
  expect(asked).toEqual([
    first,
    { ...first, voice_code_id: 'call' },
    { sms_code_id: 'second' },
    { sms_code_id: 'next' },
  ]);
});

// The password arrives synchronously and counts as unattended; a page for codes counts as the
// user's own answer.
it('tells an answer that nobody gave from one of the user', () => {
  expect(ask({ require: ['verify_password'] }).next).toHaveBeenCalledWith({ password: 'secret' }, { unattended: true });
  expect(ask({ require: ['email_code'] }).next).toHaveBeenCalledWith(expect.anything(), { unattended: false });
});

it('takes a closed challenge for a cancellation, and every other failure for one', () => {
  // Builds a captcha callback that fails with the given code. The type of the code decides: the
  // text `'-10'` means closed by the user, the number -10 is an ordinary failure and reaches
  // `fail` unchanged.
  const [onCancel, failWith] = [jest.fn(), (code: unknown) => ({ requestCaptcha: () => throwError(() => ({ code })) })];
  const closed = ask({ require: ['verify_captcha'] }, { ...failWith('-10'), onCancel });
  expect(closed.fail).toHaveBeenCalledWith(expect.objectContaining({ code: -10, message: 'Canceled by user' }));
  expect(onCancel).toHaveBeenCalledTimes(1);
  expect(ask({ require: ['verify_captcha'] }, { ...failWith(-10), onCancel }).fail).toHaveBeenCalledWith({ code: -10 });
  expect(ask({ require: ['hyperlink'] }).fail).toHaveBeenCalledWith(
    expect.objectContaining({ message: 'verify type not support' }),
  );
  // Still one call in total, so neither the numeric code nor the unsupported type was reported as
  // a cancellation.
  expect(onCancel).toHaveBeenCalledTimes(1);
});

it('asks nothing more once it is cancelled', () => {
  const { session, shown } = ask({ require: ['email_code'] });
  session.cancel();
  // `shown` must keep only the page from before `cancel`, which proves that the second step opened
  // none.
  session.sessionHandler({ require: ['sms_code'], data: {} }, jest.fn(), jest.fn());
  expect(shown).toEqual(['email_code']);
});
