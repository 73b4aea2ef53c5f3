import { map, type Observable } from 'rxjs';
import { hosts } from '@/lib/common/dependency';
import { withSpotToken } from '../trade/api/calls';
import { type DualProduct, filterProduct, parseDualOrder } from './dualFigures';
import {
  type DCMActivityName,
  type DCMActivityType,
  DUAL_PATHS,
  type DualOrderFilterType,
  type WireDualActivity,
  type WireDualGroup,
  type WireDualId,
  type WireDualInvest,
  type WireDualOrder,
  type WireDualOrderPage,
  type WireDualPrice,
  type WireDualProduct,
  type WireDualProfitLine,
  type WireDualWallet,
  type WireTakeProfitGroup,
} from './wireDual';

const read = <T>(path: keyof typeof DUAL_PATHS, query?: object, host = hosts().FM_HOST): Observable<T> =>
  withSpotToken.get<T>(host + DUAL_PATHS[path], query);
/** Sends a change, once: after a lost answer the list of investments tells whether the change was made. */
const change = <T>(path: keyof typeof DUAL_PATHS, body: object): Observable<T> =>
  withSpotToken.post<T>(hosts().FM_HOST + DUAL_PATHS[path], body);

const readPage = (page: WireDualOrderPage): WireDualOrderPage => ({
  ...page,
  records: (page.records ?? []).map(parseDualOrder),
});

/** Reads a page of past investments: the service may answer nothing where there are none. Open ones hold money. */
const readPastPage = (page: WireDualOrderPage = { records: [], has_more: false, next_token: '' }) => readPage(page);

const readGroups = ({ groups = [] }: { groups?: WireTakeProfitGroup[] } = {}): WireTakeProfitGroup<DualProduct>[] =>
  groups.map(({ smart_list, ...group }) => ({ ...group, smart_list: smart_list?.map(filterProduct) }));

const idOf = ({ base, product_id, client_dual_id }: WireDualId): WireDualId => ({ base, product_id, client_dual_id });

type Pair = Partial<Pick<WireDualProduct, 'base' | 'quote' | 'currency' | 'dual_type'>>;

export interface ProductQuery extends Pair {
  /** Earliest end of a product, in milliseconds. */
  start_time: number;
  /** Time after `start_time`, in milliseconds, within which products must end; -1 for no limit. */
  timespan: number;
  min_strike?: string;
  max_strike?: string;
}

interface TokenQuery {
  limit: number;
  /** Token of the page; empty for the first one. */
  page_token: string;
}

/** Calls for dual investments: products, the user's investments, and changes to them. */
export const DCMV2 = {
  /**
   * Products for a query. Refused with `DUAL_REFUSALS.noProduct` when there is none, and with `maintenance` during
   * maintenance.
   */
  queryProductsV2: (query: ProductQuery): Observable<DualProduct[]> =>
    read<{ products?: WireDualProduct[] }>('products', query).pipe(
      map(({ products = [] }) => products.map(filterProduct)),
    ),
  queryProductPrice: (query: { base: string; product_ids: string }) =>
    read<WireDualPrice[] | undefined>('prices', query).pipe(map((prices = []) => prices)),
  queryDualShowGroup: () => read<WireDualGroup[] | undefined>('groups').pipe(map((groups = []) => groups)),
  queryTakeProfitProducts: (): Observable<WireTakeProfitGroup<DualProduct>[]> =>
    read<{ groups?: WireTakeProfitGroup[] }>('takeProfit').pipe(map(readGroups)),
  /** Products for taking a profit. The newer service also says whether lists may name the returns of products. */
  queryTakeProfitProductsV2: () =>
    read<{ groups?: WireTakeProfitGroup[]; show_return?: boolean }>('takeProfit', undefined, hosts().FMHostV2).pipe(
      map((answer) => ({ groups: readGroups(answer), show_return: answer.show_return === true })),
    ),

  invest: (body: WireDualInvest) => change<WireDualOrder>('invest', body),
  /**
   * Cancels an investment, and answers whether that was still possible: then the service names the investment.
   * `collectProfit` answers in the same way.
   */
  revocationInvest: (order: WireDualId): Observable<boolean> => hasDone('revoke', order),
  collectProfit: (order: WireDualId): Observable<boolean> => hasDone('collect', order),

  /** Investments, the newest first. The next page ends 1 ms before the last entry of this one. */
  queryInvestRecordsV2: (query: { filter: DualOrderFilterType; limit: number; end_time: number }) =>
    read<WireDualOrderPage>('records', { ...query, need_index: true, need_precision: true }).pipe(map(readPage)),
  queryInvestRecordsV2History: (query: TokenQuery) => read<WireDualOrderPage>('history', query).pipe(map(readPastPage)),
  /** Investments that the trial fund has paid for. */
  queryActivityRecordsHistory: (query: TokenQuery) =>
    read<WireDualOrderPage>('activityHistory', query).pipe(map(readPastPage)),
  queryInvestInfo: ({ base, client_dual_id }: Pick<WireDualId, 'base' | 'client_dual_id'>) =>
    read<WireDualOrder>('invest', { base, client_dual_id }).pipe(map(parseDualOrder)),

  queryActivity: (activity: DCMActivityName) => read<WireDualActivity>('activity', { activity }),
  /** Claims the profit of a trial. */
  endActivity: (activity_id: string, activity_type: DCMActivityType, client_dual_id: string) =>
    change('endActivity', { activity_id, activity_type, client_dual_id }),

  queryWallet: (): Observable<WireDualWallet> =>
    read<Partial<WireDualWallet>>('wallet').pipe(
      map(({ balance = [], day_profit_list = [], all_profit_list = [] }) => ({
        balance,
        day_profit_list,
        all_profit_list,
      })),
    ),
  queryProfitLine: (days: number): Observable<WireDualProfitLine> =>
    read<{ list?: WireDualProfitLine }>('profitLine', { interval: `${days}day` }).pipe(map(({ list = {} }) => list)),
};

const hasDone = (path: 'revoke' | 'collect', order: WireDualId): Observable<boolean> =>
  change<unknown>(path, idOf(order)).pipe(map((id) => id === order.client_dual_id));
