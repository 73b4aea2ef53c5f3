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

/** Shows the vendor's check of documents and face until it closes. Its kit is loaded with the first press. */
export async function checkIdentity(request: IdentityCheckRequest): Promise<void> {
  const { default: vendor } = await import('@sumsub/react-native-mobilesdk-module');
  vendor.reset();
  const check = vendor
    .init(request.token, request.renewToken)
    .withHandlers(
      watchDocuments(Platform.OS, () => {
        check.dismiss();
        request.onHandedIn();
      }),
    )
    .withDebug(request.debug)
    .withLocale(request.locale)
    .build();
  await check.launch();
}

export type FaceCheckRequest = Pick<IdentityCheckRequest, 'token' | 'renewToken' | 'locale' | 'debug'>;

/** Whether the vendor says with this event that the picture of the face is done. */
export function isFaceDone({ eventType, payload }: { eventType: string; payload: unknown }): boolean {
  const { idDocSetType, isCancelled } = (payload ?? {}) as { idDocSetType?: unknown; isCancelled?: unknown };
  return eventType === 'StepCompleted' && idDocSetType === 'SELFIE' && !isCancelled;
}

/** Shows the vendor's check of the face alone; answers whether the user went through with it. */
export async function checkFace({ token, renewToken, locale, debug }: FaceCheckRequest): Promise<boolean> {
  const { default: vendor } = await import('@sumsub/react-native-mobilesdk-module');
  vendor.reset();
  let isDone = false;
  const check = vendor
    .init(token, renewToken)
    .withHandlers({
      onStatusChanged: () => {},
      onLog: () => {},
      onEvent: (event) => {
        if (isDone || !isFaceDone(event)) return;
        isDone = true;
        check.dismiss();
      },
    })
    .withDebug(debug)
    .withLocale(locale)
    .build();
  const { status, actionResult } = await check.launch();
  return isDone || Boolean(actionResult?.answer) || status === 'Pending';
}
