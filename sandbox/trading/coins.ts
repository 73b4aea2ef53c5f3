import { noise } from './noise';

export interface Coin {
  readonly code: string;
  readonly name: string;
  /** Price in US dollars on the exchange's first day. */
  readonly price: number;
  /** US dollars traded on a usual day. */
  readonly turnover: number;
  /** Change of the price on a usual day, a fraction. */
  readonly dailyStep: number;
  /** Days before the exchange's first day on which trading began. */
  readonly age: number;
  /** Code of the coin of which this is a thousandth: its price moves with that coin's. */
  readonly milliOf?: string;
}

type Row = [code: string, name: string, price: number, turnoverInMillions: number, dailyStep?: number, age?: number];

const MONEY: Row[] = [
  ['USD', 'US Dollar', 1, 0, 0, 3000],
  ['USDT', 'Tether', 1, 420, 0.0004, 2400],
];

const WELL_KNOWN: Row[] = [
  ['BTC', 'Bitcoin', 64_250, 910, 0.022, 2400],
  ['ETH', 'Ethereum', 3_180, 540, 0.028, 2400],
  ['SOL', 'Solana', 148, 260, 0.04],
  ['XRP', 'XRP', 0.62, 180, 0.035, 2100],
  ['DOGE', 'Dogecoin', 0.124, 150, 0.045],
  ['ADA', 'Cardano', 0.46, 72],
  ['USDC', 'USD Coin', 1, 65, 0.0003, 2000],
  ['LTC', 'Litecoin', 83.4, 55, 0.03, 2400],
  ['LINK', 'Chainlink', 14.6, 61],
  ['AVAX', 'Avalanche', 35.2, 58, 0.045],
  ['DOT', 'Polkadot', 7.1, 44],
  ['BCH', 'Bitcoin Cash', 462, 40, 0.035, 2000],
  ['SHIB', 'Shiba Inu', 0.000_024_6, 88, 0.05],
  ['MATIC', 'Polygon', 0.71, 41],
  ['UNI', 'Uniswap', 7.8, 33],
  ['ATOM', 'Cosmos', 8.4, 27],
  ['XLM', 'Stellar', 0.108, 24, 0.03, 2000],
  ['ETC', 'Ethereum Classic', 26.3, 29, 0.035, 2000],
  ['NEAR', 'NEAR Protocol', 6.3, 31, 0.05],
  ['FIL', 'Filecoin', 5.7, 26],
  ['AAVE', 'Aave', 92, 22],
  ['ALGO', 'Algorand', 0.182, 15],
  ['XTZ', 'Tezos', 0.94, 9],
  ['SAND', 'The Sandbox', 0.44, 13, 0.05],
  ['MANA', 'Decentraland', 0.43, 11, 0.05],
  ['GRT', 'The Graph', 0.27, 14, 0.05],
  ['CRV', 'Curve', 0.42, 12, 0.05],
  ['MKR', 'Maker', 2_740, 12],
  ['COMP', 'Compound', 56.5, 7],
  ['BAT', 'Basic Attention Token', 0.243, 6],
  ['ZEC', 'Zcash', 22.8, 8],
  ['DASH', 'Dash', 29.4, 6, 0.035, 2000],
  ['ENJ', 'Enjin Coin', 0.31, 5, 0.05],
  ['CHZ', 'Chiliz', 0.118, 9, 0.05],
  ['PEPE', 'Pepe', 0.000_007_42, 96, 0.07, 400],
  ['ARB', 'Arbitrum', 1.04, 34, 0.05, 420],
  ['OP', 'Optimism', 2.46, 28, 0.05, 500],
  ['APT', 'Aptos', 8.9, 21, 0.05, 480],
  ['SUI', 'Sui', 1.12, 30, 0.06, 21],
  ['TIA', 'Celestia', 9.6, 18, 0.06, 9],
  ['JUP', 'Jupiter', 1.07, 16, 0.07, 2],
];

/** Coins that were added later: their markets stand behind all others. */
const LATER: Row[] = [
  ['BNB', 'BNB', 586, 120, 0.03, 2000],
  ['BUSD', 'BUSD', 1, 20, 0.0003, 1500],
];

/** Coin that users practise with. It is traded for nothing else. */
export const PLAY_MONEY = coinOf(['VUJZYX', 'Play money', 1, 0, 0]);

export const MONEY_COINS = MONEY.map(coinOf);
export const WELL_KNOWN_COINS = WELL_KNOWN.map(coinOf);
export const LATER_COINS = LATER.map(coinOf);
/** Thousandths of the dearest coins, for small investments. */
export const MILLI_COINS = WELL_KNOWN_COINS.slice(0, 2).map(
  (coin): Coin => ({
    ...coin,
    code: `M${coin.code}`,
    name: `Milli ${coin.name}`,
    price: coin.price / 1000,
    turnover: coin.turnover / 1000,
    milliOf: coin.code,
  }),
);

/** Name of a coin's chart. Coins with the same name have the same chart. */
export const chartOf = ({ code, milliOf }: Coin): string => milliOf ?? code;

function coinOf([code, name, price, turnoverInMillions, dailyStep = 0.04, age = 1500]: Row): Coin {
  return { code, name, price, turnover: turnoverInMillions * 1_000_000, dailyStep, age };
}

const STARTS = 'Al Ar Bel Bo Cal Cor Da Del Ek Fen Flu Gal Gri Hel Il Jo Kal Kri Lum Ma Mer Nim No Or Pla Quo Ri'.split(
  ' ',
);
const MIDDLES = 'da be li mo ra ne ti vo xi ka lu so'.split(' ');
const ENDINGS = 'ra nix ton via rex lio dex mint zar pay lane wick'.split(' ');
const KINDS = ['', '', '', ' Network', ' Protocol', ' Finance', ' Chain', ' Token', ' Community Governance Token'];

/** Invents coins for long lists: some cost thousands, some a millionth of a cent, and some have very long names. */
export function madeUpCoins(seed: number, count: number, taken: Iterable<string>): Coin[] {
  const codes = new Set(taken);
  const coins: Coin[] = [];
  for (let index = 0; coins.length < count; index++) {
    const pick = <T>(list: readonly T[], dice: number, fallback: T) =>
      list[Math.floor(noise(seed, index, dice) * list.length)] ?? fallback;
    const word = pick(STARTS, 1, 'No') + pick(MIDDLES, 2, 'va') + pick(ENDINGS, 3, 'ra');
    const length = noise(seed, index, 4) < 0.06 ? word.length : 3 + Math.floor(noise(seed, index, 5) * 3);
    const code = word.slice(0, length).toUpperCase();
    if (codes.has(code)) continue;
    codes.add(code);
    coins.push({
      code,
      name: word + pick(KINDS, 6, ''),
      price: 10 ** (3 - 9 * noise(seed, index, 7) ** 1.4),
      turnover: 10 ** (4 + 3 * noise(seed, index, 8)),
      dailyStep: 0.03 + 0.06 * noise(seed, index, 9),
      age: Math.ceil(1200 * noise(seed, index, 10) ** 2),
    });
  }
  return coins;
}
