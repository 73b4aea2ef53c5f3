/*
 * Checks how a text is cut into coins and plain parts, and which market each coin gets.
 */
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { splitByCoins } from './coinMarkets';

const market = (base: string, quote: string) => ({ base, baseDisplay: base, quote, symbol: `${base}/${quote}` });
/**
 * The order matters: BTC/USD and BTC/USDT rank alike, so the first one stays, while ETH/USDT ranks
 * higher and replaces the earlier ETH/BTC.
 */
const MARKETS = [
  market('ETH', 'BTC'),
  market('ETH', 'USDT'),
  market('BTC', 'USD'),
  market('BTC', 'USDT'),
  market('XYZ', 'BTC'),
  market('XYZ', 'ETH'),
] as SymbolRecord[];

test.each([
  ['I hold $btc and ＄ETH.', 'I hold |$btc=BTC/USD| and |＄ETH=ETH/USDT|.'],
  ['$XYZ', '$XYZ=XYZ/ETH'],
  ['It cost $ 5, or $5', 'It cost $ 5, or |$5'],
  ['$NOPE is no coin here', '$NOPE| is no coin here'],
  ['', ''],
])('%p leads from its coins to their markets', (text, parts) => {
  const written = splitByCoins(text, MARKETS).map(({ text: part, market: found }) =>
    found ? `${part}=${found.symbol}` : part,
  );
  expect(written.join('|')).toBe(parts);
});
