import type { MartingaleDIYRow } from '@/lib/bot-trading/martingale/customScale';
import { listOf, type Reader, recordOf, text } from '@/lib/common/readers';
import type { WireSavedParams } from '@/lib/trade/wireAdvice';

/** A ladder that the user has kept under a name. Its percents are written as they were typed. */
export interface MartingaleDIYBook extends WireSavedParams {
  data: { price_scale_param: readonly MartingaleDIYRow[] };
}

const readRows: Reader<MartingaleDIYRow[]> = listOf(
  recordOf({ price_scale: text, shares: text, tp: text }, 'price_scale', 'shares'),
);

export const readBook = (saved: WireSavedParams): MartingaleDIYBook => ({
  ...saved,
  data: { price_scale_param: readRows(saved.data?.price_scale_param) ?? [] },
});
