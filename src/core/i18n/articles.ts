import { MembershipInfo } from '../account/membershipLevels';
import { articles } from '../settings';

const CHINESE = ['zh-TW', 'zh-CN'];
const WITH_KOREAN = [...CHINESE, 'ko'];

/** The address of an article in the reader's language, or in English where it hasn't been translated. */
export const articleUrl = (name: keyof ReturnType<typeof articles>, locale: string, translated = WITH_KOREAN): string =>
  articles()[name].replace('LOCALE', translated.includes(locale) ? locale.toLowerCase() : 'en-us');

/** Article that lists the pairs whose fees count for the user who invited a trader. */
export const getCheckPairListUrl = (locale: string): string => articleUrl('rebatePairs', locale);

export const getVipDiscountUrl = (locale: string): string => articleUrl('vipDiscounts', locale);

/** Article about changes to the fee levels: of levels that users reach by trading, or of those for market makers. */
export const getEmblemFooterButtonUrl = (membership: MembershipInfo, locale: string): string =>
  articleUrl(membership === MembershipInfo.vip0 ? 'vipStandard' : 'makerStandard', locale, CHINESE);
