/*
 * Offers the strikes handed over by the route as a searchable list and passes the pressed one to
 * the route's callback.
 */
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { priceText } from '@/lib/common/figures';
import { SearchPickPage } from '@/ui/selectors/SearchPickPage';
import { useLeaveWithout } from './useLeaveWithout';

/** Lets the user choose a product's strike. */
export default function DCFMPolylineChooseStrikePage() {
  const $st = useStr();
  const { listData = [], selectItem, onChoose } = useRouteParams<'DCFMPolylineChooseStrike'>();
  useLeaveWithout(onChoose);
  // The search is compared with the raw strike and not with the formatted price on display, so
  // commas are removed from it first: '95,000' finds '95000'.
  return (
    <SearchPickPage
      title={$st('dual_choose_strike')}
      placeholder={$st('dual_choose_strike_search')}
      items={listData}
      keyOf={({ strike }) => strike}
      nameOf={({ strike }) => priceText(strike, { exact: true })}
      matches={({ strike }, search) => strike.includes(search.replace(/,/g, ''))}
      isChosen={({ strike }) => strike === selectItem?.strike}
      onChoose={(item) => onChoose?.({ item })}
    />
  );
}
