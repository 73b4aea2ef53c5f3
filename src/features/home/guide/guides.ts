import { getTopKycLevelData } from '@/core/account/kycStatus';
import type { HomeGuides } from '@/core/config/homeGuide';
import type { KycInfo } from '@/lib/account/kycVocabulary';
import { KYCLevelStatus } from '@/lib/account/kycVocabulary';

export const CommonGuideType = { login: 'login', kyc: 'kyc', deposit: 'deposit' } as const;
export type CommonGuideType = keyof typeof CommonGuideType;

type Guide = NonNullable<HomeGuides['home_banner_sign']>;
export type HomeGuideData = NonNullable<Guide['default']>;
export type GuideButton = NonNullable<HomeGuideData['center']>;

const FILE_NAMES = {
  login: 'home_banner_sign',
  kyc: 'home_banner_kyc',
  deposit: 'home_banner_deposit',
} as const;

/** Texts and buttons of the cards until the operators' file has come, and where that file says nothing. */
const defaultHomeGuideData: Record<CommonGuideType, HomeGuideData> = {
  login: {
    desc: 'Register and get up to 200 USDT',
    highlight: '200 USDT',
    left: { title: 'Register', action: { page_name: 'SignUp', type: 'router', name: 'sign_up' } },
    right: { title: 'Log in', action: { page_name: 'SignIn', type: 'router', name: 'sign_in' } },
  },
  kyc: {
    desc: 'Verify your identity to claim up to 200 USDT!',
    highlight: '200 USDT!',
    center: { title: 'Identity Verify Now', action: { page_name: 'kyc', type: 'router', name: 'kyc' } },
  },
  deposit: {
    desc: 'Deposit now and earn up to 200 USDT with fiat or crypto!',
    highlight: '200 USDT',
    left: { title: 'Receive', action: { page_name: 'Deposit', type: 'router', name: 'receive' } },
    right: { title: 'Deposit Now', action: { page_name: 'deposit', type: 'sheet', name: 'deposit' } },
  },
};

export const getGuideData = (type: CommonGuideType, file: HomeGuides | null): HomeGuideData =>
  file?.[FILE_NAMES[type]]?.default ?? defaultHomeGuideData[type];

/** Whether the user has done their part of the identity check. The exchange's review is no step for them. */
function isVerified({ kycLevel, kycInfo }: KycInfo): boolean {
  const top = getTopKycLevelData(kycInfo?.levelInfo);
  const { PASSED, REVIEWING } = KYCLevelStatus;
  return kycLevel === 2 || (top?.level === 2 && (top.result === PASSED || top.result === REVIEWING));
}

interface Progress {
  /** Undefined until it is known whether somebody is signed in. */
  isSignedIn: boolean | undefined;
  /** Null until the service has told how far the user's identity check is. */
  kycData: KycInfo | null;
  hadDeposit: boolean | undefined;
}

/** A new user's next step. Undefined if they have taken all steps, or while the next one isn't known. */
export function nextGuide({ isSignedIn, kycData, hadDeposit }: Progress): CommonGuideType | undefined {
  if (isSignedIn === undefined) return undefined;
  if (!isSignedIn) return 'login';
  if (!kycData) return undefined;
  if (!isVerified(kycData)) return 'kyc';
  return hadDeposit === false ? 'deposit' : undefined;
}

/** Splits a text so that every second piece is the highlight, in upper or lower case. */
export function highlighted(text: string, highlight: string | undefined): string[] {
  if (!highlight) return [text];
  const pieces: string[] = [];
  const [all, wanted] = [text.toLowerCase(), highlight.toLowerCase()];
  let from = 0;
  for (let at = all.indexOf(wanted); at >= 0; at = all.indexOf(wanted, from)) {
    pieces.push(text.slice(from, at), text.slice(at, at + wanted.length));
    from = at + wanted.length;
  }
  return [...pieces, text.slice(from)];
}
