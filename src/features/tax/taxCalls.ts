import { catchError, map, type Observable, of, throwError } from 'rxjs';
import { hosts } from '@/lib/common/dependency';
import { isRecord } from '@/lib/common/isRecord';
import { expecting, type ReadBy, recordOf, text } from '@/lib/common/readers';
import { signed } from '@/lib/trade/api/calls';
import { NO_TAX_FIGURES } from '@/lib/trade/wireExports';
import { WALLET_SERVICE_PATHS } from '@/lib/trade/wirePaths';

/** Ways to decide which coins count as sold: those that cost the most, or those that were bought first. */
export const TAX_METHODS = ['hifo', 'fifo'] as const;
export type TaxMethod = (typeof TAX_METHODS)[number];

const readFigures = recordOf({ hifo: text, fifo: text }, 'hifo', 'fifo');

/** Figures of a year, as decimal texts in US dollars. */
export interface TaxFigures extends ReadBy<typeof readFigures> {
  /** Nothing was sold in the year, so there is no report. */
  isEmpty: boolean;
}

const address = (path: 'taxReport' | 'sendTaxReport') => hosts().walletApiHost + WALLET_SERVICE_PATHS[path];

const tellsOfNothing = (failure: { data?: unknown }) => isRecord(failure.data) && failure.data.mcode === NO_TAX_FIGURES;

export const taxCalls = {
  figures: (year: number): Observable<TaxFigures> =>
    signed('GET', address('taxReport'), { query: { year } }).pipe(
      map((answer) => ({ ...expecting(readFigures)(answer), isEmpty: false })),
      catchError((failure) =>
        tellsOfNothing(failure) ? of({ hifo: '0', fifo: '0', isEmpty: true }) : throwError(() => failure),
      ),
    ),
  /** Sends the report by email. It is never repeated by itself, since each call sends another email. */
  send: (year: number, method: TaxMethod): Observable<unknown> =>
    signed('GET', address('sendTaxReport'), { query: { year, method: method.toUpperCase() }, repeatable: false }),
};
