/*
 * Tests the face check and the document listeners without the vendor's screens. The mocked kit
 * keeps the handlers that `checkFace` registers and passes them to `mockRun` at launch, so each
 * case decides which events arrive and how the check ends. The document listeners are called
 * directly, on fake timers.
 */
import type { VendorEvents } from '@sumsub/react-native-mobilesdk-module';
import { checkFace, watchDocuments } from './identityCheck';

/**
 * Set by each test: reports events as the vendor's kit does while its screens are open, and answers the result that the
 * kit gives when they close.
 */
let mockRun: (events: VendorEvents) => { status: string; actionResult?: { answer?: string } };
const mockDismiss = jest.fn();

// Jest lifts this call above the declarations, and its factory may use outer variables only if
// their names start with `mock`.
jest.mock('@sumsub/react-native-mobilesdk-module', () => {
  let events: VendorEvents;
  const kit = {
    withHandlers: (handlers: VendorEvents) => {
      events = handlers;
      return kit;
    },
    withDebug: () => kit,
    withLocale: () => kit,
    build: () => ({ launch: async () => mockRun(events), dismiss: mockDismiss }),
  };
  return { __esModule: true, default: { reset: () => {}, init: () => kit } };
});

const step = (idDocSetType: string, isCancelled = false) => ({
  eventType: 'StepCompleted',
  payload: { idDocSetType, isCancelled },
});

// The last column counts dismissals: of two finished face steps only the first closes the screens,
// as `isDone` is set by then.
it.each([
  ['a picture of the face', [step('SELFIE'), step('SELFIE')], { status: 'Initial' }, true, 1],
  ['one that was given up', [step('SELFIE', true)], { status: 'Initial' }, false, 0],
  ['a document', [step('IDENTITY')], { status: 'Initial' }, false, 0],
  ['an answer at the end', [], { status: 'Initial', actionResult: { answer: 'GREEN' } }, true, 0],
  ['nothing but the wait for reviewers', [], { status: 'Pending' }, true, 0],
])('after %s the check of the face tells whether it was done', async (_, told, end, isDone, closed) => {
  mockDismiss.mockClear();
  mockRun = ({ onEvent }) => {
    told.forEach(onEvent);
    return end;
  };
  const request = { token: 't', renewToken: async () => 't', locale: 'en', debug: false };
  expect(await checkFace(request)).toBe(isDone);
  expect(mockDismiss).toHaveBeenCalledTimes(closed);
});

it('hears once that the documents are with the reviewers: on iPhones by the status, on Android by the log', () => {
  jest.useFakeTimers();
  const end = jest.fn();
  const iPhone = watchDocuments('ios', end);
  // "Pending" and "Approved" each start a timer of 2000 ms, but both lead to the same `endOnce`,
  // so `end` runs once.
  for (const newStatus of ['Initial', 'Pending', 'Approved']) iPhone.onStatusChanged({ newStatus });
  expect(end).not.toHaveBeenCalled();
  jest.runAllTimers();
  expect(end).toHaveBeenCalledTimes(1);

  const android = watchDocuments('android', end);
  const lastScreen = { message: 'SNSReviewingDocumentsFragment.onViewCreated' };
  // On Android this screen counts only after the log has said "Status: Reviewing", and the status
  // is ignored, so the count stays at 1 until both log lines have come in order.
  android.onLog(lastScreen);
  android.onStatusChanged({ newStatus: 'Pending' });
  jest.runAllTimers();
  expect(end).toHaveBeenCalledTimes(1);
  android.onLog({ message: 'Status: Reviewing' });
  android.onLog(lastScreen);
  expect(end).toHaveBeenCalledTimes(2);
  jest.useRealTimers();
});
