import { named } from '../common/named';

/** How far the check of one identity level is. */
export const KYCLevelStatus = named(
  ...(['NOT_STARTED', 'PENDING', 'REVIEWING', 'IDV_PASSED', 'PASSED', 'FAILED', 'HALF_FAILED'] as const),
);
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

export interface KycLevelInfo {
  level: number;
  result: KYCLevelStatus;
  failReason?: string[];
  failReasonDetails?: unknown;
}

/** What the service knows of a user's identity. The first record after a sign-in has no `kycInfo`. */
export interface KycInfo {
  kycInfo?: {
    levelInfo?: KycLevelInfo[];
    /** Three-letter code of the country. */
    region?: string;
    province?: string;
    userInfo?: { dob?: string; docInfo?: { docNumber: string; docType: string }[] };
  };
  /** The entry of level 2. */
  lv2Info?: KycLevelInfo;
  isOpenRegion: boolean;
  isNewUser: boolean;
  isNewRule: boolean;
  kycLevel: number;
}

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
