import { NumberCommonUtils } from '../../../common/NumberCommonUtils';
import { SafeDecimal } from '../../../common/SafeDecimal';

const FULL_PLACES = 8;

export const ShareRatioUtils = {
  /** Writes a very small share with more decimals than usual, or it would read as nothing. */
  shareRatioFormat(
    value: string | number | null | undefined,
    formatter: (value: string, options: { precision: number }) => string,
  ): string {
    const plain = value === null || value === undefined ? '' : new SafeDecimal(value).toString();
    const zeros = /\.(0*)/.exec(plain)?.[1]?.length ?? 0;
    return zeros < FULL_PLACES ? formatter(plain, { precision: FULL_PLACES }) : NumberCommonUtils.toNormalPrice(plain);
  },
};
