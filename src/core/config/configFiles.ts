import { LocalStorageKey } from '../storage/LocalStorageKey';
import { createRemoteConfig } from './remoteConfig';

declare module '../store/AppState' {
  interface RootState {
    globalConfig: GlobalConfig;
    appConfig: AppConfig;
    tradeConfig: TradeConfigure;
    ipLimits: IpLimits;
  }
}

interface Range {
  min?: number | string;
  max?: number | string;
}

interface Fee {
  default?: number | string;
  default_display?: string;
  activity?: number | string;
  activity_display?: string;
}

type Texts = Record<string, string>;

/** Limits and fees of funding, error texts, campaigns. Any member can be absent. */
export interface GlobalConfig {
  dw?: {
    d?: {
      cir_ach?: {
        enabled?: { app?: boolean };
        userLevel?: unknown;
        limit?: Range;
        fee?: Fee;
        activity?: { app?: unknown };
      };
      stripe_ach?: { userLevel?: unknown; limitGroup?: unknown };
      cir_card?: { limit?: Range };
      apple?: { limit?: Range };
      crypto?: { blockTimeRanges?: unknown[] };
      history?: { extraTypes?: unknown[] };
    };
    w?: {
      cir_ach?: { fee?: Fee; activity?: { app?: unknown } };
      ach?: { limit?: Range; feeRules?: unknown; free?: unknown; tips?: unknown };
      wire?: {
        fee?: unknown;
        feeRules?: unknown;
        bankName?: string;
        min?: unknown;
        limit?: { tip?: string };
        tips?: unknown;
      };
    };
  };
  errorMap?: {
    ach?: Partial<
      Record<'depOrderStatusTip' | 'depOrderFailReason' | 'cardAsyncFailReason' | 'depSubFailReason', Texts>
    >;
    debit_card_failure?: Texts;
    wire_withdraw_failure?: Texts;
  };
  fees?: { spot?: { fee?: string; extra?: { fee: string; symbols: string[] }[] } };
  feesV2?: { spot?: unknown };
  buyCrypto?: { balance?: { minLimit?: number | string } };
  share?: { bot?: unknown };
  kol?: { follow?: { baCheck?: unknown } };
  taxes?: { taxesYear?: unknown; availableTimestamp?: number; shareModal?: unknown };
  trade?: { bots?: { martingale?: { aviQuotes?: string[] }; grid?: { gridUnLimitPairs?: string[] } } };
  tradingDiredCampaign?: { open?: boolean; startTime?: number; endTime?: number };
}

export interface AppConfig {
  advertisements?: unknown;
  appGuide?: {
    feeActivity?: { sheet?: unknown };
    wireDepTip?: {
      enabled?: boolean;
      id?: string;
      tip?: string;
      btnText?: string;
      route?: string;
      displayRules?: unknown;
    };
    entryModal?: unknown;
  };
  oauth3rd?: { google?: Partial<Record<'ios' | 'android', { enable?: boolean }>> };
  trialFund?: { receivedNav?: unknown };
  bot?: Partial<Record<'entries' | 'entriesV1', { bitcoin_growth_bot?: unknown; bitcoin_moon?: unknown }>>;
}

export interface TradeConfigure {
  martingale_symbol_supported?: string[];
  trade_grid_max_count_config?: Record<string, number>;
}

/** Where the app may not be used, and where it is served. */
export interface IpLimits {
  suspended?: { country: string; regions?: { code: string; name: string }[] }[];
  served?: { country: string; serve_regions?: { code: string }[] }[];
}

export const {
  slice: globalConfigSlice,
  change: dispatchGlobalConfig,
  init: initGlobalConfigReducer,
  useConfig: useGlobalConfig,
} = createRemoteConfig({
  key: 'globalConfig',
  type: 'GLOBAL_STATIC_CONFIG',
  initial: {},
  storageKey: LocalStorageKey.GLOBAL_CONFIG,
  path: '/global_config.json',
});

export const {
  slice: appConfigSlice,
  change: dispatchAppConfig,
  init: initAppConfigReducer,
  useConfig: useAppConfig,
} = createRemoteConfig({
  key: 'appConfig',
  type: 'APP_STATIC_CONFIG',
  initial: {},
  storageKey: LocalStorageKey.APP_CONFIG,
  path: '/statics/app/app_config.json',
});

export const {
  slice: tradeConfigSlice,
  change: dispatchTradeConfigure,
  init: initTradeConfigReducer,
  useConfig: useTradeConfig,
} = createRemoteConfig({
  key: 'tradeConfig',
  type: 'TYPE_TRADE_CONFIGURE_UPDATE',
  initial: { martingale_symbol_supported: [] },
  storageKey: LocalStorageKey.KEY_TRADE_CONFIGURE,
  path: '/trade_configure.json',
});

export const {
  slice: ipLimitsSlice,
  change: dispatchIpLimits,
  init: initIpLimits,
  useConfig: useIpLimits,
} = createRemoteConfig({
  key: 'ipLimits',
  type: 'IP_LIMITS_UPDATE',
  initial: {},
  storageKey: LocalStorageKey.KEY_IP_LIMITS,
  path: '/ip_limits.json',
});
