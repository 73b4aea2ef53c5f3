/*
 * Turns actions of screens and packages into named events with values and hands them to
 * `ReportManager`. Nearly everything passes through `reportEvent`, which drops the promise, so
 * callers go on at once. The balance report does more: it also updates the user's profile, and a
 * mark in local storage decides whether its second event goes out.
 */
import { firstValueFrom } from 'rxjs';
import type { AccountInfo } from '../account/accountInfo';
import { AppConstants } from '../constants/AppConstants';
import { LocalStorageManager } from '../storage/LocalStorageManager';
import { isChannels, type ReportValues } from './DataReporter';
import type { ReportUnbindGoogle2FAKeyEnum } from './eventNames';
import { DATA_REPORT_CHANNEL, type ReportChannels, ReportManager } from './ReportManager';

const { enumAppsflyer, enumFirebase, enumMixpanel } = DATA_REPORT_CHANNEL;

/** Reports an event. The packages in `src/lib` may leave out the channels and pass the values second. */
function reportEvent(eventName: string, to: ReportChannels | ReportValues = {}, params: ReportValues = {}): void {
  // Without channels, both sets of values are merged, and `params` wins where a name is in both.
  void (isChannels(to)
    ? ReportManager.report(eventName, params, to)
    : ReportManager.report(eventName, { ...to, ...params }));
}

/**
 * The bounds must rise, because the search takes the first one that fits: with 50_000 in front, a
 * total of 5 would get level 300. A bound belongs to its own level, so exactly 10 still gives
 * 0.03.
 */
const LEVELS: [most: number, level: number][] = [
  [10, 0.03],
  [100, 0.3],
  [1000, 3],
  [10_000, 30],
  [50_000, 300],
];
const HIGHEST_LEVEL = 1500;

/**
 * A total of 10.01 passes the bound 10 and stops at 100, which gives 0.3. A negative total or NaN
 * fails the first check and ends at 1500, like a total above 50_000. Because of `||`, a level of 0
 * in the table would turn into 1500 too.
 */
export const balanceLevelOf = (totalUSD: number): number =>
  (totalUSD >= 0 && LEVELS.find(([most]) => totalUSD <= most)?.[1]) || HIGHEST_LEVEL;

/**
 * Stored mark that a user's balance level was reported. The mark stays on the device after a sign-out, so it holds no
 * amount. Earlier versions stored the amount itself.
 */
const REPORTED = 'yes';

/** Reports roughly how much a user holds: one event for each user and device, and another one at every change. */
async function updateUserBalanceLevel(account: AccountInfo, totalUSD: number): Promise<void> {
  const balanceLevel = balanceLevelOf(totalUSD);
  reportEvent('user_balance_1', { balanceLevel });
  void ReportManager.updateProfile(AppConstants.locale, account, { balanceLevel });
  const key = `user_balance_2_id:${account.userId}`;
  const before = await firstValueFrom(LocalStorageManager.get(key));
  // The event and the profile update above go out at every call; only what follows depends on the
  // mark.
  if (before === REPORTED) return;
  // This also overwrites an amount that is still stored, so the amount leaves the device.
  void LocalStorageManager.set(key, REPORTED);
  // A stored amount shows that the event was sent before, so only a user without any entry gets it
  // now.
  if (!before) reportEvent('user_balance_2', { balanceLevel });
}

function reportWebViewContentInfo(
  urlSuffix: string,
  loadStart: unknown,
  loadEnd: unknown,
  preview: unknown,
  quite: unknown,
): void {
  const { deviceId, os, locale, model, version, screenWidth, screenHeight } = AppConstants;
  const device = { deviceId, platform: os, locale, model, version, screen: `${screenWidth}x${screenHeight}` };
  const page = { urlSuffix, loadStart, loadEnd, preview, quite };
  // Naming all three services sends the event to each of them even while nobody is signed in, when
  // an event for 'all' would reach Mixpanel alone.
  reportEvent('webview_content_report', [enumAppsflyer, enumFirebase, enumMixpanel], { ...page, ...device });
}

/** Reports that screens and packages send with one call. None of them throws an error. */
export const ReportUtils = {
  reportEvent,
  updateUserBalanceLevel,
  reportWebViewContentInfo,
  reportUserSignIn: () => reportEvent('user_sign_in'),
  // The account type is that of the first entry in `accounts`; without entries it stays undefined
  // and the event is still sent.
  reportUserSignUp: ({ userId, accounts }: AccountInfo, referralCode?: string) =>
    reportEvent('user_sign_up', {
      user_id: userId,
      account_type: accounts?.[0]?.account_type,
      referral_code: referralCode,
    }),
  reportUnbindGoogle2FA: (key: ReportUnbindGoogle2FAKeyEnum, params?: ReportValues) => reportEvent(key, params),
  reportInviteShare: (kind: string, action: string, target: string) =>
    reportEvent('invite_share', { kind, action, target }),
  reportKYCEnterFrom: (from: string) => reportEvent('kyc_enter', { from }),
  reportDualTrial: (event: string, params: ReportValues) => reportEvent(event, params),
  reportCommunityJoinEvent: (community: string) => reportEvent('community_join', { community }),
  // `params` comes last, so an `order_type` inside it replaces the argument.
  reportOrderFeedEvent: (event: string, orderType: string, params: ReportValues) =>
    reportEvent(event, { order_type: orderType, ...params }),
  reportShareCopyBot: (action: string, orderId: string, orderType: string) =>
    reportEvent('share_copy_bot', { action, order_id: orderId, order_type: orderType }),
  reportOrderShareInfo: (orderId: string | undefined, target: string) =>
    reportEvent('order_share', { order_id: orderId, target }),
  reportSharePicInfo: (action: string, target: string) => reportEvent('picture_share', { action, target }),
  reportFetchPhoneVerifyCode: (success: boolean) => reportEvent('phone_verify_code', { success }),
  reportFeedListKOLContentScan: (contentId: string) => reportEvent('kol_content_scan', { content_id: contentId }),
  // Here `params` is a text that becomes one value of the event, not the set of values that
  // `reportEvent` takes under that name.
  reportBotCreateEvent: (params: string, quote: string, orderType: string, isAiCopy: boolean) =>
    reportEvent('bot_create', { params, quote, order_type: orderType, is_ai_copy: isAiCopy }),
  reportAppraiseAction: (source: string, rated: boolean) => reportEvent('appraise_action', { source, rated }),
  reportUserManualTrade: (base: string, quote: string, orderType: string, side: string) =>
    reportEvent('manual_trade', { base, quote, order_type: orderType, side }),
  reportUserBotStatus: ({ userId }: AccountInfo) => reportEvent('user_has_bots', { user_id: userId }),
  reportLanguageChange: (from: string, to: string) => reportEvent('language_change', { from, to }),
  marketPageTypeSelected: (type: string) => reportEvent('market_page_type', { type }),
  reportCombineKlineDisplay: (first: string, second: string, from: string) =>
    reportEvent('combined_chart', { first, second, from }),
  reportCombineKlineHistoryDelete: (first: string, second: string) =>
    reportEvent('combined_chart_delete', { first, second }),
  reportCombineKlineItemCreateButtonClick: () => reportEvent('combined_chart_create_click'),
  reportCombineKlineItemHistoryButtonClick: () => reportEvent('combined_chart_history_click'),
};
