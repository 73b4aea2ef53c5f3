import { tap } from 'rxjs';
import { anything, flag, listOf, mapOf, number, type ReadBy, recordOf, text } from '@/lib/common/readers';
import { LocalStorageKey } from '../storage/LocalStorageKey';
import { createRemoteConfig, fetchConfigFile } from './remoteConfig';

declare module '../store/AppState' {
  interface RootState {
    globalConfig: GlobalConfig;
    appConfig: AppConfig;
    tradeConfig: TradeConfigure;
    ipLimits: IpLimits;
  }
}

const range = recordOf({ min: text, max: text });
const fee = recordOf({ default: text, default_display: text, activity: text, activity_display: text });
const texts = mapOf(text);
/** A picture above a form, and the page of the app or the address that a tap opens. */
const onApp = recordOf({ app: recordOf({ image: text, app: text, link: text, linkType: text }, 'image') });
/** Tips by the user's level of identity verification, which limits how much they can pay in. */
const tipsByLevel = mapOf(recordOf({ r10dLimitTip: text }));
const sheetTips = recordOf({ depositSheetTag: text, depositSheetDesc: text });

/** Trading fees, as texts with their unit. Some pairs have a fee of their own. */
const spotFees = recordOf({
  fee: text,
  taker: text,
  maker: text,
  extra: listOf(recordOf({ fee: text, symbols: listOf(text) }, 'fee', 'symbols')),
});
export type SpotFees = ReadBy<typeof spotFees>;

/** Reads the general configuration: limits and fees for deposits and withdrawals, error texts, campaigns. */
const readGlobalConfig = recordOf({
  dw: recordOf({
    d: recordOf({
      cir_ach: recordOf({
        enabled: recordOf({ app: flag }),
        userLevel: tipsByLevel,
        limit: range,
        fee,
        activity: onApp,
      }),
      stripe_ach: recordOf({
        userLevel: tipsByLevel,
        limitGroup: mapOf(recordOf({ min: text, max: text, frequency_max: text })),
      }),
      cir_card: recordOf({ limit: range }),
      apple: recordOf({ limit: range }),
      // The fewest and the most seconds that a block takes, by chain and coin.
      crypto: recordOf({ blockTimeRanges: mapOf(mapOf(listOf(number))) }),
      history: recordOf({ extraTypes: listOf(recordOf({ title: text, type: text, mixMoves: flag }, 'title', 'type')) }),
    }),
    w: recordOf({
      cir_ach: recordOf({ fee, activity: onApp }),
      ach: recordOf({
        limit: range,
        feeRules: listOf(text),
        free: recordOf({ enable: flag, title: text }),
        tips: sheetTips,
      }),
      wire: recordOf({
        fee: text,
        feeRules: listOf(text),
        bankName: text,
        min: text,
        limit: recordOf({ tip: text }),
        tips: sheetTips,
      }),
    }),
  }),
  errorMap: recordOf({
    ach: recordOf({
      depOrderStatusTip: texts,
      depOrderFailReason: texts,
      cardAsyncFailReason: texts,
      depSubFailReason: texts,
      linkTokenError: texts,
      cardSubFailReason: texts,
    }),
    debit_card_failure: texts,
    wire_withdraw_failure: texts,
  }),
  // Trading fees: `fees` for accounts of the first edition, `feesV2` for those of the second.
  fees: recordOf({ spot: spotFees }),
  feesV2: recordOf({ spot: spotFees }),
  buyCrypto: recordOf({ balance: recordOf({ minLimit: text }) }),
  // Backgrounds for pictures of bots, while a campaign runs.
  share: recordOf({ bot: recordOf({ win: recordOf({ bg: text }), loss: recordOf({ bg: text }) }) }),
  kol: recordOf({ follow: recordOf({ baCheck: anything }) }),
  // The year that tax reports are made for, and the texts of the page that introduces them.
  taxes: recordOf(
    {
      taxesYear: number,
      availableTimestamp: number,
      features: listOf(recordOf({ title: text, icon: text, desc: text }, 'title')),
      shareModal: recordOf({ items: listOf(recordOf({ icon: text }, 'icon')) }),
    },
    'taxesYear',
  ),
  trade: recordOf({
    bots: recordOf({
      martingale: recordOf({ aviQuotes: listOf(text) }),
      grid: recordOf({ gridUnLimitPairs: listOf(text) }),
    }),
  }),
  tradingDiredCampaign: recordOf({ open: flag, startTime: number, endTime: number }),
});
export type GlobalConfig = ReadBy<typeof readGlobalConfig>;

const entries = recordOf({ bitcoin_growth_bot: anything, bitcoin_moon: anything });

const readAppConfig = recordOf({
  advertisements: anything,
  appGuide: recordOf({
    feeActivity: anything,
    wireDepTip: recordOf({
      enabled: flag,
      id: text,
      tip: text,
      btnText: text,
      route: anything,
      displayRules: anything,
    }),
    entryModal: anything,
  }),
  oauth3rd: recordOf({
    google: recordOf({ ios: recordOf({ enable: flag }), android: recordOf({ enable: flag }) }),
  }),
  trialFund: recordOf({ receivedNav: anything }),
  bot: recordOf({ entries, entriesV1: entries }),
});
export type AppConfig = ReadBy<typeof readAppConfig>;

const readTradeConfigure = recordOf({
  martingale_symbol_supported: listOf(text),
  trade_grid_max_count_config: mapOf(number),
  grid_v3_add_position_disable: flag,
});
export type TradeConfigure = ReadBy<typeof readTradeConfigure>;

/** Regions where the app may not be used, and regions where it is served. */
const readIpLimits = recordOf({
  suspended: listOf(recordOf({ country: text, regions: listOf(recordOf({ code: text, name: text })) }, 'country')),
  served: listOf(recordOf({ country: text, serve_regions: listOf(recordOf({ code: text }, 'code')) }, 'country')),
});
export type IpLimits = ReadBy<typeof readIpLimits>;

const GLOBAL_CONFIG_PATH = '/global_config.json';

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
  path: GLOBAL_CONFIG_PATH,
  read: readGlobalConfig,
});

/** Reads the configuration file now, for pages that can't do without the current one. */
export const refreshGlobalConfig = () =>
  fetchConfigFile<GlobalConfig>(GLOBAL_CONFIG_PATH).pipe(tap(dispatchGlobalConfig));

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
  read: readAppConfig,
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
  read: readTradeConfigure,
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
  read: readIpLimits,
});
