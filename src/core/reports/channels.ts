/*
 * Gives three vendors' kits the one shape that `ReportManager` works with. Each class has one
 * shared instance, and its sending methods wait for the kit before they call it. The classes
 * differ mainly in how they pass on a profile: AppsFlyer gets the id apart from the rest, Mixpanel
 * gets everything in one call, and Firebase gets only values of certain types.
 */
import { type AppsFlyer, startAppsFlyer } from '@/platform/appsFlyer';
import { type Mixpanel, startMixpanel } from '@/platform/mixpanel';
import { APP_STORE_IDS, REPORT_KEYS } from '../settings';
import { LocalStorageKey } from '../storage/LocalStorageKey';
import { LocalStorageManager } from '../storage/LocalStorageManager';
import { type ChannelReporter, type ReportValues, ThirdPartySDKInitializer } from './DataReporter';
import { firebaseKit } from './firebaseKit';

export class AppsFlyerReport implements ChannelReporter {
  static readonly instance = new AppsFlyerReport();
  private readonly sdk = new ThirdPartySDKInitializer<AppsFlyer>(() =>
    startAppsFlyer({
      devKey: REPORT_KEYS.appsFlyer,
      appId: APP_STORE_IDS.ios,
      // Nothing waits for this write, so the source may reach the storage after the first events
      // are sent.
      onMediaSource: (source) => void LocalStorageManager.set(LocalStorageKey.KEY_APP_INSTALL_MEDIA_SOURCE, source),
    }),
  );

  init = (force?: boolean) => this.sdk.init(force);

  async report(eventName: string, params: ReportValues): Promise<void> {
    (await this.sdk.getSDKAsync()).logEvent(eventName, params);
  }

  registerProfile = (profile: ReportValues) => this.setProfile(profile);

  async setProfile(profile: ReportValues): Promise<void> {
    // The kit takes the id as text, so a numeric id such as 42 becomes '42'.
    (await this.sdk.getSDKAsync()).setCustomerUserId(String(profile.user_id));
    await this.updateProfile(profile);
  }

  /**
   * Leaves the customer id as it is, so a change of user has to go through `setProfile`.
   */
  async updateProfile(profile: ReportValues): Promise<void> {
    (await this.sdk.getSDKAsync()).setAdditionalData(profile);
  }

  /** Does nothing: the source of the install stays the same, whoever signs out. */
  async reset(): Promise<void> {}
}

export class MixpanelReport implements ChannelReporter {
  static readonly instance = new MixpanelReport();
  private readonly sdk = new ThirdPartySDKInitializer<Mixpanel>(() => startMixpanel(REPORT_KEYS.mixpanel));

  init = (force?: boolean) => this.sdk.init(force);

  async report(eventName: string, params: ReportValues): Promise<void> {
    (await this.sdk.getSDKAsync()).track(eventName, params);
  }

  registerProfile = (profile: ReportValues) => this.setProfile(profile);
  updateProfile = (profile: ReportValues) => this.setProfile(profile);

  async setProfile(profile: ReportValues): Promise<void> {
    (await this.sdk.getSDKAsync()).setPeople(profile);
  }

  async reset(): Promise<void> {
    (await this.sdk.getSDKAsync()).reset();
  }
}

/**
 * Has no kit of its own: it uses the shared `firebaseKit`, so `init` here concerns the same kit
 * that `analytics.ts` sends through.
 */
export class FirebaseReport implements ChannelReporter {
  static readonly instance = new FirebaseReport();

  init = (force?: boolean) => firebaseKit.init(force);

  async report(eventName: string, params: ReportValues): Promise<void> {
    (await firebaseKit.getSDKAsync()).logEvent(eventName, params);
  }

  registerProfile = (profile: ReportValues) => this.setProfile(profile);
  updateProfile = (profile: ReportValues) => this.setProfile(profile);

  async setProfile(profile: ReportValues): Promise<void> {
    const { user_id, media_source: mediaSource } = profile;
    const kit = await firebaseKit.getSDKAsync();
    kit.setUserId(String(user_id));
    if (typeof mediaSource === 'string' && mediaSource) kit.setUserProperty('media_source', mediaSource);
    const properties: Record<string, string | null> = {};
    for (const [name, value] of Object.entries(profile)) {
      // Only text and null pass; numbers, booleans and objects are left out. A null `media_source`
      // is skipped, so it can't replace a source that was set before. For example, { level: 3,
      // nickname: null, media_source: null } becomes { nickname: null }.
      if (typeof value === 'string' || (value === null && name !== 'media_source')) properties[name] = value;
    }
    kit.setUserProperties(properties);
  }

  async reset(): Promise<void> {
    (await firebaseKit.getSDKAsync()).resetAnalyticsData();
  }
}
