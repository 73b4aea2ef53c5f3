/*
 * Lists the communities from the configuration, and passes on the page that led here so that
 * reports can name it.
 */
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { useCommunityConfig } from '../contact/communities';
import { EntriesPage } from '../contact/EntriesPage';

export default function JoinCommunitiesPage() {
  const $st = useStr();
  const { from_app } = useRouteParams<'CommunityGroup'>();
  return <EntriesPage title={$st('support_page_community')} entries={useCommunityConfig(from_app)} />;
}
