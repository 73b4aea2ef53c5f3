import { PRODUCT_TYPE } from '@/lib/common/dependency';

export const PRODUCT: PRODUCT_TYPE = PRODUCT_TYPE.ZORVIK_US;

/** Whether this is an edition under the maker's own brand. */
export const isZorvik = (): boolean => PRODUCT.startsWith(PRODUCT_TYPE.ZORVIK);

/** Facts of the build that texts mention. */
export const BuildConfig = {
  getAppName: (_locale: string): string => 'Zorvik US',
  getAppShortName: (): string => 'Zorvik',
  getAppEndPoint: (): string => 'Zorvik US',
};
