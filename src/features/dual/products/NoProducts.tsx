import { useStr } from '@/core/i18n/useTranslators';
import { ListNotice } from '@/ui/lists/ListNotice';
import type { ProductList } from './useDualProducts';

/** Says that there is nothing to choose from, or that the service is in maintenance. */
export function NoProducts({ isInMaintenance }: Pick<ProductList, 'isInMaintenance'>) {
  const $st = useStr();
  return <ListNotice text={$st(isInMaintenance ? 'dual_fm_maintenance_desc' : 'dual_v2_coin_fm_no_product')} />;
}
