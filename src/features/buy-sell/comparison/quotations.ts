import { catchError, EMPTY, map, type Observable } from 'rxjs';
import { priceComparison } from '@/core/settings';
import { expecting, listOf, number, type ReadBy, recordOf, text } from '@/lib/common/readers';
import { requestData } from '@/lib/common/request';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { PRICE_COMPARISON_PATH } from '@/lib/trade/wireOneStep';

/**
 * What the sellers are compared by. "BUY": the price of a coin that is bought for dollars. "SELL": how little of a coin
 * brings the wanted dollars. "SELL_COIN": how many dollars a coin brings.
 */
export type ComparisonDirection = 'BUY' | 'SELL' | 'SELL_COIN';

export interface ComparedDeal {
  coin: string;
  /** Amount of dollars or, for "SELL_COIN", of the coin. */
  amount: string;
  dir: ComparisonDirection;
}

const readQuotation = recordOf(
  {
    id: text,
    icon: text,
    quotation: recordOf({ price: number, totalAmount: number }),
  },
  'id',
);
export type Quotation = ReadBy<typeof readQuotation>;

const SOME_DOLLARS = '100';

/**
 * Deal for which the sellers are asked. While nothing is typed, it is a deal over 100 dollars, an amount that users can
 * imagine.
 */
export function comparedDeal(form: ComparedDeal): ComparedDeal {
  if (new SafeDecimal(form.amount).gt(0)) return form;
  return { ...form, amount: SOME_DOLLARS, dir: form.dir === 'BUY' ? 'BUY' : 'SELL' };
}

/** Asks for other sellers' prices. The service isn't ours: it hears of the deal, and nothing of who asks. */
export function requestQuotations(deal: ComparedDeal): Observable<Quotation[]> {
  const { host, token } = priceComparison();
  return requestData('POST', host + PRICE_COMPARISON_PATH, {
    body: deal,
    headers: { 'bcc-authorization': token },
    commonParams: false,
    repeatable: true,
  }).pipe(
    map(expecting(listOf(readQuotation))),
    // The prices are asked for again and again. A failure must not end that: the next request may be answered.
    catchError(() => EMPTY),
  );
}

/** The app's own row, as the service names it. */
export const OWN_NAME = 'Zorvik.US';
const LEFT_OUT = 'Coinbase One';

export interface Seller {
  name: string;
  icon?: string;
  price?: number;
  isBest: boolean;
  /** How far the seller's price is from the best one, in percent; undefined if the seller names no figure. */
  behind?: number;
}

/** Figures that the app itself shows for the deal. The comparison has to show the same ones. */
export interface OwnFigures {
  price?: DecimalInput;
  total?: DecimalInput;
}

/** Price of the app, and all that it wants or gives for a deal at this price. */
export function ownFigures({ amount, dir }: ComparedDeal, price: DecimalInput): OwnFigures {
  const known = SafeDecimal.known(price);
  if (!known?.gt(0)) return {};
  return { price, total: dir === 'SELL_COIN' ? known.mul(amount) : new SafeDecimal(amount).div(known) };
}

const figure = (value: DecimalInput): number | undefined => {
  const known = SafeDecimal.known(value)?.toNumber();
  return known && known > 0 ? known : undefined;
};

/** Sorts sellers from the best to the worst. Those that name no figure stand last. */
export function rankSellers(quotations: readonly Quotation[], dir: ComparisonDirection, own: OwnFigures): Seller[] {
  const rows = quotations
    .filter(({ id }) => id !== LEFT_OUT)
    .map(({ id, icon, quotation: { price, totalAmount } = {} }) => {
      const isOwn = id === OWN_NAME;
      const shown = (isOwn && figure(own.price)) || figure(price);
      const total = (isOwn && figure(own.total)) || figure(totalAmount);
      return { name: id, icon, price: shown, ranked: dir === 'BUY' ? shown : total };
    });
  // A user who gives a coin wants the most dollars for it. In all other deals, the lowest figure is the best.
  const isMostBest = dir === 'SELL_COIN';
  const worst = isMostBest ? 0 : Number.POSITIVE_INFINITY;
  rows.sort(({ ranked: one = worst }, { ranked: other = worst }) => {
    if (one === other) return 0;
    return isMostBest ? other - one : one - other;
  });
  const best = rows[0]?.ranked;
  return rows.map(({ ranked, ...row }, place) => ({
    ...row,
    isBest: place === 0,
    // A seller who wants more of a coin for the same dollars pays less for it, so the sign turns.
    behind: ranked && best ? (100 * (dir === 'SELL' ? best - ranked : ranked - best)) / best : undefined,
  }));
}
