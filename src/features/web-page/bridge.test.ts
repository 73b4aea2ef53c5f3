/*
 * Checks the bridge between web pages and the app from both ends. Most tests pass a message
 * through `say` to the real `handleMessage`, with mocked actions and a mocked `reply`, and then
 * look at which of them were called. The last one runs the real `BRIDGE_SCRIPT` against a made-up
 * window and document. The mocks are shared by all tests, so their calls must be cleared before
 * each test, and also between steps that count anew.
 */
import { AccountManager } from '@/core/account/AccountManager';
import { readStoredAccount } from '@/core/account/storedAccount';
import { BRIDGE_SCRIPT, type BridgeActions, handleMessage } from './bridge';

// Ownership is decided by this prefix alone, so `OWN` passes and `OTHER` fails whatever the app's
// real list of hosts holds.
jest.mock('@/core/host/ownPages', () => ({ isOwnPage: (url: string) => url.startsWith('https://own.test') }));
jest.mock('@/core/account/storedAccount', () => ({ readStoredAccount: jest.fn() }));

const OWN = 'https://own.test/a';
const OTHER = 'https://other.test/a';

const reply = jest.fn();
/**
 * `verifyFace` completes at once, so its answer reaches `reply` before `say` returns and can be
 * checked without waiting.
 */
const actions = {
  setTitle: jest.fn(),
  close: jest.fn(),
  share: jest.fn(),
  navigate: jest.fn(),
  verifyFace: jest.fn((_data: unknown, onComplete: () => void) => onComplete()),
  onEvent: jest.fn(),
} satisfies BridgeActions;

/**
 * A string goes through as it is, which lets a case send broken JSON. `page` follows `from` unless
 * it is given, which stands for a page that isn't inside a frame.
 */
const say = (content: unknown, from = OWN, page = from) =>
  handleMessage({ text: typeof content === 'string' ? content : JSON.stringify(content), from, page, reply }, actions);

/** Names of the actions that were called. */
const taken = () =>
  Object.entries(actions)
    .filter(([, action]) => action.mock.calls.length > 0)
    .map(([name]) => name);

const token = {
  access: { use: 'access', token: 'a', expireAt: 1 },
  refresh: { use: 'refresh', token: 'r', expireAt: 2 },
};
/**
 * The session cookie is put beside the tokens each time, so an exact comparison of the answer
 * fails if it ever slips through.
 */
const signedIn = (secrets: object) =>
  jest
    .spyOn(AccountManager.shared, 'loadTokens')
    .mockResolvedValue({ all: { ...secrets, sidCookie: 'sid=1' } } as never);

beforeEach(() => {
  jest.clearAllMocks();
  jest.mocked(readStoredAccount).mockResolvedValue({ userId: 'u1', favoriteSymbols: [{ base: 'BTC', quote: 'USD' }] });
});

// The last two columns list the actions for our own page and for any other. They follow the order
// of keys in `actions`, not the order of calls, since `taken` walks that object.
it.each<[string, unknown, string[], string[]]>([
  ['its title', { type: '$docInfo', data: { title: 'Help' } }, ['setTitle'], ['setTitle']],
  ['another title', { eventName: 'wvSetTitle', data: { title: 'Help' } }, ['setTitle', 'onEvent'], ['setTitle']],
  ['to be closed', { eventName: 'closeWebView' }, ['close', 'onEvent'], ['close']],
  ['a screen', { eventName: 'wvNavigate', data: { page: 'Deposit' } }, ['navigate', 'onEvent'], []],
  ['a picture', { eventName: 'share' }, ['share', 'onEvent'], []],
  ['the face', { eventName: 'wvResetMfaKyc', data: { sumsubToken: 'x' } }, ['verifyFace', 'onEvent'], []],
  ['something of its own', { eventName: 'wvMigrateApply' }, ['onEvent'], []],
  ['nothing that is readable', '{"eventName"', [], []],
])('a page that tells or asks for %s is heard when it may', (_, content, ofOwn, ofOther) => {
  say(content, OTHER);
  expect(taken()).toEqual(ofOther);
  // Clearing drops the counted calls but keeps the implementations, so `verifyFace` still
  // completes in the next step.
  jest.clearAllMocks();
  // Here, one of our pages is in a frame of somebody else's page.
  say(content, OWN, OTHER);
  expect(taken()).toEqual(ofOther);
  jest.clearAllMocks();
  say(content);
  expect(taken()).toEqual(ofOwn);
});

it('answers that the face was seen, and shares nothing as an empty record', () => {
  say({ eventName: 'wvResetMfaKyc' });
  expect(reply).toHaveBeenCalledWith('{"eventName":"wvResetMfaKyc","data":"complete"}');
  say({ eventName: 'share' });
  expect(actions.share).toHaveBeenCalledWith({});
});

it('tells our own pages alone who is signed in, without the session cookie', async () => {
  signedIn(token);
  say({ eventName: 'LoginStatusAsync' }, OTHER);
  say({ eventName: 'LoginStatusAsync' });
  // The answer comes after several promises. They all settle before `setImmediate` fires, which
  // also makes the later check for no answer meaningful.
  await new Promise(setImmediate);
  // Two pages asked and one answer came, so the other page got none. `favoriteSymbols` is missing
  // as well, because the handler takes it out of the account.
  expect(reply.mock.calls.map(([text]) => JSON.parse(text))).toEqual([{ token, account: { userId: 'u1' } }]);

  reply.mockClear();
  signedIn({ access: null, refresh: null });
  say({ eventName: 'LoginStatusAsync' });
  await new Promise(setImmediate);
  expect(reply).not.toHaveBeenCalled();
});

it('tells the title of each page and its changes, and forwards what the page posts', () => {
  const told: string[] = [];
  const post = jest.fn();
  let change = () => {};
  const page = { title: 'Help', querySelector: () => ({}) };
  const window = { ReactNativeWebView: { postMessage: (text: string) => told.push(text) }, postMessage: post };
  class Observer {
    constructor(onChange: () => void) {
      change = onChange;
    }
    observe() {}
  }
  // The parameter names take the place of the globals that the script uses, so it runs here
  // without a browser.
  new Function('window', 'document', 'MutationObserver', BRIDGE_SCRIPT)(window, page, Observer);
  page.title = 'More help';
  change();
  window.postMessage('{"eventName":"share"}');
  // A message that isn't a string doesn't go to the app. Having a second argument, it reaches the
  // page's own `postMessage`, while the string above, sent alone, goes to the app only.
  window.postMessage({ own: true }, '*');
  const title = (text: string) => JSON.stringify({ type: '$docInfo', data: { title: text } });
  expect(told).toEqual([title('Help'), title('More help'), '{"eventName":"share"}']);
  expect(post.mock.calls).toEqual([[{ own: true }, '*']]);
});
