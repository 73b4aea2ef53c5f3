import type { AccountFollower } from '../account/accountFollowers';
import { AppConstants } from '../constants/AppConstants';
import { getClientId } from '../host/clientId';
import { AppsFlyerReport, FirebaseReport, MixpanelReport } from './channels';
import { type Channels, Manager } from './DataReporter';

/** Services that get events. The remote configuration names Mixpanel and Firebase by these words. */
export const DATA_REPORT_CHANNEL = {
  enumAppsflyer: 'appsflyer',
  enumMixpanel: 'channel_mixpanel',
  enumFirebase: 'channel_firebase',
} as const;
export type DATA_REPORT_CHANNEL = (typeof DATA_REPORT_CHANNEL)[keyof typeof DATA_REPORT_CHANNEL];

export type ReportChannels = Channels<DATA_REPORT_CHANNEL>;

const { enumAppsflyer, enumMixpanel, enumFirebase } = DATA_REPORT_CHANNEL;

/**
 * Chooses the services that get an event. An event for all services goes only to Mixpanel while nobody is signed in. An
 * event for named services also goes to Firebase.
 */
function route(manager: Manager<DATA_REPORT_CHANNEL>, channels: ReportChannels): ReportChannels {
  if (channels === 'all') return manager.currentAccount?.userId ? manager.supportedReporterChannels : [enumMixpanel];
  return channels.includes(enumFirebase) ? channels : [...channels, enumFirebase];
}

/** Reports what users do in the app. No caller waits for a report. */
export const ReportManager = new Manager<DATA_REPORT_CHANNEL>(
  {
    [enumAppsflyer]: AppsFlyerReport.instance,
    [enumMixpanel]: MixpanelReport.instance,
    [enumFirebase]: FirebaseReport.instance,
  },
  {
    handleReport: (manager, eventName, params, channels) => [
      eventName,
      { app_id: getClientId(), fpd_id: AppConstants.deviceFpdId, ...params },
      route(manager, channels),
    ],
    afterSetProfile: (manager, loginInfo) =>
      void (loginInfo ? manager.report('app_user_login', loginInfo) : manager.report('app_user_startup')),
    afterRegisteredProfile: (manager) => {
      const { account_type, reg_referral_code, sign_up_date, sign_up_device, device_id } = manager.currentProfile;
      const facts = { account_type, reg_referral_code, sign_up_date, sign_up_device, device_id };
      void manager.report('user_signup', facts);
    },
  },
);

/** Sends the user's profile to the services whenever the account in the store changes. */
export const reportAccount: AccountFollower = {
  userChanged: (account, previous) => {
    if (account.userId) void ReportManager.setProfile(AppConstants.locale, account);
    else if (previous.userId) void ReportManager.reset();
  },
  infoChanged: (account) => void ReportManager.updateProfile(AppConstants.locale, account),
};
