/** States of the check for one identity level. */
export const KYC_RESULTS = [
  'NOT_STARTED',
  'PENDING',
  'REVIEWING',
  'IDV_PASSED',
  'PASSED',
  'FAILED',
  'HALF_FAILED',
] as const;

/** States of the questionnaire about the origin of the user's money. */
export const QUESTIONNAIRE_STATES = ['complete', 'required', 'reviewing', 'notRequired'] as const;

/** Paths for identity verification, at the account service. */
export const IDENTITY_PATHS = {
  /** GET answers the user's identity record. */
  record: '/user/get_kyc_info_v3',
  /** POST sends the data for identity level 1. */
  levelOne: '/user/save_kyc_info_v2',
  /** POST adds a missing Social Security number. */
  number: '/user/save_kyc_ssn',
  /** GET answers a token that opens the vendor's check. */
  vendorToken: '/user/get_sumsub_token_v2',
  /** GET answers a token that opens the vendor's check for a lost authenticator. */
  resetOtpToken: '/user/get_resetotp_sumsub_token',
  /** POST lets a refused user hand in another document. */
  resetLevelTwo: '/user/reset_kyc_level2',
  /** GET with `lat` and `lng` answers the name of the state there. */
  place: '/geo',
  /** POST answers the address for the upload of a document. */
  upload: '/user/get_bank_cert_upload_url_v2',
} as const;

/** Paths for the questionnaire about the origin of the user's money, at the wallet service. */
export const QUESTIONNAIRE_PATHS = {
  status: '/aml/questionnaire_status/',
  questions: '/aml/questions/',
  answers: '/aml/answers/',
} as const;

/** Path of the sandbox exchange at which the test build's stand-in for the identity vendor hands in documents. */
export const TEST_VENDOR_PATH = '/identity-vendor';
