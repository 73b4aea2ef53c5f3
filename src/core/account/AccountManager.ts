import { defer, finalize, firstValueFrom, from, type Observable, of, tap, timeout } from 'rxjs';
import type { DeviceToRevoke, SignedDevices } from '@/lib/account/accountVocabulary';
import type { AccountParams } from '@/lib/account/QVAccount';
import type { StepHandler } from '@/lib/account/steps';
import { ThirdAccount } from '@/lib/account/thirdAccount';
import type { OtpState } from '@/lib/account/verifyVocabulary';
import { describeFailure, ErrorGenerate, type RequestFailure } from '@/lib/common/failure';
import { isCacheOfUser } from '@/lib/common/localStorage';
import { flag, type Reader } from '@/lib/common/readers';
import { AppConstants } from '../constants/AppConstants';
import { getClientId } from '../host/clientId';
import { getHostConfig } from '../host/HostConfig';
import { HostConfigInitManager } from '../host/HostConfigInitManager';
import { $st } from '../i18n/translate';
import { Log } from '../log/Log';
import { LocalStorageKey } from '../storage/LocalStorageKey';
import { LocalStorageManager } from '../storage/LocalStorageManager';
import { AppState } from '../store/AppState';
import { AccountTokenStorage } from './AccountTokenStorage';
import { dispatchAccount, TYPE_ACCOUNT_INIT, TYPE_ACCOUNT_SIGN_OUT } from './accountActions';
import { AccountCode, isEmail, isPassword, isPhoneNumber, isValidPassword, isVerifyCode } from './accountChecks';
import { parseErrorTips, parseInviteError, parseQRLoginError } from './accountErrors';
import type { AccountFollower } from './accountFollowers';
import type { AccountInfo } from './accountInfo';
import * as refreshes from './accountRefresh';
import * as favourites from './favourites';
import { LEFT_BY_SIGN_OUT } from './forgetUser';
import { requestUserKYCData } from './kycData';
import * as benefits from './memberBenefits';
import * as referrals from './referrals';
import { endUserRequests, signedInUserId } from './signedInUser';
import { readRemembered, readStoredAccount } from './storedAccount';

/** The service's error codes for a sign-in that has ended. */
const SIGN_EXPIRED = -109916;
const SIGN_EXPIRY_CODES: readonly unknown[] = [-16202, -20202, SIGN_EXPIRED, -109917];

/** Whether a failure means that the sign-in has ended: the service no longer renews its tokens. */
export const isSignInEnded = (failure: unknown): boolean =>
  SIGN_EXPIRY_CODES.includes(ErrorGenerate.formatterError(failure).code);

/** Failure of whatever needs the sign-in that has ended, in words for the user. */
const signInEnded = (code: RequestFailure['code'], words: string): RequestFailure =>
  ErrorGenerate.generateError(code, words, { data: {}, message: $st('account_sign_expired') });

const SIGN_OUT_WAIT = 5000;

const createAccount = (): ThirdAccount =>
  new ThirdAccount(getClientId(), AppConstants.deviceId, getHostConfig().accountServiceHost);

/** The signed-in account: its client, its tokens, and functions that read the user's data from the services. */
export class AccountManager implements AccountFollower {
  static readonly shared = new AccountManager();

  static readonly AccountCode = AccountCode;
  static readonly isEmail = isEmail;
  static readonly isPhoneNumber = isPhoneNumber;
  static readonly isPassword = isPassword;
  static readonly isValidPassword = isValidPassword;
  static readonly isVerifyCode = isVerifyCode;
  static readonly parseErrorTips = parseErrorTips;
  static readonly parseInviteError = parseInviteError;
  static readonly parseQRLoginError = parseQRLoginError;
  static readonly zorvikReferralCodeRatioObservable = referrals.zorvikReferralCodeRatioObservable;
  static readonly zorvikInviteObservable = referrals.zorvikInviteObservable;
  static readonly queryMyInviter = referrals.queryMyInviter;
  static readonly delayAutoBindReferralCode = referrals.delayAutoBindReferralCode;

  readonly refreshFavoriteSymbols = favourites.refreshFavoriteSymbols;
  readonly addFavoriteSymbol = favourites.addFavoriteSymbol;
  readonly addFavoriteSymbols = favourites.addFavoriteSymbols;
  readonly removeFavoriteSymbol = favourites.removeFavoriteSymbol;
  readonly getHotFavoriteSymbols = favourites.getHotFavoriteSymbols;
  readonly getMembership = benefits.getMembership;
  readonly getRebateLevelInfo = benefits.getRebateLevelInfo;
  readonly updateFSARiskPlanStatusObservable = benefits.updateFSARiskPlanStatusObservable;
  readonly updatePassLCEObservable = benefits.updatePassLCEObservable;
  readonly passLCEAction = benefits.passLCEAction;
  readonly getApiKey = refreshes.getApiKey;
  readonly requestUserKYCData = requestUserKYCData;

  /** Whether the app may still suggest adding an authenticator. */
  canShowBindGADialogForTrade = true;
  /** True after the user was told that the sign-in has ended, until the next token arrives. */
  signExpiredModalShown = false;

  private client: ThirdAccount | undefined;
  private tokens: AccountTokenStorage | undefined;
  private tokensRead: Promise<AccountTokenStorage> | undefined;
  private hasExpired = false;
  /** The sign-in that the user is ending right now, by its number in the token manager. */
  private ending: number | undefined;
  private firstRequestTokenTime = 0;
  private firstTokenTime = 0;
  private promptSignIn: () => void = () => {};

  get qvAccount(): ThirdAccount {
    this.client ??= createAccount();
    return this.client;
  }

  /**
   * Installs the client for another edition or sign-in. The tokens stay. Renewals that the old client has asked for no
   * longer count.
   */
  setQvAccount(account: ThirdAccount = createAccount()): void {
    this.client?.tokenManager.forgetRenewal();
    if (this.tokens) account.tokenStorate = this.tokens;
    this.client = account;
  }

  /** Takes the function that tells the user that the sign-in has ended; `start` passes in an alert. */
  setSignExpiredPrompt(prompt: () => void): void {
    this.promptSignIn = prompt;
  }

  /** Reads the stored tokens and gives them to the account client. */
  loadTokens(): Promise<AccountTokenStorage> {
    this.tokensRead ??= firstValueFrom(AccountTokenStorage.getTokenStorage()).then((tokens) => {
      this.tokens = tokens;
      this.qvAccount.tokenStorate = tokens;
      return tokens;
    });
    return this.tokensRead;
  }

  /** Restores the user who was signed in. Called once the edition is known, which decides the services to ask. */
  initAccountInfo(): void {
    HostConfigInitManager.share.onReady(() => void this.restoreAccount());
  }

  private async restoreAccount(): Promise<void> {
    const read = <T>(...stored: [key: string, fallback: T, read: Reader<T>]) =>
      firstValueFrom(LocalStorageManager.getObject(...stored));
    const [mayInvite, tokens, stored, remembered, deviceFavourites] = await Promise.all([
      read(LocalStorageKey.KEY_SHOW_BIND_GOOGLE_AUTH_DIALOG, true, flag),
      this.loadTokens(),
      readStoredAccount(),
      read(LocalStorageKey.SAVE_PREVIOUS_ACCOUNT_INFO, {}, readRemembered),
      firstValueFrom(favourites.readDeviceFavourites()),
    ]);
    this.canShowBindGADialogForTrade = mayInvite;
    // A user may have signed in while the storage was being read.
    if (AppState.getState().accountInfo.isInitialized) return;
    // Some phones keep the secrets of an app when it is removed. If only the secrets are left, the app was installed
    // again, and nobody is signed in.
    if (stored && !stored.userId) tokens.replaceAll();
    const account: Partial<AccountInfo> = { ...(tokens.all.refresh ? stored : {}), ...remembered };
    if (!account.userId) account.favoriteSymbols = deviceFavourites;
    dispatchAccount(TYPE_ACCOUNT_INIT, account);
    if (account.userId) this.refreshAccountInfo(account, true);
  }

  refreshAccountInfo(info: Partial<AccountInfo>, full = false): void {
    refreshes.refreshAll(this.qvAccount, info, full);
  }

  refreshInfo(): void {
    this.readInfo().subscribe({ error: () => {} });
  }

  /** Reads the user's profile once. Unlike `refreshInfo`, a failure reaches the caller. */
  readInfo(): Observable<unknown> {
    return refreshes.readProfile(this.qvAccount, signedInUserId());
  }

  /** Reads the state of the user's authenticator: it can also be added or reset on the website. */
  refreshOtpState(): void {
    refreshes.refreshOtpState(this.qvAccount, signedInUserId());
  }

  readOtpState(): Observable<{ type: OtpState }> {
    return refreshes.readOtpState(this.qvAccount, signedInUserId());
  }

  requestAccountInfo(): Observable<AccountInfo> {
    return refreshes.requestAccountInfo(this.qvAccount);
  }

  getAccessToken(forceRefresh = false, handleExpiry = true): Observable<string> {
    return defer(() => this.requestAccessToken(forceRefresh, handleExpiry));
  }

  getRefreshToken(): string | undefined {
    return this.tokens?.all.refresh?.token;
  }

  /** Text of the Cookie header that signs the user in on our own web pages. Send it to our own https hosts only. */
  getSidCookie(): string {
    return this.tokens?.all.sidCookie ?? '';
  }

  private async requestAccessToken(forceRefresh: boolean, handleExpiry: boolean): Promise<string> {
    const tokens = await this.loadTokens();
    if (this.hasExpired && !tokens.all.access && !tokens.all.refresh) {
      throw signInEnded(SIGN_EXPIRED, 'sign expired');
    }
    if (!this.firstRequestTokenTime) {
      this.firstRequestTokenTime = Date.now();
      Log.i('account', `start get token ${this.firstRequestTokenTime}`);
    }
    const account = this.qvAccount;
    const { signIn } = account.tokenManager;
    try {
      const { token } = await account.getAccessToken(forceRefresh);
      this.signExpiredModalShown = false;
      this.hasExpired = false;
      this.noteFirstToken();
      return token;
    } catch (error) {
      const isCurrent = account === this.client && signIn === account.tokenManager.signIn;
      // A user who signs out knows that the sign-in ends, and needn't be told.
      const isNews = isCurrent && signIn !== this.ending;
      const isEnded = isSignInEnded(error);
      if (handleExpiry && isNews && isEnded) this.onSignExpired();
      if (!this.firstTokenTime) Log.e('account', `request access token error ${describeFailure(error)}`);
      if (!isEnded) throw error;
      const { code, serverMessage } = ErrorGenerate.formatterError(error);
      throw signInEnded(code, serverMessage);
    }
  }

  private noteFirstToken(): void {
    if (this.firstTokenTime) return;
    this.firstTokenTime = Date.now();
    const cost = this.firstTokenTime - this.firstRequestTokenTime;
    Log.i('account', `get token success firstTokenTime:${this.firstTokenTime} cost:${cost}`);
  }

  /** Signs the user out and tells them why, once for all requests that fail together. */
  onSignExpired(): void {
    if (this.signExpiredModalShown) return;
    this.signExpiredModalShown = true;
    this.hasExpired = true;
    dispatchAccount(TYPE_ACCOUNT_SIGN_OUT, '');
    this.promptSignIn();
  }

  /**
   * Ends when a sign-out has cleared the tokens. The next sign-in waits for this, so that its own tokens aren't
   * cleared.
   */
  signedOut = Promise.resolve();

  /** Signs the user out. Never fails: if the service is slow to answer, the app signs out anyway. */
  signOut(): Observable<unknown> {
    return defer(() => {
      const userId = signedInUserId();
      this.ending = this.qvAccount.tokenManager.signIn;
      let end = () => {};
      this.signedOut = new Promise<void>((resolve) => {
        end = resolve;
      });
      return from(this.qvAccount.logout()).pipe(
        timeout({ first: SIGN_OUT_WAIT, with: () => of({}) }),
        tap(() => {
          // Another user may have signed in meanwhile.
          if (signedInUserId() !== userId) return;
          dispatchAccount(TYPE_ACCOUNT_SIGN_OUT, '');
          this.refreshFavoriteSymbols();
        }),
        finalize(end),
      );
    });
  }

  /**
   * Removes the user's tokens, cached data, searches and picked files from the device, and drops the answers that are
   * still on their way.
   */
  onResetSignOut(): void {
    endUserRequests();
    void LocalStorageManager.removeItems((key) => isCacheOfUser(key) || LEFT_BY_SIGN_OUT.includes(key));
    import('@/platform/pickedFiles').then(
      ({ deletePickedFiles }) => deletePickedFiles(),
      // Only a browser can fail to load this code, and a browser keeps no files to delete.
      () => {},
    );
    this.client?.tokenManager.forgetRenewal();
    if (this.tokens) this.tokens.replaceAll();
    else void this.loadTokens().then((tokens) => tokens.replaceAll());
  }

  bindAccount(params: AccountParams, sessionHandler: StepHandler): Observable<unknown> {
    return defer(() => this.qvAccount.accountBind({ action: 'account_bind', ...params }, sessionHandler));
  }

  unbindAccount(params: AccountParams, sessionHandler: StepHandler): Observable<unknown> {
    return defer(() => this.qvAccount.unbindAccount({ action: 'account_unbind', ...params }, sessionHandler));
  }

  verifyAccount(params: AccountParams, sessionHandler: StepHandler): Observable<unknown> {
    return defer(() => this.qvAccount.verifyAccount(params, sessionHandler));
  }

  safeCloseAccount(params: AccountParams, sessionHandler: StepHandler): Observable<unknown> {
    return defer(() => this.qvAccount.safeCloseAccount(params, sessionHandler));
  }

  unbindOTP(code: string): Observable<unknown> {
    return defer(() => this.qvAccount.unbindOTP(code));
  }

  getSignedDevices(): Observable<SignedDevices> {
    return defer(() => this.qvAccount.getSignedDevices());
  }

  revokeSignedDevice(device: DeviceToRevoke): Observable<unknown> {
    return defer(() => this.qvAccount.revokeSignedDevice(device));
  }
}
