import type { Observable } from 'rxjs';
import type { WireLoanRecords, WireLoanTerms } from '../wireAdvice';
import type { WireAmount } from '../wireRecords';
import { authorized, orderService } from './calls';

/** Loans of leveraged bots. */
export const loans = {
  queryLeverageTradeInfo: (base: string, quote: string): Observable<WireLoanTerms> =>
    authorized.get(orderService('loanTerms'), { base, quote }),

  /** Amount of a coin that the user may still borrow. */
  queryDeptAvaliable: (coin: string): Observable<{ amount: WireAmount }> =>
    authorized.get(orderService('loanLeft'), { coin }),

  /** Loans of a bot, in pages: the first page is 1. */
  requestLoanRecords: (orderId: string, page: number, pageSize: number): Observable<WireLoanRecords> =>
    authorized.get(orderService('loanRecords'), { qv_order_id: orderId, page, page_size: pageSize }),
};
