import { map, type Observable } from 'rxjs';
import { hosts } from '@/lib/common/dependency';
import { withSpotToken } from '../trade/api/calls';
import { isBaseSide } from './dualFigures';
import type { WireDualPreProduct } from './wireDual';
import {
  DUAL_PRE_PATHS,
  type DualPermissionInfo,
  EXAM_VERSION,
  type WireDualApplication,
  type WireDualPreInvest,
  type WireDualPreRecord,
} from './wireDualPre';

const at = (path: keyof typeof DUAL_PRE_PATHS): string => hosts().FM_HOST + DUAL_PRE_PATHS[path];
const read = <T>(path: keyof typeof DUAL_PRE_PATHS, query?: object): Observable<T> =>
  withSpotToken.get<T>(at(path), query);
const change = <T>(path: keyof typeof DUAL_PRE_PATHS, body: object): Observable<T> =>
  withSpotToken.post<T>(at(path), body);

const listOf = <T>(answer?: { list?: T[] }): T[] => answer?.list ?? [];

/**
 * Calls for the first generation of dual investments: a user who passes an exam invests day after day, until support
 * ends it.
 */
export const DualCoinMgrAPI = {
  queryProducts: (): Observable<WireDualPreProduct[]> =>
    read<{ list?: WireDualPreProduct[] }>('products').pipe(map(listOf)),
  /** Permission of the user. The service may answer nothing about those who have never applied. */
  getPermissionType: (): Observable<DualPermissionInfo> =>
    read<DualPermissionInfo | undefined>('application').pipe(map((permission = {}) => permission)),
  applyForPermission: (exam_answer: string) => {
    const application: WireDualApplication = { exam_version: EXAM_VERSION, exam_answer };
    return change<DualPermissionInfo | undefined>('application', application);
  },
  /** Invests in a product. The amount is sent under the name of its coin. */
  invest: (product: Pick<WireDualPreProduct, 'product_id' | 'dual_type'>, amount: string) => {
    const { product_id } = product;
    const body: WireDualPreInvest = isBaseSide(product)
      ? { product_id, base_amount: amount }
      : { product_id, currency_amount: amount };
    return change('invest', body);
  },
  /** Investments in a product, the newest first. */
  investRecords: (product_id: string): Observable<WireDualPreRecord[]> =>
    read<{ list?: WireDualPreRecord[] }>('records', { product_id }).pipe(map(listOf)),

  getEntrustPermission: () => read<unknown>('entrustApplication'),
  queryEntrustProducts: (): Observable<unknown[]> => read<{ list?: unknown[] }>('entrustProducts').pipe(map(listOf)),
  queryEntrustRecords: (query: object) =>
    read<{ has_more?: boolean; next_token?: string; records?: unknown[] }>('entrustRecords', query).pipe(
      map(({ has_more, next_token, records }) => ({ has_more, next_token, records })),
    ),
  investEntrust: (body: object) => change('entrustInvest', body),
};
