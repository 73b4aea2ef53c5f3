import type { VendorEvents } from '@sumsub/react-native-mobilesdk-module';
import { Platform } from 'react-native';

export interface IdentityCheckRequest {
  /** Token that admits the user to the check. When it runs out, the vendor asks for another with `renewToken`. */
  token: string;
  renewToken: () => Promise<string>;
  /** Language in the vendor's notation. */
  locale: string;
  /** Whether the vendor writes log lines. */
  debug: boolean;
  /** Host that takes the documents of the test build's stand-in. */
  testHost: string;
  /** Called when the reviewers have the documents. The vendor's screens then close by themselves. */
  onHandedIn: () => void;
}

/** Time (ms) in which the user reads the vendor's own last screen. */
const LAST_SCREEN = 2000;
const WITH_REVIEWERS: readonly unknown[] = ['Pending', 'Prechecked', 'Approved'];

/**
 * Listeners that call `end` when the documents are with the reviewers. The kit says so on iPhones; on Android only its
 * log tells.
 */
export function watchDocuments(os: string, end: () => void): VendorEvents {
  let isReviewing = false;
  let hasEnded = false;
  const endOnce = () => {
    if (!hasEnded) end();
    hasEnded = true;
  };
  return {
    onStatusChanged: ({ newStatus }) => {
      if (os === 'ios' && WITH_REVIEWERS.includes(newStatus)) setTimeout(endOnce, LAST_SCREEN);
    },
    onLog: ({ message }) => {
      if (os !== 'android') return;
      if (message.includes('Status: Reviewing')) isReviewing = true;
      else if (isReviewing && message === 'SNSReviewingDocumentsFragment.onViewCreated') endOnce();
    },
    onEvent: () => {},
  };
}

export interface FaceCheckRequest extends Pick<IdentityCheckRequest, 'token' | 'renewToken' | 'locale' | 'debug'> {
  /** Host that takes the picture of the test build's stand-in. Without it nobody checks the picture. */
  testHost?: string;
}

/** Shows the vendor's screens until they close. The kit loads with the first press. */
async function launch(request: FaceCheckRequest, eventsOf: (close: () => void) => VendorEvents) {
  const { default: vendor } = await import('@sumsub/react-native-mobilesdk-module');
  vendor.reset();
  const check = vendor
    .init(request.token, request.renewToken)
    .withHandlers(eventsOf(() => check.dismiss()))
    .withDebug(request.debug)
    .withLocale(request.locale)
    .build();
  return check.launch();
}

/** Opens the vendor's check of documents and face. */
export async function checkIdentity(request: IdentityCheckRequest): Promise<void> {
  await launch(request, (close) =>
    watchDocuments(Platform.OS, () => {
      close();
      request.onHandedIn();
    }),
  );
}

/** Whether an event of the vendor says that the picture of the face is done. */
function isFaceDone({ eventType, payload }: { eventType: string; payload: unknown }): boolean {
  const { idDocSetType, isCancelled } = (payload ?? {}) as { idDocSetType?: unknown; isCancelled?: unknown };
  return eventType === 'StepCompleted' && idDocSetType === 'SELFIE' && !isCancelled;
}

/** Whether this device can check the user's face. */
export const canCheckFace: boolean = true;

/** Opens the vendor's check of the face, without documents. Answers whether the user finished it. */
export async function checkFace(request: FaceCheckRequest): Promise<boolean> {
  let isDone = false;
  const { status, actionResult } = await launch(request, (close) => ({
    onStatusChanged: () => {},
    onLog: () => {},
    onEvent: (event) => {
      if (isDone || !isFaceDone(event)) return;
      isDone = true;
      close();
    },
  }));
  return isDone || Boolean(actionResult?.answer) || status === 'Pending';
}
