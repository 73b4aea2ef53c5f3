/*
 * Sends events and user profiles to a set of reporters side by side. The profile methods share one
 * path: they note the account, wait for a profile that needs two stored values, and give up if the
 * user id has changed by then. Events take their user id from that same noted account, so until a
 * profile method has run, none is added. Clearing the account, as init and reset do, thus both
 * ends the tagging and lets the same user's profile be set again. A separate class starts a
 * service's kit and shares a running start among its callers.
 */
import { firstValueFrom } from 'rxjs';
import { AccountInfoTag } from '@/lib/account/accountVocabulary';
import type { AccountInfo } from '../account/accountInfo';
import { AppConstants } from '../constants/AppConstants';
import { getClientId } from '../host/clientId';
import { getReferralCode } from '../referral/localReferralCode';
import { LocalStorageKey } from '../storage/LocalStorageKey';
import { LocalStorageManager } from '../storage/LocalStorageManager';

export type ReportValues = Record<string, unknown>;

/** A service that gets events and profiles. */
export interface ChannelReporter {
  init(force?: boolean): Promise<unknown>;
  report(eventName: string, params: ReportValues): Promise<void>;
  registerProfile(profile: ReportValues): Promise<void>;
  setProfile(profile: ReportValues): Promise<void>;
  updateProfile(profile: ReportValues): Promise<void>;
  reset(): Promise<void>;
}

export type Channels<C extends string> = 'all' | readonly C[];
type ReportedEvent<C extends string> = [eventName: string, params: ReportValues, channels: Channels<C>];

export interface ManagerOptions<C extends string> {
  /**
   * Gets the event with the user id already in its values. What it returns is sent instead: name,
   * values and channels alike.
   */
  handleReport?: (manager: Manager<C>, ...event: ReportedEvent<C>) => ReportedEvent<C>;
  /**
   * Runs once the services have settled, even if some of them failed.
   */
  afterSetProfile?: (manager: Manager<C>, loginInfo?: ReportValues) => void;
  afterRegisteredProfile?: (manager: Manager<C>) => void;
}

/**
 * Tells the two forms of the second argument of `report` apart: an array there is taken for
 * channels, not for values.
 */
export const isChannels = <C extends string>(value: ReportValues | Channels<C>): value is Channels<C> =>
  value === 'all' || Array.isArray(value);

/**
 * Sends events and the signed-in user's profile to several services at once. A service that fails doesn't disturb the
 * others.
 */
export class Manager<C extends string> {
  readonly supportedReporterChannels: readonly C[];
  /**
   * Set before the profile methods wait, so that they can notice afterwards that the user has
   * changed.
   */
  currentAccount: Partial<AccountInfo> | undefined;
  /**
   * Last profile handed to the services, with which `updateProfile` compares the next one.
   */
  currentProfile: ReportValues = {};

  constructor(
    readonly reporters: Record<C, ChannelReporter>,
    private readonly options: ManagerOptions<C> = {},
  ) {
    this.supportedReporterChannels = Object.keys(reporters) as C[];
  }

  async init(channels: Channels<C> = 'all', force?: boolean): Promise<void> {
    this.currentAccount = undefined;
    await this.runOn(channels, (reporter) => reporter.init(force));
  }

  async reset(channels: Channels<C> = 'all'): Promise<void> {
    this.currentAccount = undefined;
    await this.runOn(channels, (reporter) => reporter.reset());
  }

  /** Reports an event. For an event without values, the channels can come second. */
  async report(eventName: string, values: ReportValues | Channels<C> = {}, channels?: Channels<C>): Promise<void> {
    const given = isChannels(values) ? {} : values;
    // Channels in second place win over a third argument: `report('open', ['a'])` sends empty
    // values to `a` alone.
    const selected = isChannels(values) ? values : (channels ?? 'all');
    const userId = this.currentAccount?.userId;
    // The id is spread last, so it replaces a `userId` among the given values.
    const event: ReportedEvent<C> = [eventName, userId ? { ...given, userId } : given, selected];
    const [name, params, to] = this.options.handleReport?.(this, ...event) ?? event;
    await this.runOn(to, (reporter) => reporter.report(name, params));
  }

  /** Sends the profile of a user who has just signed in, or who was signed in when the app started. */
  async setProfile(
    locale: string,
    account: Partial<AccountInfo>,
    extra: ReportValues = {},
    loginInfo?: ReportValues,
  ): Promise<void> {
    if (!this.isNewUser(account)) return;
    this.currentAccount = account;
    const profile = await formatLoginProfile(locale, account, extra);
    // Storage was read in between. Without this check, a user who has left could overwrite the
    // profile of the next one.
    if (!this.isCurrent(account)) return;
    this.currentProfile = profile;
    await this.runOn('all', (reporter) => reporter.setProfile(profile));
    this.options.afterSetProfile?.(this, loginInfo);
  }

  /**
   * Unlike `setProfile`, this accepts the user who is already current, and sends only when a field
   * differs.
   */
  async updateProfile(locale: string, account: Partial<AccountInfo>, extra: ReportValues = {}): Promise<void> {
    if (!account.userId) return;
    this.currentAccount = account;
    const profile = await formatLoginProfile(locale, account, extra);
    if (!this.isCurrent(account)) return;
    // Compared by strict equality, so an object built anew in `extra` counts as a change.
    if (Object.entries(profile).every(([field, value]) => this.currentProfile[field] === value)) return;
    this.currentProfile = profile;
    await this.runOn('all', (reporter) => reporter.updateProfile(profile));
  }

  async registerProfile(locale: string, account: Partial<AccountInfo>, extra: ReportValues = {}): Promise<void> {
    if (!this.isNewUser(account)) return;
    this.currentAccount = account;
    const profile = await formatRegisterProfile(locale, account, extra);
    if (!this.isCurrent(account)) return;
    this.currentProfile = profile;
    await this.runOn('all', (reporter) => reporter.registerProfile(profile));
    this.options.afterRegisteredProfile?.(this);
  }

  /**
   * False without an id, so a signed-out account never gets a profile, and false for the user
   * already noted, so repeated calls send nothing.
   */
  private isNewUser({ userId }: Partial<AccountInfo>): boolean {
    return Boolean(userId) && userId !== this.currentAccount?.userId;
  }

  /** Whether this is still the signed-in user: they may have signed out while the profile was put together. */
  private isCurrent({ userId }: Partial<AccountInfo>): boolean {
    return userId === this.currentAccount?.userId;
  }

  private runOn(channels: Channels<C>, command: (reporter: ChannelReporter) => Promise<unknown>): Promise<unknown> {
    const selected = channels === 'all' ? this.supportedReporterChannels : channels;
    // The async wrapper turns even a synchronous throw into a rejection, and `allSettled` absorbs
    // it. Callers therefore wait for the slowest service but never see a failure.
    return Promise.allSettled(selected.map(async (channel) => command(this.reporters[channel])));
  }
}

/** Starts a service's kit once; after a failure the next call tries again. */
export class ThirdPartySDKInitializer<Kit> {
  private kit: Kit | undefined;
  private pending: Promise<Kit> | undefined;

  constructor(private readonly start: () => Promise<Kit>) {}

  async init(force = false): Promise<Kit> {
    if (this.kit) return this.kit;
    // Calls that come during a start share its promise. `force` starts anew despite a pending one,
    // but not once a kit is there.
    if (!this.pending || force) this.pending = this.start();
    try {
      this.kit = await this.pending;
      return this.kit;
    } catch (error) {
      // A rejected promise left here would fail every later call that isn't forced.
      this.pending = undefined;
      throw error;
    }
  }

  getSDKAsync(): Promise<Kit> {
    return this.init();
  }
}

/**
 * Drops undefined fields only; null, 0 and empty text are sent.
 */
const withoutGaps = (record: ReportValues): ReportValues =>
  Object.fromEntries(Object.entries(record).filter(([, value]) => value !== undefined));

async function formatLoginProfile(
  locale: string,
  account: Partial<AccountInfo>,
  extra: ReportValues,
): Promise<ReportValues> {
  const [mediaSource, localCode] = await Promise.all([
    firstValueFrom(LocalStorageManager.get(LocalStorageKey.KEY_APP_INSTALL_MEDIA_SOURCE, '')),
    firstValueFrom(getReferralCode()),
  ]);
  const master = account.accounts?.find((each) => each.account_info_tag === AccountInfoTag.master);
  // The account's own referral code goes before the stored one. Without a rebate level the text
  // 'null' is sent, as undefined would be dropped. `extra` comes last and can replace any field.
  return withoutGaps({
    locale,
    user_id: account.userId,
    device_id: AppConstants.deviceId,
    app_version: getClientId(),
    account_type: master?.account_type,
    vip_status: account.membership,
    referral_code: account.referralCode ?? localCode ?? '',
    nickname: account.nickname,
    media_source: mediaSource,
    rebate_level: account.rebateLevel ? account.rebateLevel.currentLevel.level : 'null',
    ...extra,
  });
}

/**
 * Passes no `extra` to the login profile and spreads it here instead, so that it can replace the
 * sign-up fields, too.
 */
const formatRegisterProfile = async (
  locale: string,
  account: Partial<AccountInfo>,
  extra: ReportValues,
): Promise<ReportValues> =>
  withoutGaps({
    ...(await formatLoginProfile(locale, account, {})),
    sign_up_device: 'app',
    sign_up_date: account.createTime ?? Date.now(),
    ...extra,
  });
