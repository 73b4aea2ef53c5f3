import type { VendorEvents } from '@sumsub/react-native-mobilesdk-module';
import { Platform } from 'react-native';

export interface IdentityCheckRequest {
  /** Admits the user to the check. The vendor asks for another one when it has run out. */
  token: string;
  renewToken: () => Promise<string>;
  /** As the vendor names languages. */
  locale: string;
  /** Writes the vendor's log lines. */
  debug: boolean;
  /** Where the test build's stand-in hands documents in. */
  testHost: string;
  /** The reviewers have the documents. The vendor's screens close by themselves. */
  onHandedIn: () => void;
}

/** Time to read the vendor's own last screen. */
const LAST_SCREEN = 2000;
const WITH_REVIEWERS: readonly unknown[] = ['Pending', 'Prechecked', 'Approved'];

/** iPhones are told when the documents are with the reviewers; on Android only the vendor's log tells it. */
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
  /** Where the test build's stand-in hands the picture in; without it nobody looks at it. */
  testHost?: string;
}

/** Shows the vendor's screens until they close. The kit is loaded with the first press. */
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

/** The vendor's check of documents and face. */
export async function checkIdentity(request: IdentityCheckRequest): Promise<void> {
  await launch(request, (close) =>
    watchDocuments(Platform.OS, () => {
      close();
      request.onHandedIn();
    }),
  );
}

/** Whether the vendor says with this event that the picture of the face is done. */
function isFaceDone({ eventType, payload }: { eventType: string; payload: unknown }): boolean {
  const { idDocSetType, isCancelled } = (payload ?? {}) as { idDocSetType?: unknown; isCancelled?: unknown };
  return eventType === 'StepCompleted' && idDocSetType === 'SELFIE' && !isCancelled;
}

/** The vendor's check of the face alone; answers whether the user went through with it. */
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
