/*
 * Builds the requests to the account and wallet hosts for verification checks, withdrawals, quotas
 * and account data, and hands the answers back as Observables. The small helpers at the top settle
 * the URL, the time stamp and the kind of authorization, and `inner` removes a second `data`
 * wrapper where an answer has one. Answers piped through `expecting` are matched against a reader;
 * where a method takes a type parameter instead, the caller names the type and nothing here checks
 * it. No state is kept between calls, so ids such as `txn_id` or `request_id` must be carried by
 * the caller from one answer into the next body.
 */
import { map, type Observable } from 'rxjs';
import { tellLostOutcome } from '@/lib/common/lostOutcome';
import { AuthType } from '../common/authHeaders';
import { getTradeDependencyInstance, hosts } from '../common/dependency';
import { Network } from '../common/Network';
import { NetworkUtils } from '../common/NetworkUtils';
import { ObservableUtils } from '../common/ObservableUtils';
import { anything, expecting, flag, listOf, oneOf, type ReadBy, recordOf, text } from '../common/readers';
import { requestData } from '../common/request';
import { type KycInfo, readKycInfo } from './kycVocabulary';
import type { OtpState, ThirdAccountType } from './verifyVocabulary';
import { IDENTITY_PATHS } from './wireIdentity';
import { FACE_RESULTS, OPEN_TRANSACTION_PATH, SECURITY_TRANSACTION_PATH, TRANSACTION_PATHS } from './wireTransactions';

/** The service's data about an Apple or Google identity. */
export interface ThirdAccountData {
  /** Whether the identity belongs to an account already. */
  has_bound: boolean;
  /** Whether an account with the identity's email address exists. */
  user_exist?: boolean;
  /** The service's own token for the identity. */
  biz_token: string;
  email: string;
}

/**
 * Every field is optional and the answer passes no reader, so callers must cope with a missing
 * country, region or city.
 */
export interface IpLocation {
  country_code?: string;
  country_name?: string;
  region_code?: string;
  city_name?: string;
}

type Body = Record<string, unknown>;

/**
 * Expects a URL without a query string, because it adds its own "?": `/otp/query` becomes
 * `/otp/query?ts=1700000000000`. The time is taken when the method is called, so subscribing again
 * to the same Observable reuses the old stamp.
 */
const stamped = (url: string): string => `${url}?ts=${Date.now()}`;

/** Result of an answer that is wrapped in a second `data`. */
const inner = <T>(stream: Observable<{ data: T }>): Observable<T> => stream.pipe(map(({ data }) => data));

/**
 * Accepts only keys of `TRANSACTION_PATHS`, so a mistyped step fails at compile time. The host is
 * looked up at each call, not once at import.
 */
const transactionUrl = (path: keyof typeof TRANSACTION_PATHS): string => hosts().accountHost + TRANSACTION_PATHS[path];

/**
 * Shared route for the checks of a signed-in user. The final `true` is what `openHyperlink` and
 * `confirmHyperlink` leave out, which is why those two build their calls themselves.
 */
const transactionCall = (path: keyof typeof TRANSACTION_PATHS, body: Body): Observable<unknown> =>
  ObservableUtils.postV2(stamped(transactionUrl(path)), body, undefined, true);

/**
 * Sends the access token kind of authorization and, unlike `transactionCall`, adds no time stamp.
 * `T` is a promise by the caller, so the methods that read fields from the answer add a reader.
 */
const accessCall = <T = unknown>(url: string, data: Body): Observable<T> =>
  Network.post<T>({ url, data, authType: AuthType.Access });

/**
 * The names after the field list are the ones that the resulting type guarantees: `verify_type` is
 * there, while `target_type`, `target_mask` and `nonce` may be undefined.
 */
const readItem = recordOf({ verify_type: text, target_type: text, target_mask: text, nonce: text }, 'verify_type');
const readMfaParams = recordOf(
  { txn_id: text, verify_items: listOf(recordOf({ items: listOf(readItem) }, 'items')) },
  'txn_id',
);
/**
 * Derived from the reader, so a field added to the reader appears in the type without a second
 * edit.
 */
export type MfaParams = ReadBy<typeof readMfaParams>;

/** Calls to the account and wallet services that take one request each. */
export const AccountService = {
  /** Opens the transaction that confirms an action on the user's money. */
  generateMfaParams: (body: Body): Observable<MfaParams> =>
    ObservableUtils.postV2(stamped(hosts().walletApiHost + OPEN_TRANSACTION_PATH), body, undefined, true).pipe(
      map(expecting(readMfaParams)),
    ),
  /** Asks what the user must confirm for a change of the account's security. The transaction is open already. */
  generatePasskeyMfaParams: (body: Body): Observable<MfaParams> =>
    inner(accessCall<{ data: unknown }>(hosts().accountHost + SECURITY_TRANSACTION_PATH, body)).pipe(
      map(expecting(readMfaParams)),
    ),
  // Both fields are required by the reader, so code that receives the answer needs no check for
  // undefined.
  getCaptchaData: (body: Body) =>
    transactionCall('captcha', body).pipe(
      map(expecting(recordOf({ captcha_data: text, request_id: text }, 'captcha_data', 'request_id'))),
    ),
  verifyCaptcha: (body: Body) => transactionCall('solvedCaptcha', body),
  /** Sends all codes of a transaction together. */
  verifyVerifyCode: (body: Body) => transactionCall('codes', body),
  sendHyperlink: (body: Body) =>
    transactionCall('sendLink', body).pipe(map(expecting(recordOf({ code_id: text }, 'code_id')))),
  // An answer that arrives isn't yet a confirmation: `is_confirmed` can be false, so callers must
  // look at the flag and not just at the completion of the stream.
  verifyHyperlink: (body: Body) =>
    transactionCall('link', body).pipe(map(expecting(recordOf({ is_confirmed: flag }, 'is_confirmed')))),
  /** Opens a confirmation link. Needs no sign-in: anybody who has the link can open its page. */
  openHyperlink: (link_id: string): Observable<unknown> =>
    ObservableUtils.postV2(stamped(transactionUrl('openLink')), { link_id }),
  // Takes a `request_id` besides the `link_id`, and like `openHyperlink` it is sent without the
  // final `true` of the signed-in calls.
  confirmHyperlink: (link_id: string, request_id: string): Observable<unknown> =>
    ObservableUtils.postV2(stamped(transactionUrl('confirmLink')), { link_id, request_id }),
  /** Token that opens the vendor's check of the user's face. */
  requestFaceParams: (body: Body) =>
    transactionCall('faceParams', body).pipe(
      map(expecting(recordOf({ token: text, request_id: text }, 'token', 'request_id'))),
    ),
  // The outcome is in `result`, limited to the values of `FACE_RESULTS`. A stream that emits
  // therefore says only that the service answered, not that the face was accepted.
  verifyFaceResult: (body: Body) =>
    transactionCall('face', body).pipe(map(expecting(recordOf({ result: oneOf(FACE_RESULTS) }, 'result')))),
  /** Data that the user's passkey has to sign. */
  fetchPasskeyParams: (body: Body) =>
    accessCall(transactionUrl('passkeyParams'), body).pipe(
      map(expecting(recordOf({ params: anything, request_id: text }, 'params', 'request_id'))),
    ),
  verifyPasskey: (body: Body) => accessCall(transactionUrl('passkey'), body),
  // The answer comes wrapped in a second `data`, so `inner` has to unwrap it, unlike the answers
  // of the other checks of a transaction.
  verifyBiometric: (body: Body): Observable<unknown> =>
    inner(NetworkUtils.postV2<{ data: unknown }>({ url: transactionUrl('biometric'), data: body, authorize: true })),

  // The only call here piped through `tellLostOutcome`: a request that moves money may have taken
  // effect even when its answer never arrives, so such a failure differs from a refusal.
  withdraw: <T = unknown>(body: Body): Observable<T> =>
    Network.post<T>({
      url: stamped(`${hosts().walletApiHost}/withdraw/`),
      data: body,
      // Joins both tokens with bars and keeps the last bar: tokens `A` and `T` give `A|T|`.
      authType: ({ awsToken, tradingToken }) => `${awsToken}|${tradingToken}|`,
    }).pipe(tellLostOutcome()),

  // Unwraps twice: from `{ data: { type } }`, `inner` takes `{ type }` and the last `map` leaves
  // the bare state.
  getOtpState: (): Observable<OtpState> =>
    inner(
      requestData<{ data: { type: OtpState } }>('POST', stamped(`${hosts().accountHost}/otp/query`), {
        // The token travels in the body here. It is fetched while the request is being prepared,
        // and the new `data` replaces whatever body the config had.
        prepare: (config) =>
          getTradeDependencyInstance()
            .getAccessToken()
            .pipe(map((access_token) => ({ ...config, data: { access_token } }))),
      }),
    ).pipe(map(({ type }) => type)),

  /** `unbindOTP` and `bindOTP` send the code in the body: URLs are written into logs. */
  unbindOTP: (code: string): Observable<unknown> =>
    ObservableUtils.postV2(`${hosts().accountHost}/otp/unbind`, { otp_code: code }, undefined, true),

  bindOTP: <T = unknown>(body: Body): Observable<T> =>
    ObservableUtils.postV2<T>(`${hosts().accountHost}/otp/bind_v3`, body, undefined, true),

  recaptchaAssessment: (body: { captcha_token: string; ex_action: string }): Observable<unknown> =>
    ObservableUtils.postV2(stamped(`${hosts().accountHost}/account/pre_auth`), body),

  // Exchanges the identity's token for the service's view of it. `identity` is sent as it is, so
  // its keys are the field names on the wire.
  verifyThirdAccount: (identity: { token: string; type: ThirdAccountType }): Observable<ThirdAccountData> =>
    inner(
      NetworkUtils.post<{ data: ThirdAccountData }>({
        url: `${hosts().accountHost}/third_account/verify`,
        data: identity,
      }),
    ),

  getIpLocation: (): Observable<IpLocation> => NetworkUtils.get({ url: `${hosts().accountHost}/iploc` }),

  // When the action is `need_kyc_2`, `available` is forced to false whatever the service sent: `{
  // action: 'need_kyc_2', available: true }` comes out with `available: false`. The change is made
  // on a copy, and other answers pass through untouched.
  getIpAvailableData: (query: object): Observable<Body> =>
    Network.get<Body>({ url: `${hosts().accountHost}/ipavl`, data: query }).pipe(
      map((answer) => (answer.action === 'need_kyc_2' ? { ...answer, available: false } : answer)),
    ),

  getKycData: (): Observable<KycInfo> =>
    NetworkUtils.getV2({ url: hosts().accountHost + IDENTITY_PATHS.record, authorize: true }).pipe(
      map(expecting(readKycInfo)),
    ),

  getDwQuotas: <T = unknown>(channel: string, direction: string): Observable<T> =>
    ObservableUtils.getV2<T>(`${hosts().walletApiHost}/channel_rules/`, { channel, direction }, undefined, true),

  getDwRemainQuotas: <T = unknown>(channel: string, direction: string): Observable<T> =>
    ObservableUtils.getV2<T>(`${hosts().walletApiHost}/channel_remain_quota/`, { channel, direction }, undefined, true),

  // `version: 2` is only a default: `query` is spread after it, so a `version` in the query wins.
  getQuotaRules: <T = unknown>(query: object): Observable<T> =>
    ObservableUtils.getV2<T>(`${hosts().walletApiHost}/quota_rules/`, { version: 2, ...query }, undefined, true),

  getPasskeyList: <T = unknown>(): Observable<T> =>
    Network.get<T>({ url: `${hosts().accountHost}/otp/get_all_passkeys`, authType: AuthType.Access }),

  renamePasskey: (body: Body): Observable<unknown> =>
    Network.post({ url: `${hosts().accountHost}/otp/rename_passkey`, data: body, authType: AuthType.Access }),

  // Both ids are optional, and a call without an argument sends an empty object as the body.
  unbindBiometrics: (body: { bio_device_id?: string; txn_id?: string } = {}): Observable<unknown> =>
    Network.post({ url: `${hosts().accountHost}/otp/unbind_biometric_key`, data: body, authType: AuthType.Access }),
};
