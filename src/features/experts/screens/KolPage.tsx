/*
 * Joins three sources into one page: the route gives the user id, the store gives the expert for
 * it, and the list below asks for contents with the same id. An expert whose type is official gets
 * the list without a header. The title stays blank while no expert is found.
 */
import { useExperts, useTradePublisher } from '@/core/follow/tradeFollowSlice';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { publishTypeEnum } from '@/lib/trade/wireExperts';
import { TitledPage } from '@/ui/layout/TitledPage';
import { ListNotice } from '@/ui/lists/ListNotice';
import ContentList from '../posts/ContentList';
import { ExpertsPending } from './ExpertsPending';
import { KolHeader } from './KolHeader';

/** Page of an expert: who they are, how their bots have done, and what they write. */
export default function KolPage() {
  const $st = useStr();
  const { kolUserId = '' } = useRouteParams<'KolPage'>();
  const experts = useExperts();
  const expert = useTradePublisher(kolUserId);
  const page = () => {
    // Has to come before the check for a missing expert: with no experts in the store, any id
    // would look like that of someone who isn't one.
    if (experts.length === 0) return <ExpertsPending />;
    if (!expert) return <ListNotice text={$st('only_kol_has_own_profile')} />;
    const isOfficial = expert.publish_type === publishTypeEnum.official;
    return (
      <ContentList
        query={{ kol_user_id: kolUserId }}
        emptyText={$st('expert_nothing_written')}
        header={isOfficial ? undefined : <KolHeader expert={expert} />}
      />
    );
  };
  return <TitledPage title={expert?.display_name ?? ''}>{page()}</TitledPage>;
}
