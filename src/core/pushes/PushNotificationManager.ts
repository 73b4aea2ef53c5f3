import {
  AsyncSubject,
  catchError,
  concat,
  EMPTY,
  ignoreElements,
  map,
  type Observable,
  Subject,
  switchMap,
} from 'rxjs';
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
/** The system's question doesn't come over the app's first picture. */
const ASK_AFTER = 500;

/** How the exchange knows this phone. */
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

/** What Firebase tells phones and users apart by. A mail address or a phone number isn't for it. */
const describe = (tell: (kit: FirebaseAnalytics) => void): void => void firebaseKit.getSDKAsync().then(tell, () => {});

const describeDevice = (): void =>
  describe((kit) => {
    const { deviceId, commitId, useBetaApi, locale, channel } = AppConstants;
    // Whoever is signed in is known by their own id.
    if (!signedInUserId()) kit.setUserId(deviceId);
    kit.setUserProperties({ device_id: deviceId, commit_id: commitId, debug: String(useBetaApi), locale, channel });
  });

const describeUser = ({ userId, nickname }: Partial<AccountInfo>): void => {
  if (userId) describe((kit) => kit.setUserProperties({ user_account_id: userId, user_name: nickname ?? null }));
};

interface Registration {
  token: string;
  userId: string | undefined;
}

/** Tells the exchange whose messages this phone gets: those of whoever is signed in, and of nobody else. */
export class PushNotificationManager {
  static readonly shared = new PushNotificationManager();
  private kit: PushKit | undefined;
  private accountInfo: Partial<AccountInfo> | undefined;
  private token = '';
  /** Until the exchange has heard of it, messages for the user before may still come. */
  private isChanging = false;
  private readonly registrations = new Subject<Registration>();
  /** The request that was sent last. */
  private sent: Observable<unknown> = EMPTY;

  constructor() {
    this.registrations.pipe(switchMap((registration) => this.register(registration))).subscribe((userId) => {
      // What was told of the user before can be answered while this one's token is still awaited.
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

  /** For the user who is signed in from now on, or for none. */
  async updateAccountInfo(accountInfo: Partial<AccountInfo>): Promise<void> {
    const before = this.accountInfo;
    if (!this.kit || (before && before.userId === accountInfo.userId)) return;
    this.accountInfo = accountInfo;
    describeUser(accountInfo);
    // The sign-out may have been told to nobody before the app was closed.
    this.isChanging ||= Boolean(before?.userId) || !accountInfo.userId;
    if (before?.userId) this.kit.clear();
    try {
      this.syncDeviceInfo(await this.kit.getToken());
    } catch (error) {
      Log.e(TAG, error);
      // The one of before still leads here.
      this.syncDeviceInfo(this.token);
    }
  }

  syncDeviceInfo(token: string): void {
    if (!token) return;
    this.token = token;
    RuntimeStateManager.shared.put(RuntimeStateName.pushToken, RunState.DONE, token);
    this.registrations.next({ token, userId: this.accountInfo?.userId });
  }

  /** Shows what has come while the app is in front. */
  async show(message: PushMessage): Promise<void> {
    if (!message.words || this.isChanging) return;
    try {
      await this.kit?.show(message);
    } catch (error) {
      Log.e(TAG, error);
    }
  }

  /**
   * Tells the exchange whose messages this phone shows, again and again until it answers: else the phone went on
   * showing those of the last user. One request at a time: of two on their way, the exchange could hear the older one
   * last.
   */
  private register({ token, userId }: Registration) {
    const url = `${getHostConfig().pushHost}/account_device/sync_device_info/`;
    const send = () => {
      const answer = new AsyncSubject<unknown>();
      this.sent = answer;
      ObservableUtils.post(url, deviceOf(token), undefined, Boolean(userId)).subscribe(answer);
      return answer;
    };
    const before = this.sent.pipe(
      ignoreElements(),
      catchError(() => EMPTY),
    );
    return concat(before, requestWithRetry(send, { name: TAG })).pipe(map(() => userId));
  }
}
