import { named } from '../common/named';
import { flag, listOf, number, oneOf, type ReadBy, type Reader, recordOf, text } from '../common/readers';
import { KYC_RESULTS } from './wireIdentity';

/** States of the check for one identity level. */
export const KYCLevelStatus = named(...KYC_RESULTS);
export type KYCLevelStatus = keyof typeof KYCLevelStatus;

export const VerifyFaceResult = named('NOT_STARTED', 'PENDING', 'PASSED', 'RESUBMISSION', 'FAILED');
export type VerifyFaceResult = keyof typeof VerifyFaceResult;

export enum KycLevel {
  lv0 = 0,
  lv1 = 1,
  lv2 = 2,
}

export enum KycUserLevel {
  lv0 = 0,
  lv99 = 99,
}

export const KycDocType = named('ID_CARD', 'PASSPORT', 'DRIVING_LICENSE', 'RESIDENCE_PERMIT', 'OTHER');
export type KycDocType = keyof typeof KycDocType;

const readLevel = recordOf(
  {
    level: number,
    result: oneOf(Object.values(KYCLevelStatus)),
    failReason: listOf(text),
    failReasonDetails: listOf(text),
  },
  'level',
  'result',
);
export type KycLevelInfo = ReadBy<typeof readLevel>;

const readKycFields = recordOf({
  kycInfo: recordOf({
    levelInfo: listOf(readLevel),
    /** Country code of three letters. */
    region: text,
    province: text,
    /** Class of the user, which decides the limits. */
    userLevel: number,
    userInfo: recordOf({
      /** Date of birth: year, month, day. */
      dob: text,
      firstName: text,
      middleName: text,
      lastName: text,
      docInfo: listOf(recordOf({ docNumber: text, docType: text })),
    }),
  }),
  isOpenRegion: flag,
  isNewUser: flag,
  isNewRule: flag,
  kycLevel: number,
});

/** The service's data about a user's identity. It contains passport numbers, so it is never stored. */
export interface KycInfo extends ReadBy<typeof readKycFields> {
  /** State of identity level 2. */
  lv2Info?: KycLevelInfo;
  isOpenRegion: boolean;
  isNewUser: boolean;
  isNewRule: boolean;
  kycLevel: number;
}

/** Takes the place of the record until the service has answered. */
export const UNKNOWN_KYC: KycInfo = { isNewRule: false, isOpenRegion: false, isNewUser: false, kycLevel: 0 };

export const readKycInfo: Reader<KycInfo> = (value) => {
  const fields = readKycFields(value);
  const lv2Info = fields?.kycInfo?.levelInfo?.find(({ level }) => level === 2);
  return fields && { ...UNKNOWN_KYC, ...fields, lv2Info };
};

export const RedPacketType = { Random: 'random', Certain: 'certain' } as const;

/** Channels of deposits and withdrawals. */
export const DwChannel = {
  COIN: 'COIN',
  FBO: 'FBO',
  KGI: 'KGI',
  CIRCLE: 'CIRCLE',
  CIRCLE_ACH: 'CIRCLE-ACH',
  CIRCLE_CARD: 'CIRCLE-CARD',
} as const;

export const DwCheckType = named(
  ...(['DEPOSIT_ROLLING_QUOTA_CHECK', 'DEPOSIT_SINGLE_AMOUNT_CHECK', 'WITHDRAWAL_ROLLING_QUOTA_CHECK'] as const),
  ...(['WITHDRAWAL_SINGLE_AMOUNT_CHECK', 'COINOUT_ROLLING_QUOTA_CHECK', 'COINOUT_TPLUSN_QUOTA_CHECK'] as const),
);

export const DwQuotaPeriod = { day: 'day', day30: '30day', week: 'week', month: 'month' } as const;
