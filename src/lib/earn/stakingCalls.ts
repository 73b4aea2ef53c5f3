import { EMPTY, expand, last, map, type Observable } from 'rxjs';
import { hosts } from '../common/dependency';
import { ObservableUtils } from '../common/ObservableUtils';
import { authorized } from '../trade/api/calls';
import { type ActiveStakeRecord, readStake } from './stakingFigures';
import {
  DONE,
  STAKING_PATHS,
  StakingOpType,
  type WireActiveStakes,
  type WireClaim,
  type WirePredictedProfit,
  type WireRedemption,
  type WireStake,
  type WireStakingAmount,
  type WireStakingBalance,
  type WireStakingOperation,
  type WireStakingPage,
  type WireStakingProduct,
  type WireStakingProductDetail,
  type WireStakingQuota,
  type WireUnclaimedProfit,
} from './wireStaking';

const at = (path: keyof typeof STAKING_PATHS): string => hosts().STAKING_HOST + STAKING_PATHS[path];
const ACCOUNT = { account_id: '1' };
const STAKES_PER_PAGE = 50;

const listed = <T>(list: T[] | undefined): T[] => list ?? [];
const withRows = <T extends { rows: unknown[] }>(page: T): T => ({ ...page, rows: listed(page.rows) });

export interface HistoryQuery {
  product_id: number;
  page_no: number;
  page_size: number;
}

/**
 * Calls for staking: coins that users lock for rewards. A change is sent once; afterwards the stakes are read again.
 */
export const StakingApi = {
  getProductList: () => authorized.get<WireStakingProduct[]>(at('products')).pipe(map(listed)),
  /** Staking products, also for visitors. */
  getGlobalProductList: () => ObservableUtils.getV2<WireStakingProduct[]>(at('products')).pipe(map(listed)),
  /** Terms of a product. Where they name no limit, there is none. */
  getProductDetail: (product_id: number): Observable<WireStakingProductDetail> =>
    authorized
      .get<WireStakingProductDetail>(at('product'), { ...ACCOUNT, product_id })
      .pipe(map((terms) => ({ ...terms, max_amount: terms.max_amount ?? 'Infinity' }))),
  /** Coins that the user has staked in each product, or in one. */
  getStakingBalanceV2: (product_id: number | '' = '') =>
    ObservableUtils.getWithTradeAuthV3<WireStakingBalance>(at('balance'), undefined, {
      ...ACCOUNT,
      product_id,
      with: 'overall_profit',
      coin: 'USDT',
    }).pipe(map(withRows)),

  getUserQuota: (): Observable<WireStakingQuota[]> =>
    authorized
      .get<{ products?: WireStakingQuota[] } | undefined>(at('quota'), ACCOUNT)
      .pipe(map((answer) => listed(answer?.products))),

  /** All stakes of the user in a product, the newest first: each can be redeemed, however old it is. */
  getActiveStaking(product_id: number): Observable<ActiveStakeRecord[]> {
    const read = (page: number, before: readonly ActiveStakeRecord[] = []) =>
      authorized
        .get<WireActiveStakes>(at('active'), {
          product_id,
          page_no: String(page),
          page_size: String(STAKES_PER_PAGE),
          order: 'desc',
        })
        .pipe(
          map(withRows),
          map(({ rows, pagination }) => {
            const known = new Set(before.map(({ txid }) => txid));
            const news = rows.filter(({ txid }) => !known.has(txid)).map(readStake);
            const stakes = [...before, ...news];
            // A service that doesn't tell how many stakes there are may have more after a full page.
            const total = pagination?.total_rows ?? (rows.length < STAKES_PER_PAGE ? 0 : Number.POSITIVE_INFINITY);
            return { page, stakes, hasMore: news.length > 0 && stakes.length < total };
          }),
        );
    return read(1).pipe(
      expand(({ page, stakes, hasMore }) => (hasMore ? read(page + 1, stakes) : EMPTY)),
      last(),
      map(({ stakes }) => stakes),
    );
  },
  /** Cost of redeeming a stake now. */
  getPenalty: (txid: string): Observable<string> =>
    authorized
      .get<{ penalty?: string }>(`${at('stake')}/${encodeURIComponent(txid)}`)
      .pipe(map(({ penalty = '0' }) => penalty)),

  /** Rewards that can be claimed. The service may answer nothing where there are none. */
  getUserUnclaimedProfit: (coin: string, product_id: number): Observable<WireUnclaimedProfit> =>
    authorized
      .get<WireUnclaimedProfit | undefined>(at('unclaimed'), { coin, product_id })
      .pipe(map((profit) => profit ?? {})),
  getUserStakingPredictedProfit: (product_id: number) =>
    authorized.get<WirePredictedProfit>(at('predicted'), { product_id }),
  /** Rewards since `from` and until `to`, where these are given, in milliseconds. */
  getUserStakingProfitSum: (coin: string, product_id: number, from: number | '' = '', to: number | '' = '') =>
    authorized.get<WireStakingAmount>(at('profitSum'), {
      ...{ coin, product_id, from, to },
      op_type: StakingOpType.ISSUE_PROFIT,
    }),
  /** Time at which coins that are staked now begin to earn. */
  getUserStakingNextProfitTime: (product_id: number): Observable<number> =>
    authorized.get<{ stake_time: number }>(at('nextProfit'), { product_id }).pipe(map(({ stake_time }) => stake_time)),
  getUserStakingProfitHistory: (query: HistoryQuery) =>
    authorized.get<WireStakingPage<WireStakingOperation>>(at('profits'), { ...query, op_type: '' }).pipe(map(withRows)),
  getUserStakingHistory: (query: HistoryQuery) =>
    authorized
      .get<WireStakingPage<WireStakingOperation>>(at('transactions'), { ...ACCOUNT, ...query, op_type: '' })
      .pipe(map(withRows)),
  /** Coins that were redeemed and aren't in the balance yet. */
  getUnderRedeem: (product_id: number) =>
    authorized
      .get<WireStakingPage<WireStakingOperation>>(at('transactions'), {
        ...ACCOUNT,
        product_id,
        op_type: StakingOpType.UNDER_REDEEM,
        page_no: 1,
        page_size: STAKES_PER_PAGE,
      })
      .pipe(map(({ rows }) => listed(rows).filter(({ status }) => status !== DONE))),

  doStake: (body: WireStake) => authorized.post(at('stake'), { ...ACCOUNT, ...body }),
  doRedeem: (body: WireRedemption) => authorized.post(at('redeem'), body),
  doClaim: (body: WireClaim) => authorized.post(at('claim'), { ...ACCOUNT, ...body }),
  /** Sets whether a stake begins another term at its end, and answers the setting that now holds. */
  updateStake: (txid: string, repeat: boolean): Observable<boolean> =>
    authorized
      .post<{ repeat?: boolean }>(`${at('stake')}/${encodeURIComponent(txid)}`, { repeat })
      .pipe(map((answer) => answer?.repeat === true)),
};
