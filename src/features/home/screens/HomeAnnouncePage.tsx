/*
 * Shows the `notice` feed alone, under a title. Its languages come from the notice setting and not
 * from the app's locale. The default export is what the lazy `import()` in the screen list needs.
 */
import { useStr } from '@/core/i18n/useTranslators';
import { useNoticeLanguage } from '@/core/settings/noticeLanguage';
import { ContentList } from '@/features/experts';
import { getFeedContentListDataType } from '@/lib/trade/wireExperts';
import { TitledPage } from '@/ui/layout/TitledPage';

/** Page with everything that the exchange has announced. */
export default function HomeAnnouncePage() {
  const $st = useStr();
  const query_langs = useNoticeLanguage();
  return (
    <TitledPage title={$st('home_announcements')}>
      <ContentList
        query={{ type: getFeedContentListDataType.notice, query_langs }}
        emptyText={$st('home_announcements_none')}
      />
    </TitledPage>
  );
}
