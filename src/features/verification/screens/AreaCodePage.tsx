/*
 * Hands `SearchPickPage` the countries and the functions that name, match and mark them, and
 * passes the user's choice to the caller's callbacks.
 */
import { useState } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { type Country, getAccountCountryList } from '@/lib/account/countries';
import { SearchPickPage } from '@/ui/selectors/SearchPickPage';
import { verificationIds } from '../testIds';

/**
 * Names match in upper or lower case. An area code has to contain the digits as typed, so 20 finds
 * both 20 and 220. An empty search matches every country.
 */
const matches = ({ name, phoneAreaCode }: Country, search: string): boolean =>
  name.toUpperCase().includes(search.toUpperCase()) || phoneAreaCode.includes(search);

/** Page that chooses a country, mostly for the area code of a phone number. */
export default function AreaCodePage() {
  const params = useRouteParams<'AreaCodePage'>();
  const { supportCN = false, loginCorrelation = false, isPlace = false, selectItem, onChange, onChoose } = params;
  const $st = useStr();
  // Built once, when the page opens, and not again on later renders.
  const [countries] = useState(() => getAccountCountryList(supportCN, loginCorrelation));
  // One equal code is enough. Without `selectItem` the codes are compared with undefined, so
  // nothing is marked.
  const isChosen = ({ code, codeAlpha3 }: Country) =>
    codeAlpha3 === selectItem?.codeAlpha3 || code === selectItem?.code;
  return (
    <SearchPickPage
      title={$st(isPlace ? 'country_select_title' : 'country_area_select_title')}
      placeholder={$st(isPlace ? 'country_search_title' : 'country_area_search_title')}
      items={countries}
      keyOf={({ code, codeAlpha3 }) => code + codeAlpha3}
      nameOf={({ name, phoneAreaCode }) => (isPlace ? name : `${name} (+${phoneAreaCode})`)}
      matches={matches}
      isChosen={isChosen}
      testIDOf={({ code }) => verificationIds.area(code)}
      onChoose={(country) => {
        // Comes before `onChoose`, so a caller that gives both hears of the change first.
        if (!isChosen(country)) onChange?.(country);
        onChoose?.(country);
      }}
    />
  );
}
