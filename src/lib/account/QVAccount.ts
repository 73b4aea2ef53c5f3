/*
 * Sends the operations of the account service and keeps the tokens that they yield. Public methods
 * differ mainly in the options they pass: `signIn` stores tokens from the result, `change`
 * authorizes with the access token, and both go through `run`, which builds the body and hands it
 * to `apiRequest` with the step handler. The token manager is the shared state: sign-ins fill it,
 * authorized calls read it and `signOut` empties it.
 */
import { expecting } from '../common/readers';
import { type DeviceToRevoke, readSignedDevices, readUserInfo } from './accountVocabulary';
import { apiRequest, type StepContext } from './apiRequest';
import {
  QVAccountTokenManager,
  QVAccountTokenUsage,
  readToken,
  type TokenRecord,
  type TokenStorage,
} from './QVAccountTokenManager';
import type { StepHandler } from './steps';

/** Fields of a request. With `host`, a sign-in or sign-up goes to another host than the client's own. */
export interface AccountParams {
  /**
   * Taken out of the fields before the body is built, so it is never sent to the service.
   */
  host?: string;
  [field: string]: unknown;
}

/**
 * An option left out counts as off: the body then has no ids or proof, and the request carries no
 * access token.
 */
interface RunOptions {
  params?: AccountParams;
  handler?: StepHandler;
  /** Whether the service may ask for proof of the password. */
  proof?: boolean;
  /** Whether the body names this app and device. */
  ids?: boolean;
  authorize?: boolean;
}

/** Client of the account service. Each operation runs until the service is satisfied, and answers its result. */
export class QVAccount {
  readonly tokenManager: QVAccountTokenManager;

  constructor(
    readonly clientId: string,
    readonly deviceId: string,
    readonly host: string,
  ) {
    this.tokenManager = new QVAccountTokenManager(host);
    // Looks at the second part of the client id between underscores: `app_web_1` gives `web` and
    // turns the refresh off, while `app_ios` or an id without an underscore leaves it on.
    this.tokenManager.shouldRefreshRefreshToken = clientId.split('_')[1] !== 'web';
  }

  get tokenStorage(): TokenStorage {
    return this.tokenManager.tokenStorage;
  }

  /**
   * Passes straight to the token manager, so there is one storage however it is reached.
   */
  set tokenStorage(storage: TokenStorage) {
    this.tokenManager.tokenStorage = storage;
  }

  /** Same as `tokenStorage`, under the misspelled name that the app uses. */
  get tokenStorate(): TokenStorage {
    return this.tokenStorage;
  }

  set tokenStorate(storage: TokenStorage) {
    this.tokenStorage = storage;
  }

  /**
   * Files the token by its `use`; a token with any other use is ignored.
   */
  updateToken(token: TokenRecord): void {
    if (token.use === QVAccountTokenUsage.refresh) this.tokenManager.setRefreshToken(token);
    if (token.use === QVAccountTokenUsage.access) this.tokenManager.setAccessToken(token);
  }

  getAccessToken(force = false): Promise<TokenRecord> {
    return this.tokenManager.getAccessToken(force);
  }

  /**
   * Goes through `signIn`, so the tokens of the new account are stored before the caller sees the
   * result. No `proof` is asked for, unlike in `login`.
   */
  register = <R>(params: AccountParams, handler: StepHandler) =>
    this.signIn<R>('account/register_v2', { params, handler, ids: true });
  thirdRegister = <R>(params: AccountParams, handler: StepHandler) =>
    this.signIn<R>('third_account/register', { params, handler, ids: true });
  thirdBind = <R>(params: AccountParams, handler: StepHandler) =>
    this.signIn<R>('third_account/bind', { params, handler, ids: true, proof: true });
  login = <R>(params: AccountParams, handler: StepHandler) =>
    this.signIn<R>('account/login_v3', { params, handler, ids: true, proof: true });
  thirdAuth = <R>(params: AccountParams, handler: StepHandler) =>
    this.signIn<R>('third_account/auth', { params, handler, ids: true, proof: true });
  resetOtpV2 = <R>(params: AccountParams, handler: StepHandler) =>
    this.signIn<R>('account/request_reset_otp_v2', { params, handler, ids: true, proof: true });

  /**
   * Uses `run` and not `signIn`: tokens in the result, if there were some, would not be stored.
   */
  forgetPassword = <R>(params: AccountParams, handler: StepHandler) =>
    this.run<R>('account/forget_password_v2', { params, handler, ids: true });
  resetSecurityAccount = <R>(params: AccountParams, handler: StepHandler) =>
    this.run<R>('account/reset_security_account', { params, handler, ids: true, proof: true });
  verifyAccount = <R>(params: AccountParams, handler: StepHandler) =>
    this.run<R>('account/send_kyc_verify_code', { params, handler, ids: true, authorize: true });
  accountBind = <R>(params: AccountParams, handler: StepHandler) =>
    this.change<R>('account/account_bind', params, handler);
  unbindAccount = <R>(params: AccountParams, handler: StepHandler) =>
    this.change<R>('account/account_unbind', params, handler);
  /**
   * Same path as `safeCloseAccount` but without a step handler, and with the ids of app and device
   * in the body.
   */
  closeAccount = <R>(params: AccountParams) =>
    this.run<R>('account/close_user', { params, ids: true, authorize: true });
  safeCloseAccount = <R>(params: AccountParams, handler: StepHandler) =>
    this.change<R>('account/close_user', params, handler);
  bindOTPV2 = <R>(params: AccountParams, handler: StepHandler) => this.change<R>('otp/bind_v2', params, handler);
  bindOTPV3 = <R>(params: AccountParams, handler: StepHandler) => this.change<R>('otp/bind_v3', params, handler);
  bindBiometricsAuth = <R>(params: AccountParams, handler: StepHandler) =>
    this.change<R>('otp/bind_biometric_keys_v2', params, handler);
  bindPasskey = <R>(params: AccountParams, handler: StepHandler) => this.change<R>('otp/bind_passkey', params, handler);
  removePasskey = <R>(params: AccountParams, handler: StepHandler) =>
    this.change<R>('otp/unbind_passkey', params, handler);

  /**
   * Reads the answer through `readUserInfo`, so callers get the checked shape and not the raw
   * body.
   */
  getUserInfo = () => this.change('account/user_info').then(expecting(readUserInfo));
  queryOTP = () => this.change<{ type: string }>('otp/query');
  unbindOTP = (code: string) => this.change('otp/unbind', { otp_code: code });
  hasBoundBiometrics = <R>(key: string) => this.change<R>('otp/has_biometric_keys', { biometric_key_md5: key });
  getSignedDevices = () => this.change('account/get_refresh_token_list').then(expecting(readSignedDevices));
  revokeSignedDevice = (device: DeviceToRevoke) => this.change('account/revoke_refresh_token', device);

  logout = () => this.signOut('account/logout');
  logout_all = () => this.signOut('account/logout_all');

  /** Changes the password. The access token goes in the body here, not in a header. */
  async changePassword<R>(handler: StepHandler): Promise<R> {
    const { token } = await this.getAccessToken();
    return this.run<R>('account/change_password', { params: { access_token: token }, handler, ids: true, proof: true });
  }

  /**
   * For operations of a signed-in user. Neither the ids nor a password proof are added, so an
   * operation that needs them must call `run` itself, as `verifyAccount` does.
   */
  private change<R>(path: string, params?: AccountParams, handler?: StepHandler): Promise<R> {
    return this.run<R>(path, { params, handler, authorize: true });
  }

  private async run<R>(path: string, options: RunOptions): Promise<R> {
    const { params = {}, handler, proof, ids, authorize } = options;
    // The default applies only when `host` is missing or undefined.
    const { host = this.host, ...fields } = params;
    const context: StepContext = {};
    // A copy, so the additions below never show up in the caller's `params`.
    const body: Record<string, unknown> = { ...fields };
    // Assigned after the caller's fields, so this client's own ids win over a `client_id` or
    // `device_id` in `params`.
    if (ids) Object.assign(body, { client_id: this.clientId, device_id: this.deviceId });
    if (proof) {
      // Loaded on demand: operations without a proof never load this module.
      const { generateEphemeral } = await import('./passwordProof');
      // The whole pair stays in the context for later steps, and only its public half goes into
      // the body. A fresh pair is made for each run.
      context.clientEphemeral = generateEphemeral();
      // Only the exact value `true` blanks the field; a text such as `'true'` still sends the
      // public value.
      body.srp_A = fields.enable_passkey === true ? '' : context.clientEphemeral.public;
    }
    // Passed as a function, not as a token, so `apiRequest` can fetch the current token when it
    // needs one.
    const accessToken = async () => (await this.getAccessToken()).token;
    return apiRequest<R>(host, path, body, context, handler, authorize ? accessToken : undefined);
  }

  /** Runs an operation whose result can contain the tokens of a new sign-in. */
  private async signIn<R>(path: string, options: RunOptions): Promise<R> {
    const result = await this.run<R & { access_token?: unknown; refresh_token?: unknown }>(path, options);
    // The use doubles as the prefix of the field: it looks for `access_token`, then
    // `refresh_token`.
    for (const use of [QVAccountTokenUsage.access, QVAccountTokenUsage.refresh]) {
      const token = readToken(use, result[`${use}_token`]);
      // A result without a token, for example one that only reports a status, leaves the stored
      // token as it was.
      if (token) this.updateToken(token);
    }
    return result;
  }

  /** Signs out. Never fails: without an answer the sign-in ends on this device alone. */
  private async signOut(path: string): Promise<unknown> {
    // Must be read before the request is awaited: it marks the sign-in that is being ended, and
    // the comparison below would always hold if it were read afterwards.
    const { signIn } = this.tokenManager;
    // A failed request becomes an empty object, so the tokens are still cleared below and the
    // caller can't tell this from an empty answer.
    const answer = await this.change(path).catch(() => ({}));
    // Another user may have signed in before the answer arrived.
    if (signIn === this.tokenManager.signIn) {
      // Both tokens go together, since a refresh token left behind could be used to obtain a new
      // access token.
      this.tokenManager.setAccessToken(null);
      this.tokenManager.setRefreshToken(null);
    }
    return answer;
  }
}
