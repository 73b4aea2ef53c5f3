import { catchError, EMPTY, map, type Observable } from 'rxjs';
import { priceComparison } from '@/core/settings';
import { expecting, listOf, number, type ReadBy, recordOf, text } from '@/lib/common/readers';
import { requestData } from '@/lib/common/request';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { PRICE_COMPARISON_PATH } from '@/lib/trade/wireOneStep';

/** Dollars are given for a coin; dollars are wanted for as little of it as possible; a coin is given for dollars. */
export type ComparisonDirection = 'BUY' | 'SELL' | 'SELL_COIN';

export interface ComparedDeal {
  coin: string;
  /** As typed. Without one, 100 dollars are compared. */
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

function asked({ coin, amount, dir }: ComparedDeal) {
  if (new SafeDecimal(amount).gt(0)) return { coin, amount, dir };
  return { coin, amount: SOME_DOLLARS, dir: dir === 'BUY' ? dir : 'SELL' };
}

/** What others want for a coin. The service is none of ours: it hears the deal, and nothing of who asks. */
export function requestQuotations(deal: ComparedDeal): Observable<Quotation[]> {
  const { host, token } = priceComparison();
  return requestData('POST', host + PRICE_COMPARISON_PATH, {
    body: asked(deal),
    headers: { 'bcc-authorization': token },
    commonParams: false,
    repeatable: true,
  }).pipe(
    map(expecting(listOf(readQuotation))),
    // The next question may be answered again.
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
  /** How far it is from the best, in percent; nothing where it names no figure. */
  behind?: number;
}

/** What the app itself shows for the deal: the comparison must not say otherwise. */
export interface OwnFigures {
  price?: DecimalInput;
  total?: DecimalInput;
}

const figure = (value: DecimalInput): number | undefined => {
  const known = SafeDecimal.known(value)?.toNumber();
  return known && known > 0 ? known : undefined;
};

/** Sellers from the best to the worst; who names no figure stands last. */
export function rankSellers(quotations: readonly Quotation[], dir: ComparisonDirection, own: OwnFigures): Seller[] {
  const rows = quotations
    .filter(({ id }) => id !== LEFT_OUT)
    .map(({ id, icon, quotation: { price, totalAmount } = {} }) => {
      const isOwn = id === OWN_NAME;
      const shown = (isOwn && figure(own.price)) || figure(price);
      const total = (isOwn && figure(own.total)) || figure(totalAmount);
      return { name: id, icon, price: shown, ranked: dir === 'BUY' ? shown : total };
    });
  // Whoever gives a coin wants the most for it; all others want to give the least.
  const worst = dir === 'SELL_COIN' ? 0 : Number.POSITIVE_INFINITY;
  const sign = dir === 'SELL_COIN' ? -1 : 1;
  rows.sort(({ ranked: one = worst }, { ranked: other = worst }) => (one === other ? 0 : sign * (one - other)));
  const best = rows[0]?.ranked;
  return rows.map(({ ranked, ...row }, place) => ({
    ...row,
    isBest: place === 0,
    behind: ranked && best ? (Math.abs(ranked - best) / best) * 100 : undefined,
  }));
}
