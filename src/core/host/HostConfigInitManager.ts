import { firstValueFrom } from 'rxjs';
import { reloadApp } from '@/platform/reload';
import type { WayOn } from '../navigation/wayOn';
import { LocalStorageKey } from '../storage/LocalStorageKey';
import { LocalStorageManager } from '../storage/LocalStorageManager';
import { selectHostVersion } from './HostConfig';
import { EConfigVersion } from './hostTables';

interface StoredAccount {
  userId?: string;
  app?: string;
}

const isVersion = (value: unknown): value is EConfigVersion =>
  value === EConfigVersion.v1 || value === EConfigVersion.v2;

const RESTART_WAIT = 100;

/** Chooses at start-up which edition's hosts this device uses, and switches between the editions. */
export class HostConfigInitManager {
  static readonly share = new HostConfigInitManager();

  ready = false;
  private version: EConfigVersion = EConfigVersion.v2;
  private readonly waiting: (() => void)[] = [];
  private installAccountClient = () => {};

  get configVersion(): EConfigVersion {
    return this.version;
  }

  /** Changes the edition for this run only; `setHostConfig` also stores the choice. */
  set configVersion(version: EConfigVersion) {
    this.version = version;
    selectHostVersion(version);
  }

  /**
   * Takes the function that sets up the account client for the chosen edition. It runs before the callbacks of
   * `onReady`.
   */
  setAccountClientInstaller(install: () => void): void {
    this.installAccountClient = install;
  }

  async start(): Promise<void> {
    this.configVersion = await this.choose();
    this.ready = true;
    this.installAccountClient();
    // Each callback runs on its own: one that fails must not keep the app on its start view.
    for (const callback of this.waiting) setTimeout(callback, 1);
  }

  onReady(callback: () => void): void {
    if (this.ready) callback();
    else this.waiting.push(callback);
  }

  /**
   * Stores the edition for the next start. Call it before an account of the other edition is stored: if the app closes
   * in between, the next start must not send that account to this edition's services, which don't know it.
   */
  readonly keepVersion = (version: EConfigVersion): Promise<void> =>
    LocalStorageManager.set(LocalStorageKey.HOST_CONFIG_CACHE, version);

  /** Changes the edition for good and restarts the app, which then opens `backRouterName`. */
  async setHostConfig(version: EConfigVersion, wayOn: WayOn = {}): Promise<void> {
    this.configVersion = version;
    const { backRouterName, backRouterParams = {} } = wayOn;
    await Promise.all([
      this.keepVersion(version),
      backRouterName && LocalStorageManager.set(LocalStorageKey.BACK_ROUTER_NAME, backRouterName),
      LocalStorageManager.setObject(LocalStorageKey.BACK_ROUTER_PARAMS, backRouterParams),
      new Promise((resolve) => setTimeout(resolve, RESTART_WAIT)),
    ]);
    reloadApp();
  }

  private async choose(): Promise<EConfigVersion> {
    const [stored, account] = await Promise.all([
      firstValueFrom(LocalStorageManager.get(LocalStorageKey.HOST_CONFIG_CACHE)),
      firstValueFrom(LocalStorageManager.getObject<StoredAccount>(LocalStorageKey.KEY_ACCOUNT_INFO, {})),
    ]);
    // An account without an edition was stored before there were two editions.
    if (account.userId && !account.app) {
      await Promise.all([
        LocalStorageManager.setObject(LocalStorageKey.KEY_ACCOUNT_INFO, { ...account, app: EConfigVersion.v1 }),
        LocalStorageManager.set(LocalStorageKey.HOST_CONFIG_CACHE, EConfigVersion.v1),
      ]);
      return EConfigVersion.v1;
    }
    if (isVersion(stored)) return stored;
    void this.keepVersion(EConfigVersion.v2);
    return EConfigVersion.v2;
  }
}

export function useAppEnvVersion() {
  // Components needn't follow the edition: the app restarts after each change of edition.
  const appVersion = HostConfigInitManager.share.configVersion;
  return { appVersion, isV1: appVersion === EConfigVersion.v1, isV2: appVersion === EConfigVersion.v2 };
}
