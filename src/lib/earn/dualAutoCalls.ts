import { map, type Observable } from 'rxjs';
import { hosts } from '@/lib/common/dependency';
import { percentText } from '@/lib/common/figures';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import { withSpotToken } from '../trade/api/calls';
import type { ProductQuery } from './dualCalls';
import { type DualProduct, filterProduct, periodRate } from './dualFigures';
import { DUAL_PATHS, type WireDualProduct } from './wireDual';
import { DUAL_AUTO_PATHS, type WireDualAutoId, type WireDualAutoPage } from './wireDualAuto';

type Path = keyof typeof DUAL_AUTO_PATHS;

const read = <T>(path: Path, query?: object, host = hosts().FM_HOST): Observable<T> =>
  withSpotToken.get<T>(host + DUAL_AUTO_PATHS[path], query);
const change = <T>(path: Path, body?: object): Observable<T> =>
  withSpotToken.post<T>(hosts().FM_HOST + DUAL_AUTO_PATHS[path], body);
/** Reads something, although the request is a POST. */
const ask = <T>(path: Path, body?: object): Observable<T> =>
  ObservableUtils.postWithAccessAndSpotAuth<T>(hosts().FM_HOST + DUAL_AUTO_PATHS[path], undefined, body);

const LIMIT = 20;

const idOf = ({ qv_order_id, qv_order_type }: WireDualAutoId): WireDualAutoId => ({ qv_order_id, qv_order_type });
const forOne =
  (path: Path) =>
  (order: WireDualAutoId): Observable<unknown> =>
    change(path, idOf(order));
const pages =
  (path: Path) =>
  (page_token?: string, limit = LIMIT): Observable<WireDualAutoPage<WireDualAutoId>> =>
    read<WireDualAutoPage<WireDualAutoId>>(path, { qv_order_type: 'dual_auto', limit, page_token }).pipe(
      map((page) => ({ ...page, list: page.list ?? [] })),
    );

/** Calls for strategies that put what comes back into the next dual product. */
export const DCAutoApi = {
  /** Settings for strategies. With `isNew` they come from the newer service, in a newer form. */
  config: (isNew = false) => (isNew ? read('config', undefined, hosts().FMHostV2) : ask('config')),
  invest: (body: object) => change('invest', body),
  transfer: (body: object) => change('transfer', body),
  modifyParams: (body: object) => change('modifyParams', body),
  cancelTransfer: forOne('cancelTransfer'),
  release: forOne('release'),
  close: forOne('close'),
  cancelClose: forOne('cancelClose'),
  collect: forOne('collect'),
  revokeOrder: forOne('revokeOrder'),
  shareOrder: forOne('shareOrder'),
  modifyOrderNote: (order: WireDualAutoId, note: string) => change('modifyOrderNote', { ...idOf(order), note }),
  records: pages('records'),
  history: pages('history'),
  bills: (order: WireDualAutoId, page_token?: string, limit = LIMIT): Observable<WireDualAutoPage<unknown>> =>
    read('bills', { ...idOf(order), limit, page_token }),
  order: (qv_order_id: string) => read('invest', { qv_order_id }),
  getShareOrder: (order_share_id: string) => read('getShareOrder', { order_share_id }),
};

interface Choice {
  products?: WireDualProduct[];
  default_product_id?: string;
}
/** A product with its return over its whole time, without the bonus of a first investment. */
export interface FixPriceProduct extends DualProduct {
  profitRatio: string;
  profitRatioPercent: string;
}

function withProfitRatio(product: WireDualProduct): FixPriceProduct {
  const ratio = periodRate(product).toDP(5);
  return {
    ...filterProduct(product),
    profitRatio: ratio.toString(),
    profitRatioPercent: percentText(ratio.mul(100), { places: 3 }),
  };
}
const productsOf = ({ products = [] }: Choice): FixPriceProduct[] => products.map(withProfitRatio);

/** Calls for the products of a strategy: all that a query allows, or those that the service itself chooses. */
export const fixPriceApi = {
  queryProductsV2: (query: ProductQuery): Observable<FixPriceProduct[]> =>
    withSpotToken.get<Choice>(hosts().FM_HOST + DUAL_PATHS.products, query).pipe(map(productsOf)),
  /** Products that the service chooses, with the id of the one that a form begins with. */
  querySmartProducts: (body: object): Observable<[products: FixPriceProduct[], defaultId: string]> =>
    ask<Choice>('smartProducts', body).pipe(map((choice) => [productsOf(choice), choice.default_product_id ?? ''])),
  querySelectProducts: (body: object) => ask<Choice>('commonProducts', body).pipe(map(productsOf)),
  querySelectBotProducts: (body: object) => ask<Choice>('selectProducts', body).pipe(map(productsOf)),
};
