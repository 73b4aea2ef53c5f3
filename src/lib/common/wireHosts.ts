/** Path of each service on its host: the part that the host table has, and the part that callers' base URLs add. */
export const HOST_PATHS = {
  webHost: ['', ''],
  webInviteHost: ['', ''],
  accountHost: ['/account', ''],
  accountWebHost: ['/en', ''],
  accountServiceHost: ['/account', ''],
  tradeServiceHost: ['/strategy', '/v1.8'],
  tradingBotApiHost: ['/trading_bot_api', '/v1'],
  tradeRPCHost: ['/api', ''],
  tradeFundHost: ['/fund', ''],
  klineHost: ['/kline', ''],
  tickerHost: ['/portfolio', ''],
  coinCapHost: ['/coincap', ''],
  feedHost: ['/feed', '/v1.5/feed'],
  contestHost: ['/contest', ''],
  pushHost: ['', ''],
  iconHost: ['/res', ''],
  configHost: ['', ''],
  avatarHost: ['', ''],
  webSocketHost: ['', ''],
  accountWebSocketHost: ['', ''],
  publicApiHost: ['/apis/papi', '/v1'],
  futureApiHost: ['/apis/fapi', '/v1'],
  manageApiHost: ['/apis/mapi', '/v1'],
  balanceApiHost: ['/apis/wapi', '/v1'],
  walletApiHost: ['/wallet-api', '/v1'],
  brokerApiHost: ['/apis/bapi', '/v1'],
  zorvikSpotApiHost: ['/apis/sapi', '/v1'],
  kolApiHost: ['/kol-apis/kapi', '/v1'],
  feedImageHost: ['/', ''],
  rebateHost: ['/rebate/api', ''],
  FMHost: ['/financial/api/fmapis', '/v1'],
  signalHost: ['/signal/api', '/v1'],
  stakingHost: ['/staking', '/v1'],
  kolCApi: ['/kol-apis/capi', '/v1'],
  kolFApi: ['/kol-apis/fapi', '/v1'],
  kolTApi: ['/kol-apis/tapi', '/v1'],
  kolPApi: ['/kol-apis/papi', '/v1'],
  botTradeHost: ['', ''],
  reminderHost: ['/apis/remind-api', '/v1'],
  collectSymbolHost: ['/apis/collect-api', '/v1'],
  linkApiHost: ['/link-api', '/v1'],
  activityApiHost: ['/activity-api', ''],
  shareHost: ['', '/share-bot'],
} as const;

/**
 * Taken from the table's keys, so a new row there is a valid key at once, and a misspelt one
 * doesn't compile.
 */
export type HostKey = keyof typeof HOST_PATHS;

/** Whole path of a service's base URL. */
export function servicePath(key: HostKey): string {
  // The table is `as const`, so each row is a pair of known length and both parts are strings,
  // never undefined.
  const [path, suffix] = HOST_PATHS[key];
  // Nothing is put between the parts, so a suffix has to bring its own slash: `tradeServiceHost`
  // gives `/strategy/v1.8`, and `feedHost` gives `/feed/v1.5/feed`. Two empty parts give an empty
  // path, as for `webHost`. The result ends in a slash just for `feedImageHost`, whose path is `/`
  // alone.
  return path + suffix;
}
