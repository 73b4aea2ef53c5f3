import type { Observable } from 'rxjs';
import type { WireLoanRecords, WireLoanTerms } from '../wireAdvice';
import type { WireAmount } from '../wireRecords';
import { authorized, orderService } from './calls';

/** What leveraged bots borrow. */
export const loans = {
  queryLeverageTradeInfo: (base: string, quote: string): Observable<WireLoanTerms> =>
    authorized.get(orderService('loanTerms'), { base, quote }),

  /** What the user may still borrow of a coin. */
  queryDeptAvaliable: (coin: string): Observable<{ amount: WireAmount }> =>
    authorized.get(orderService('loanLeft'), { coin }),

  /** Pages are counted from 1; one without records comes after the last. */
  requestLoanRecords: (orderId: string, page: number, pageSize = 20): Observable<WireLoanRecords> =>
    authorized.get(orderService('loanRecords'), { qv_order_id: orderId, page, page_size: pageSize }),
};
