import { map, type Observable } from 'rxjs';
import { hosts } from '../common/dependency';
import { ObservableUtils } from '../common/ObservableUtils';
import { expecting, flag, type ReadBy, recordOf, text } from '../common/readers';
import { requestData } from '../common/request';
import type { KycDocType } from './kycVocabulary';
import { type Question, type QuestionnaireStatus, readQuestionnaireStatus, readQuestions } from './questionnaire';
import { IDENTITY_PATHS, QUESTIONNAIRE_PATHS } from './wireIdentity';

const account = (path: string): string => hosts().accountHost + path;
const wallet = (path: string): string => hosts().walletApiHost + path;

const readToken = recordOf({ token: text }, 'token');
const tokenOf = (answer: Observable<unknown>): Observable<string> =>
  answer.pipe(
    map(expecting(readToken)),
    map(({ token }) => token),
  );

const readUploadPlace = recordOf({ uploaded: flag, filename: text, url: text }, 'filename');
type UploadPlace = ReadBy<typeof readUploadPlace>;

/**
 * Data for identity level 1 by documents. The Social Security number is written NNN-NN-NNNN, and the app stores it
 * nowhere.
 */
interface LevelOneForm {
  userId: string;
  site: 'USA';
  country: 'USA';
  documentType: KycDocType;
  profile: { ssnTin: string };
}

/** Data for identity level 1 by phone, in other editions. The code came by text message or by call. */
export interface PhoneLevelOneForm {
  userId: string;
  /** Phone number with "+" and the area code. */
  phone: string;
  country: string;
  site: 'MAIN';
  formInfo: never[];
  sms_code?: string;
  sms_code_id?: string;
  voice_code?: string;
  voice_code_id?: string;
}

export interface StatusQuery {
  amount?: string;
  withdraw_type?: string;
}

/** Calls for identity verification. */
export const IdentityService = {
  saveKYCLevel1: (form: LevelOneForm | PhoneLevelOneForm): Observable<unknown> =>
    ObservableUtils.post(account(IDENTITY_PATHS.levelOne), form, undefined, true),

  saveSsn: (ssn: string): Observable<unknown> =>
    ObservableUtils.postV2(account(IDENTITY_PATHS.number), { ssn }, undefined, true),

  /** Token that opens the vendor's check of documents. `region` is a country code of three letters. */
  queryKYCAccessToken: (userId: string, region?: string): Observable<string> =>
    tokenOf(ObservableUtils.get(account(IDENTITY_PATHS.vendorToken), { userId, kyc_region: region }, undefined, true)),

  /** Token that opens the vendor's check of the face, for users who have lost their authenticator. */
  getResetOtpSumsubToken: (): Observable<string> =>
    tokenOf(ObservableUtils.get(account(IDENTITY_PATHS.resetOtpToken), undefined, undefined, true)),

  resetKycLevel2: (docType: KycDocType): Observable<unknown> =>
    ObservableUtils.postV2(account(IDENTITY_PATHS.resetLevelTwo), { docType }, undefined, true),

  /** Name of the state at the phone's position. */
  getPlace: ({ lat, lng }: { lat: number; lng: number }): Observable<{ state?: string }> =>
    requestData('GET', `${account(IDENTITY_PATHS.place)}?lat=${lat}&lng=${lng}`, { commonParams: false }).pipe(
      map(expecting(recordOf({ state: text }))),
    ),

  /**
   * Address for the upload of a document. `file_hash` is the MD5 hash of its bytes: the store may have the file
   * already.
   */
  getUploadPlace: (content_type: string, file_hash: string): Observable<UploadPlace> =>
    ObservableUtils.post(account(IDENTITY_PATHS.upload), { content_type, file_hash }, undefined, true).pipe(
      map(expecting(readUploadPlace)),
    ),

  getQuestionnaireStatus: (query: StatusQuery = {}): Observable<QuestionnaireStatus> =>
    ObservableUtils.getV2(wallet(QUESTIONNAIRE_PATHS.status), { type: 'asset', ...query }, undefined, true).pipe(
      map(expecting(readQuestionnaireStatus)),
    ),

  getQuestions: (): Observable<Question[]> =>
    ObservableUtils.getV2(wallet(QUESTIONNAIRE_PATHS.questions), { type: 'asset' }, undefined, true).pipe(
      map(expecting(readQuestions)),
    ),

  /** Sends the answers of a questionnaire. Each `value` is JSON: a list of texts. */
  answerQuestions: (userId: string, questionnaire: { key: string; value: string }[]): Observable<unknown> =>
    ObservableUtils.postV2(
      wallet(QUESTIONNAIRE_PATHS.answers),
      { userId, type: 'asset', questionnaire },
      undefined,
      true,
    ),
};
