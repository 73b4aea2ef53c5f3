import { BehaviorSubject, defer, finalize, type Observable } from 'rxjs';

/** Number of orders and new bots that have been sent and not answered yet. */
export const ordersUnderWay = new BehaviorSubject(0);

export const countUnderWay = <T>(request: Observable<T>): Observable<T> =>
  defer(() => {
    ordersUnderWay.next(ordersUnderWay.value + 1);
    return request.pipe(finalize(() => ordersUnderWay.next(ordersUnderWay.value - 1)));
  });
