import { readSignInName } from '@/lib/account/accountVocabulary';
import { WhiteListStatus } from '@/lib/account/wireWhiteList';
import { anything, flag, listOf, mapOf, number, oneOf, type Reader, recordOf, text } from '@/lib/common/readers';
import { EConfigVersion } from '../host/hostTables';
import { LocalStorageKey } from '../storage/LocalStorageKey';
import { LocalStorageManager } from '../storage/LocalStorageManager';
import { type AccountInfo, AccountRiskLevel, KYCStatus, OtpState, type RememberedSignIn } from './accountInfo';
import { readFavourites } from './favourites';
import { readMembership, readRebateLevel } from './membershipLevels';

/**
 * The account data that is stored on the device. The identity record isn't stored, since it holds passport numbers;
 * only the status of the user's identity is.
 */
type StoredAccount = Partial<Omit<AccountInfo, 'kycData' | 'validKYCLevelInfo'>>;

const remembered = {
  isSavedPrevious: flag,
  previousAccounts: listOf(readSignInName),
  phoneAreaCode: text,
  countryInfo: recordOf(
    { code: text, name: text, cname: text, twName: text, codeAlpha3: text, phoneAreaCode: text },
    ...(['code', 'name', 'cname', 'twName', 'codeAlpha3', 'phoneAreaCode'] as const),
  ),
};

export const readRemembered: Reader<RememberedSignIn> = recordOf(remembered);

const readAccount: Reader<StoredAccount> = recordOf({
  ...remembered,
  userId: text,
  uid: text,
  accounts: listOf(readSignInName),
  nickname: text,
  avatar: text,
  createTime: number,
  migrateTime: number,
  thirdType: flag,
  apiKey: recordOf({ exchange: text, key_id: text, alias: text }, 'alias'),
  otpState: oneOf(Object.values(OtpState)),
  referralCode: text,
  profitModel: anything,
  kycStatus: oneOf(Object.values(KYCStatus)),
  riskLevel: oneOf(Object.values(AccountRiskLevel)),
  membership: readMembership,
  favoriteSymbols: readFavourites,
  fsaRiskPlanStatus: anything,
  passLCExam: flag,
  rebateLevel: readRebateLevel,
  whitelistStatus: oneOf(Object.values(WhiteListStatus)),
  permissionInfo: mapOf(flag),
  app: oneOf(Object.values(EConfigVersion)),
});

export async function storeAccount({ kycData, validKYCLevelInfo, ...account }: AccountInfo): Promise<void> {
  const { KEY_ACCOUNT_INFO } = LocalStorageKey;
  try {
    await LocalStorageManager.writeItem(KEY_ACCOUNT_INFO, JSON.stringify(account));
  } catch {
    // After a sign-out the old record must go, even if there is no room to write the new one.
    if (!account.userId) await LocalStorageManager.removeItem(KEY_ACCOUNT_INFO);
  }
}

/** Reads the stored account. Without `userId` nobody was signed in; `undefined` when the storage can't be read. */
export async function readStoredAccount(): Promise<StoredAccount | undefined> {
  try {
    const stored = await LocalStorageManager.readItem(LocalStorageKey.KEY_ACCOUNT_INFO);
    return stored === null ? {} : readAccount(JSON.parse(stored));
  } catch {
    return undefined;
  }
}
