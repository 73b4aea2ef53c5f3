/*
 * Lets the user pick one coin, and hands it to the callback from the route parameters. The list
 * gets no chosen coins, which makes its rows plain buttons without check marks, and the frame gets
 * no confirm handler, so it has no foot.
 */
import { useState } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { useGoBack } from '@/ui/headers/NavigationHeader';
import { NavSearchBar } from '@/ui/headers/NavSearchBar';
import { ChooserPage } from './ChooserPage';
import { SRChooseCoinSpot } from './SRChooseCoinSpot';

/** Page that chooses one coin. A press on the coin closes the page. */
export default function SRDoubleChooseCoin() {
  const $st = useStr();
  const goBack = useGoBack();
  const { except, onChoose } = useRouteParams<'SRDoubleChooseCoin'>();
  const [searchText, setSearchText] = useState('');
  return (
    <ChooserPage
      header={
        <NavSearchBar title={$st('sr_choose_coins')} placeholder={$st('sr_find_coin')} onTextChanged={setSearchText} />
      }
    >
      <SRChooseCoinSpot
        searchText={searchText}
        except={except}
        onChoose={(symbol) => {
          // The page goes back before the callback runs, so whatever the callback opens comes
          // after this step.
          goBack();
          onChoose?.(symbol);
        }}
      />
    </ChooserPage>
  );
}
