/*
 * Offers the days handed over by the route as a searchable list and passes the pressed one to the
 * route's callback.
 */
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { SearchPickPage } from '@/ui/selectors/SearchPickPage';
import { useEndText } from '../parts/times';
import type { DayItem } from '../routes';
import { useLeaveWithout } from './useLeaveWithout';

/** Lets the user choose a product's last day. */
export default function DCFMPolylineChooseDaysPage() {
  const $st = useStr();
  const endText = useEndText();
  // After a reload the callback is gone, hence the optional call below; the default keeps the list
  // usable when there are no days.
  const { listData = [], selectItem, onChoose } = useRouteParams<'DCFMPolylineChooseDays'>();
  useLeaveWithout(onChoose);
  // The search runs on this text too, so users find a day by what they see and not by its
  // milliseconds.
  const nameOf = ({ end }: DayItem) => endText(end);
  return (
    <SearchPickPage
      title={$st('dual_choose_day')}
      placeholder={$st('dual_choose_day_search')}
      items={listData}
      keyOf={({ end }) => String(end)}
      nameOf={nameOf}
      detailOf={({ annualized }) => annualized}
      matches={(item, search) => nameOf(item).includes(search)}
      isChosen={({ end }) => end === selectItem?.end}
      onChoose={(item) => onChoose?.({ item })}
    />
  );
}
