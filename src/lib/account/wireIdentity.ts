/** How far the check of one identity level is. */
export const KYC_RESULTS = [
  'NOT_STARTED',
  'PENDING',
  'REVIEWING',
  'IDV_PASSED',
  'PASSED',
  'FAILED',
  'HALF_FAILED',
] as const;

/** Whether a user owes answers about the origin of their money. */
export const QUESTIONNAIRE_STATES = ['complete', 'required', 'reviewing', 'notRequired'] as const;

/** Identity checks: after the account service's host. */
export const IDENTITY_PATHS = {
  /** GET: how far the user is. */
  record: '/user/get_kyc_info_v3',
  /** POST of the first level. */
  levelOne: '/user/save_kyc_info_v2',
  /** POST of a social security number that was missing. */
  number: '/user/save_kyc_ssn',
  /** GET: admits the user to the vendor's check. */
  vendorToken: '/user/get_sumsub_token_v2',
  /** GET: the same for a lost authenticator. */
  resetOtpToken: '/user/get_resetotp_sumsub_token',
  /** POST: lets a refused user hand in another document. */
  resetLevelTwo: '/user/reset_kyc_level2',
  /** GET with `lat` and `lng`: the name of the state there. */
  place: '/geo',
  /** POST: where a document goes. */
  upload: '/user/get_bank_cert_upload_url_v2',
} as const;

/** The questionnaire about the origin of a user's money: after the wallet service's host. */
export const QUESTIONNAIRE_PATHS = {
  status: '/aml/questionnaire_status/',
  questions: '/aml/questions/',
  answers: '/aml/answers/',
} as const;

/** The test build's stand-in for the identity vendor hands documents in here: a path of the sandbox exchange. */
export const TEST_VENDOR_PATH = '/identity-vendor';
