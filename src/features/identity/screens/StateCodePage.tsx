/*
 * Offers the regions of the country named in the route params as a searchable list, and reports a
 * changed choice through the caller's `onChange`.
 */
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { SearchPickPage } from '@/ui/selectors/SearchPickPage';
import { type Region, StateListByCountry } from '../region/regions';

/**
 * Name or code may match, in any case: a region California with code CA is found by "cal" and by
 * "ca".
 */
const matches = ({ name, code }: Region, search: string): boolean =>
  [name, code].some((text) => text.toLowerCase().includes(search.toLowerCase()));

/** Page that chooses a state or province of a country. */
export default function StateCodePage() {
  const { countryCode = '', selectItem, onChange } = useRouteParams<'StateCodePage'>();
  const $st = useStr();
  const isChosen = ({ code }: Region) => code === selectItem?.code;
  return (
    <SearchPickPage
      title={$st('state_select_title')}
      placeholder={$st('state_search_title')}
      items={StateListByCountry[countryCode] ?? []}
      keyOf={({ code }) => code}
      nameOf={({ name, code }) => `${name} (${code})`}
      matches={matches}
      isChosen={isChosen}
      onChoose={(region) => {
        // Choosing the region that is already selected doesn't call `onChange`.
        if (!isChosen(region)) onChange?.(region);
      }}
    />
  );
}
