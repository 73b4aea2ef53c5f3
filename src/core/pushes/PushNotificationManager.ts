import {
  AsyncSubject,
  catchError,
  concat,
  EMPTY,
  ignoreElements,
  map,
  type Observable,
  of,
  Subject,
  switchMap,
} from 'rxjs';
import { AccountFailure, ErrorGenerate, isUnanswered, UNREADABLE_ANSWER } from '@/lib/common/failure';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import type { FirebaseAnalytics } from '@/platform/firebaseAnalytics';
import type { PushKit, PushMessage } from '@/platform/pushes';
import type { AccountInfo } from '../account/accountInfo';
import { signedInUserId } from '../account/signedInUser';
import { AppConstants } from '../constants/AppConstants';
import { getHostConfig } from '../host/HostConfig';
import { Log } from '../log/Log';
import { RunState, RuntimeStateManager, RuntimeStateName } from '../RuntimeStateManager';
import { firebaseKit } from '../reports/firebaseKit';

const TAG = 'push';
const VERSION = 2;
const TOO_MANY_REQUESTS = 429;
/**
 * Wait before the phone asks whether messages may be shown (ms), so that the question doesn't cover the app's first
 * screen.
 */
const ASK_AFTER = 500;

/** Description of this phone for the exchange. */
function deviceOf(token: string): object {
  const { locale, isIos, deviceId, pkg, version } = AppConstants;
  const [lang, region = 'unknown'] = locale.split(/-(.*)/);
  return {
    platform: isIos ? (locale.startsWith('zh') ? 'ios_cn' : 'ios_foreign') : 'android',
    token,
    device_id: deviceId,
    lang,
    region,
    package_name: pkg,
    client_version: version,
    push_version: VERSION,
  };
}

/** Gives Firebase the properties that tell phones and users apart. Never pass an email address or a phone number. */
const describe = (tell: (kit: FirebaseAnalytics) => void): void => void firebaseKit.getSDKAsync().then(tell, () => {});

const describeDevice = (): void =>
  describe((kit) => {
    const { deviceId, commitId, useBetaApi, locale, channel } = AppConstants;
    // For a signed-in user, Firebase has the user's own id.
    if (!signedInUserId()) kit.setUserId(deviceId);
    kit.setUserProperties({ device_id: deviceId, commit_id: commitId, debug: String(useBetaApi), locale, channel });
  });

const describeUser = ({ userId, nickname }: Partial<AccountInfo>): void => {
  if (userId) describe((kit) => kit.setUserProperties({ user_account_id: userId, user_name: nickname ?? null }));
};

/** Whether the exchange has registered the phone, and said so in an answer without a body. */
const isUnreadable = (failure: unknown): boolean => ErrorGenerate.formatterError(failure).code === UNREADABLE_ANSWER;

/** Whether the exchange was too busy, or the account service while it renewed the token. */
function isTooBusy(failure: unknown): boolean {
  const { code, status } = ErrorGenerate.formatterError(failure);
  return code === AccountFailure.tooManyRequests || code === TOO_MANY_REQUESTS || status === TOO_MANY_REQUESTS;
}

interface Registration {
  token: string;
  userId: string | undefined;
}

/** Tells the exchange whose messages this phone gets: only those of the signed-in user. */
export class PushNotificationManager {
  static readonly shared = new PushNotificationManager();
  private kit: PushKit | undefined;
  private accountInfo: Partial<AccountInfo> | undefined;
  private token = '';
  /**
   * True until the exchange knows of a change of user. Until then, messages for the previous user may still come, and
   * aren't shown.
   */
  private isChanging = false;
  private readonly registrations = new Subject<Registration>();
  /** The request that was sent last. */
  private sent: Observable<unknown> = EMPTY;

  constructor() {
    this.registrations.pipe(switchMap((registration) => this.register(registration))).subscribe((userId) => {
      // An answer about the previous user can come while the token for the current one is still awaited.
      if (userId === this.accountInfo?.userId) this.isChanging = false;
    });
  }

  init(kit: PushKit): void {
    this.kit = kit;
    kit.onToken((token) => {
      Log.i(TAG, 'onPushTokenRefreshed');
      this.syncDeviceInfo(token);
    });
    describeDevice();
    setTimeout(() => {
      kit.allow().catch((error) => Log.e(TAG, error));
    }, ASK_AFTER);
  }

  /** Registers this phone for the user who is signed in from now on, or for nobody. */
  async updateAccountInfo(accountInfo: Partial<AccountInfo>): Promise<void> {
    const before = this.accountInfo;
    if (!this.kit || (before && before.userId === accountInfo.userId)) return;
    this.accountInfo = accountInfo;
    describeUser(accountInfo);
    // The app may have been closed before the exchange heard of the last sign-out.
    this.isChanging ||= Boolean(before?.userId) || !accountInfo.userId;
    if (before?.userId) this.kit.clear();
    try {
      this.syncDeviceInfo(await this.kit.getToken());
    } catch (error) {
      Log.e(TAG, error);
      // The previous token still reaches this phone.
      this.syncDeviceInfo(this.token);
    }
  }

  syncDeviceInfo(token: string): void {
    if (!token) return;
    this.token = token;
    RuntimeStateManager.shared.put(RuntimeStateName.pushToken, RunState.DONE, token);
    this.registrations.next({ token, userId: this.accountInfo?.userId });
  }

  /** Shows a message that has arrived while the app is in front. */
  async show(message: PushMessage): Promise<void> {
    if (!message.words || this.isChanging) return;
    try {
      await this.kit?.show(message);
    } catch (error) {
      Log.e(TAG, error);
    }
  }

  /**
   * Tells the exchange whose messages this phone shows, and repeats it until the exchange answers: otherwise the phone
   * would go on showing messages of the previous user. A refusal would only come again, so it ends this, too, unless a
   * service was too busy. Only one request runs at a time: of two, the older could arrive last.
   */
  private register({ token, userId }: Registration) {
    const url = `${getHostConfig().pushHost}/account_device/sync_device_info/`;
    const send = () => {
      const answer = new AsyncSubject<unknown>();
      this.sent = answer;
      ObservableUtils.post(url, deviceOf(token), undefined, Boolean(userId)).subscribe(answer);
      return answer.pipe(
        catchError((failure) => {
          if (isUnreadable(failure)) return of(undefined);
          if (isUnanswered(failure) || isTooBusy(failure)) throw failure;
          Log.e(TAG, failure);
          return EMPTY;
        }),
      );
    };
    const before = this.sent.pipe(
      ignoreElements(),
      catchError(() => EMPTY),
    );
    return concat(before, requestWithRetry(send, { name: TAG })).pipe(map(() => userId));
  }
}
