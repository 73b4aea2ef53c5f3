import { keyFrom } from '@/core/i18n/translate';
import type { MessageKey } from '@/locales/en';

/** Reasons for a refusal, the most important first. That one heads the explanation. */
const BY_WEIGHT = [
  'BLOCKLIST',
  'AGE_REQUIREMENT_MISMATCH',
  'WRONG_USER_REGION',
  'DUPLICATE',
  'UNSATISFACTORY_PHOTOS',
  'GRAPHIC_EDITOR',
  'EXPIRATION_DATE',
  'BAD_PROOF_OF_IDENTITY',
  'BAD_SELFIE',
] as const;

export const NOT_SUPPORT_PROVINCE = 'NOT_SUPPORT_PROVINCE';
export const WRONG_USER_REGION = 'WRONG_USER_REGION';

/** The most important reason that the user may be told. They aren't told that they are suspected of fraud. */
export const headReason = (reasons: readonly string[]): string | undefined =>
  BY_WEIGHT.find((code) => reasons.includes(code));

export const reasonKey = (reason: string | undefined): MessageKey =>
  keyFrom(`kyc_failed_reason:${reason ?? 'DEFAULT'}`);

/** Texts in traditional Chinese for the codes of the reasons: the reviewers' own texts are in English. */
const TRADITIONAL: Readonly<Record<string, string>> = {
  WRONG_USER_REGION: '您所在的地區目前不提供服務。',
  UNSATISFACTORY_PHOTOS: '照片不清晰或不完整，請重新拍攝。',
  DUPLICATE: '此身分已在另一個帳戶完成驗證。',
  BLOCKLIST: '無法通過驗證，請聯絡客服。',
  AGE_REQUIREMENT_MISMATCH: '您尚未達到最低年齡要求。',
  GRAPHIC_EDITOR: '請上傳未經編輯的原始照片。',
  EXPIRATION_DATE: '證件已過期，請使用有效證件。',
  BAD_PROOF_OF_IDENTITY: '證件不符合要求，請使用其他證件。',
  BAD_SELFIE: '自拍照不清晰，請在光線充足處重新拍攝。',
};

/** Text with all reasons, each once and on a line of its own. */
export function reasonText(locale: string, reasons: readonly string[], details: readonly string[]): string {
  const lines = locale === 'zh-TW' ? reasons.map((code) => TRADITIONAL[code]) : details;
  return [...new Set(lines)].map((line) => (line ? `${line} \n` : '')).join('');
}
