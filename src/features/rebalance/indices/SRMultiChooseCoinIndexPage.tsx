/*
 * Shows the list of portfolios under a header and passes a pressed one on to the page with its
 * details.
 */
import { useNavigation } from '@react-navigation/native';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { replaceBy } from '@/core/navigation/navigate';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { ChooserPage } from '../choosers/ChooserPage';
import { SRMultiChooseCoinIndex } from './SRMultiChooseCoinIndex';

/** Page that chooses a published portfolio, to take it over as a whole. */
export default function SRMultiChooseCoinIndexPage() {
  const $st = useStr();
  const navigation = useNavigation();
  // The callback isn't called here. It travels on with the pressed item to
  // SRMultiChooseCoinImmutablePage, so dropping it from the parameters would leave that page with
  // nobody to tell.
  const { indexChosen } = useRouteParams<'SRMultiChooseCoinIndexPage'>();
  return (
    <ChooserPage header={<NavigationHeader title={$st('sr_choose_an_index')} />}>
      <SRMultiChooseCoinIndex
        onItemPress={(item) => navigation.dispatch(replaceBy('SRMultiChooseCoinImmutablePage', { item, indexChosen }))}
      />
    </ChooserPage>
  );
}
