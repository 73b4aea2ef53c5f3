import { AppConstants } from '../constants/AppConstants';
import type { ReportValues } from './DataReporter';
import { firebaseKit } from './firebaseKit';

/**
 * Longest name of an event that the service takes; `LONGEST_VALUE` is the longest value. The service cuts off the rest.
 */
const LONGEST_NAME = 40;
const LONGEST_VALUE = 100;

/** Sends an event to Firebase alone. In the test build, a name that Firebase wouldn't take throws an error. */
export function report(eventName: string, params: ReportValues = {}): void {
  const fault = !eventName
    ? `${JSON.stringify(params)} : event name is required`
    : eventName.length > LONGEST_NAME && `${eventName} : event name max length is 40!!!`;
  if (fault) {
    if (AppConstants.useBetaApi) throw new Error(fault);
    return;
  }
  firebaseKit.getSDKAsync().then(
    (kit) => kit.logEvent(eventName, params),
    () => {},
  );
}

/** Writes a long text in pieces that the service takes, under the names key0, key, key2, key3 and so on. */
export function putLongString(params: ReportValues, key: string, text: string | undefined): void {
  if (!text || text.length <= LONGEST_VALUE) {
    params[key] = text || 'null';
    return;
  }
  for (let piece = 0; piece * LONGEST_VALUE < text.length; piece++) {
    const name = piece === 1 ? key : `${key}${piece}`;
    params[name] = text.slice(piece * LONGEST_VALUE, (piece + 1) * LONGEST_VALUE);
  }
}
