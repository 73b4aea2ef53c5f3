/*
 * Lists the communities from `useCommunities` on a common page of entries, under a translated
 * title.
 */
import { useStr } from '@/core/i18n/useTranslators';
import { useCommunities } from '../contact/communities';
import { EntriesPage } from '../contact/EntriesPage';

export default function ContactPage() {
  const $st = useStr();
  return <EntriesPage title={$st('support_page_community')} entries={useCommunities()} />;
}
