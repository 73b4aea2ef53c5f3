/*
 * Reads, saves and deletes named settings through the order service, with the type of bot sent in
 * each call. Listing and saving share one path and differ by GET and POST, while deletion posts to
 * a path of its own.
 */
import { map, type Observable } from 'rxjs';
import type { WireSavedParams } from '../wireAdvice';
import type { OrderParamsFavType } from '../wireBotSettings';
import { authorized, orderService } from './calls';

/** Bot settings that the user has saved under names, with a list for each type of bot. */
export const savedParams = {
  // No answer, or one without a list, becomes an empty list.
  orderFavParamsList: (type: OrderParamsFavType): Observable<WireSavedParams[]> =>
    authorized
      .get<{ list?: WireSavedParams[] } | undefined>(orderService('savedParams'), { favourite_type: type })
      .pipe(map((answer) => answer?.list ?? [])),

  saveOrderFavParams: (type: OrderParamsFavType, name: string, data: object): Observable<WireSavedParams> =>
    authorized.post(orderService('savedParams'), { favourite_type: type, title: name, data }),

  deleteOrderFavParams: (id: string, type: OrderParamsFavType): Observable<unknown> =>
    authorized.post(orderService('deletedParams'), { favourite_id: id, favourite_type: type }),
};
