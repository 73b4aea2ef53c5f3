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

/** The first level by documents. The number is written NNN-NN-NNNN; nothing keeps it. */
interface LevelOneForm {
  userId: string;
  site: 'USA';
  country: 'USA';
  documentType: KycDocType;
  profile: { ssnTin: string };
}

/** The first level by phone, in other editions. The code has come by message or by call. */
export interface PhoneLevelOneForm {
  userId: string;
  /** With "+" and the area code. */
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

/** Calls by which people prove who they are. */
export const IdentityService = {
  saveKYCLevel1: (form: LevelOneForm | PhoneLevelOneForm): Observable<unknown> =>
    ObservableUtils.post(account(IDENTITY_PATHS.levelOne), form, undefined, true),

  saveSsn: (ssn: string): Observable<unknown> =>
    ObservableUtils.post(account(IDENTITY_PATHS.number), { ssn }, undefined, true),

  /** Admits the user to the vendor's check of documents. `region` is a three-letter code. */
  queryKYCAccessToken: (userId: string, region?: string): Observable<string> =>
    tokenOf(ObservableUtils.get(account(IDENTITY_PATHS.vendorToken), { userId, kyc_region: region }, undefined, true)),

  /** The same for the face check of users who have lost their authenticator. */
  getResetOtpSumsubToken: (): Observable<string> =>
    tokenOf(ObservableUtils.get(account(IDENTITY_PATHS.resetOtpToken), undefined, undefined, true)),

  resetKycLevel2: (docType: KycDocType): Observable<unknown> =>
    ObservableUtils.postV2(account(IDENTITY_PATHS.resetLevelTwo), { docType }, undefined, true),

  /** The name of the state at a position of the phone. */
  getPlace: ({ lat, lng }: { lat: number; lng: number }): Observable<{ state?: string }> =>
    requestData('GET', `${account(IDENTITY_PATHS.place)}?lat=${lat}&lng=${lng}`, { commonParams: false }).pipe(
      map(expecting(recordOf({ state: text }))),
    ),

  /** Where a document goes. `hash` is the MD5 of its bytes: the store may hold it already. */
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

  /** Each `value` is JSON: a list of texts. */
  answerQuestions: (userId: string, questionnaire: { key: string; value: string }[]): Observable<unknown> =>
    ObservableUtils.postV2(
      wallet(QUESTIONNAIRE_PATHS.answers),
      { userId, type: 'asset', questionnaire },
      undefined,
      true,
    ),
};
