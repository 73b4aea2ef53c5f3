/*
 * Shows one post or signal, read again from the service by type and id. If the route brought the
 * item along, it is shown until the reading delivers. A reading that finds nothing becomes a
 * failure that isGone recognizes, and a notice then replaces the content. The page also listens
 * for deletions and goes back when its own id is among them.
 */
import { useEffect } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { map } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { useAppSelector } from '@/core/store/AppState';
import { useLive } from '@/core/useLive';
import { deleted } from '@/features/feed';
import { ErrorGenerate } from '@/lib/common/failure';
import { followByReading } from '@/lib/common/follow';
import { expertCalls } from '@/lib/trade/api/expertCalls';
import { isGone } from '@/lib/trade/api/feedCalls';
import { getFeedContentListContentType, type WireContent } from '@/lib/trade/wireExperts';
import { FeedRefusal } from '@/lib/trade/wireFeed';
import { useGoBack } from '@/ui/headers/NavigationHeader';
import { TitledPage } from '@/ui/layout/TitledPage';
import { ListNotice } from '@/ui/lists/ListNotice';
import { Loaded } from '@/ui/loading/Loaded';
import { ContentItem } from '../posts/ContentItem';

const styles = StyleSheet.create({ page: { flex: 1 }, content: { paddingBottom: 40 } });

/** Page of an expert's post or signal. */
export default function IdeaDetailPage() {
  const $st = useStr();
  const goBack = useGoBack();
  const {
    type = getFeedContentListContentType.kol_content_info,
    content_id: id = '',
    item,
  } = useRouteParams<'IdeaDetailPage'>();
  const userId = useAppSelector(({ accountInfo }) => accountInfo.userId);
  const read = () =>
    expertCalls.queryContent(type, id, userId !== undefined).pipe(
      map((result): WireContent => {
        // An empty answer isn't an error to the service call. Throwing inside map makes the stream
        // fail, and the code given here leads to the notice instead of a content item without a
        // result.
        if (!result) throw ErrorGenerate.generateError(FeedRefusal.gone, 'The service has nothing of this id');
        // The answer is only the content itself, so the time comes from the route's item, or is 0
        // if the page was opened by id alone.
        return { type, result, timestamp: item?.timestamp ?? 0 };
      }),
    );
  // The user id is part of the key because the request depends on whether somebody is signed in.
  const content = useLive([type, id, userId], (reloads) => followByReading({ name: 'content', read, reloads }));
  // The page closes once its post has been deleted.
  // biome-ignore lint/correctness/useExhaustiveDependencies: the way back stays the same
  useEffect(() => {
    const leaving = deleted.subscribe((gone) => {
      if (gone === id) goBack();
    });
    // Ends the subscription when the page unmounts or shows another id, so a later deletion can't
    // trigger a step back from some other page.
    return () => leaving.unsubscribe();
  }, [id]);
  // Checked before the route's item is used, so a deleted post isn't shown from the copy that came
  // with the route.
  const hasGone = content.failure !== undefined && isGone(content.failure);
  const isPost = type === getFeedContentListContentType.kol_content_info;
  return (
    <TitledPage title={$st(isPost ? 'expert_post' : 'expert_bot')}>
      {hasGone ? (
        <ListNotice text={$st('feed_gone')} />
      ) : (
        <Loaded of={{ ...content, data: content.data ?? item }}>
          {(known) => (
            <ScrollView style={styles.page} contentContainerStyle={styles.content}>
              <ContentItem item={known} />
            </ScrollView>
          )}
        </Loaded>
      )}
    </TitledPage>
  );
}
