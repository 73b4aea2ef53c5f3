import type { SymbolRecord } from '@/lib/quotation/symbolRecord';

/** Finds coins in what users write, such as "$BTC". */
const COINS = /([$＄][a-z\d|]+)/i;

/**
 * Quote coins whose pairs are taken only if there is no other pair. A later coin in this list goes before an earlier
 * one.
 */
const LESS_WANTED = ['BUSD', 'HUSD', 'BTC', 'ETH', 'BNB'];

const rank = ({ quote }: SymbolRecord): number => {
  const place = LESS_WANTED.indexOf(quote);
  return place < 0 ? LESS_WANTED.length : place;
};

const known = new WeakMap<readonly SymbolRecord[], ReadonlyMap<string, SymbolRecord>>();

/** The market to open for each coin. It is worked out once for a list of markets. */
function marketsByCoin(markets: readonly SymbolRecord[]): ReadonlyMap<string, SymbolRecord> {
  const found = known.get(markets);
  if (found) return found;
  const best = new Map<string, SymbolRecord>();
  for (const market of markets) {
    const other = best.get(market.baseDisplay);
    if (!other || rank(market) > rank(other)) best.set(market.baseDisplay, market);
  }
  known.set(markets, best);
  return best;
}

export const getSupportSymbolByQuoteWeight = (
  coin: string,
  markets: readonly SymbolRecord[] | undefined,
): SymbolRecord | undefined => markets && marketsByCoin(markets).get(coin.toUpperCase());

export interface TextPart {
  text: string;
  /** Market that a press on the coin's name opens. */
  market?: SymbolRecord;
}

/** Splits a text into coins that are traded here and the parts between them. */
export const splitByCoins = (text: string, markets: readonly SymbolRecord[] | undefined): TextPart[] =>
  text
    .split(COINS)
    .map((part, place) => ({
      text: part,
      market: place % 2 ? getSupportSymbolByQuoteWeight(part.slice(1), markets) : undefined,
    }))
    .filter((part) => part.text !== '');
