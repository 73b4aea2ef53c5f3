/*
 * Keeps two switches from a configuration file in one shared object. `init` has to be called to
 * read them; until the file has arrived, or if reading fails for good, the getters answer with
 * their own defaults.
 */
import { flag, recordOf } from '@/lib/common/readers';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import { fetchConfigFile } from './remoteConfig';

const RETRIES = 3;

const readFlags = recordOf({ show_combo_alert_1: flag, show_trade_alert: flag });

/** Two switches that the operators turn without a release. Each start of the app reads them again. */
export class CloudStats {
  static readonly shared = new CloudStats();
  private statsInfo: { show_combo_alert: boolean; show_trade_alert: boolean } | undefined;

  init(): void {
    requestWithRetry(() => fetchConfigFile('/cloudCfg.json'), { name: 'cloudCfg', maxRetryCount: RETRIES }).subscribe({
      next: (file) => {
        // A switch that the file lacks is off. That differs from having no file: `showComboAlert`
        // is true before the answer and false after one without `show_combo_alert_1`.
        const { show_combo_alert_1 = false, show_trade_alert = false } = readFlags(file) ?? {};
        this.statsInfo = { show_combo_alert: show_combo_alert_1, show_trade_alert };
      },
      error: () => {},
    });
  }

  get showComboAlert(): boolean {
    return this.statsInfo?.show_combo_alert ?? true;
  }

  get showTradeAlert(): boolean {
    return this.statsInfo?.show_trade_alert ?? false;
  }
}
