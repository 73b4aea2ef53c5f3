/*
 * Checks how `prepareBankLink` turns the callbacks of the vendor's kit into one result: linked,
 * left or failed. A mock takes the kit's place and runs the steps in `mockKit`, which each test
 * sets before it calls `run`.
 */
import type { LinkTokenConfiguration } from 'react-native-plaid-link-sdk';
import { prepareBankLink } from './bankLink';

/**
 * Steps that a test adds to the vendor's kit: `load` runs while the kit gets its screens ready, `open` once they are
 * open.
 */
let mockKit: {
  load?: (session: LinkTokenConfiguration) => Promise<void> | undefined;
  open?: (session: LinkTokenConfiguration) => void;
};

// Jest lifts this call above the imports and lets its factory use outer variables only if their
// names start with `mock`. The steps are read when a session is made, so each test gets its own.
jest.mock('react-native-plaid-link-sdk', () => ({
  createPlaidLinkSession: async (session: LinkTokenConfiguration) => {
    await mockKit.load?.(session);
    return { open: async () => mockKit.open?.(session) };
  },
}));

/**
 * Prepares the screens and opens them at once.
 */
const run = async () => (await prepareBankLink({ token: 't', testUrl: '' }))();
const metadata = { linkSessionId: 's' };
/**
 * An empty `displayMessage` makes the result fall back to `errorMessage`.
 */
const broken = (displayMessage: string) =>
  ({ error: { displayMessage, errorMessage: 'invalid token' }, metadata }) as unknown as Parameters<
    LinkTokenConfiguration['onExit']
  >[0];

it('hands on the first account that was linked', async () => {
  const [checking, savings] = [{ id: 'a1', name: 'Checking', mask: '6789' }, { id: 'a2' }];
  const institution = { id: 'i1', name: 'My Bank' };
  mockKit = {
    open: ({ onSuccess }) =>
      onSuccess({
        publicToken: 'p',
        metadata: { ...metadata, institution, accounts: [checking, savings] },
      } as unknown as Parameters<typeof onSuccess>[0]),
  };
  expect(await run()).toEqual({ end: 'linked', link: { publicToken: 'p', institution, account: checking } });
});

it.each([
  [
    'people leave them',
    { open: ({ onExit }) => onExit({ metadata } as Parameters<typeof onExit>[0]) },
    { end: 'left' },
  ],
  ['they break off', { open: ({ onExit }) => onExit(broken('')) }, { end: 'failed', message: 'invalid token' }],
  [
    'they never get ready',
    {
      load: ({ onExit }) => {
        onExit(broken('Try again'));
        // The kit never gets ready here, so only the call of `onExit` can end the wait.
        return new Promise(() => {});
      },
    },
    { end: 'failed', message: 'Try again' },
  ],
] as const satisfies [string, typeof mockKit, object][])(
  "tells how the vendor's screens end when %s",
  async (_, kit, end) => {
    mockKit = kit;
    expect(await run()).toEqual(end);
  },
);

it('gives up on screens that nobody ever sees', async () => {
  // Has to come before `run`, so that the time limit starts on the fake clock.
  jest.useFakeTimers();
  mockKit = { load: () => new Promise(() => {}) };
  const end = run();
  // The async variant also lets promises settle between timers. The limit must lie within these 60
  // seconds, or the last wait would hang.
  await jest.advanceTimersByTimeAsync(60_000);
  expect(await end).toEqual({ end: 'failed' });
  jest.useRealTimers();
});
