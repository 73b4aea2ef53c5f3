/** The keys of moon bots. Links and stored values know them. */
export const MoonBotKey = { btcUsdt: 'moonBotBtcUsdt', ethUsdt: 'moonBotEthUsdt' } as const;
export type MoonBotKey = (typeof MoonBotKey)[keyof typeof MoonBotKey];

export interface MoonCoins {
  base: string;
  /** A thousandth of the base coin, for small investments. */
  mBase: string;
}

const ETHER: MoonCoins = { base: 'ETH', mBase: 'METH' };
const BITCOIN: MoonCoins = { base: 'BTC', mBase: 'MBTC' };

export const moonCoinsOf = (key: string): MoonCoins => (key === MoonBotKey.ethUsdt ? ETHER : BITCOIN);
