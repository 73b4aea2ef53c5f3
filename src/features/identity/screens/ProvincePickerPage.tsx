/*
 * Offers the US states together with the caller's `addonItems` in one searchable list, and hands
 * the chosen region to the caller's `onChoose`.
 */
import { useState } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { SearchPickPage } from '@/ui/selectors/SearchPickPage';
import { StateListByCountry } from '../region/regions';

/** Page that chooses a US state, or a region from `addonItems`. */
export default function ProvincePickerPage() {
  const { onChoose, selectItem, filterItems = () => true, addonItems = [] } = useRouteParams<'ProvincePicker'>();
  const $st = useStr();
  // Built once, when the page mounts, so later changes of the route params don't alter the list.
  // `filterItems` judges the added items as well as the states.
  const [items] = useState(() => [...(StateListByCountry.US ?? []), ...addonItems].filter(filterItems));
  return (
    <SearchPickPage
      title={$st('kyc_province')}
      placeholder={$st('kyc_province')}
      items={items}
      keyOf={({ code }) => code}
      nameOf={({ name }) => name}
      matches={({ name }, search) => name.toLowerCase().includes(search.toLowerCase())}
      isChosen={({ code }) => code === selectItem}
      onChoose={(region) => onChoose?.(region)}
    />
  );
}
