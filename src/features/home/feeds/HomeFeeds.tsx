/*
 * Shows the feeds of the home page as swipeable pages with titles above them. The signed-in state
 * decides which types exist, and titles and lists are then looked up by type, so the order in
 * `types` is the order of both. `chosen` is the shared state: swiping writes it, the button in the
 * empty follow list sets it, and the pager reads it. All lists listen to the same refresh
 * commands.
 */
import { useState } from 'react';
import { useAccountInfo } from '@/core/account/useAccount';
import { useTradeFollow } from '@/core/follow/tradeFollowSlice';
import { useLocale, useStr } from '@/core/i18n/useTranslators';
import { useNoticeLanguage } from '@/core/settings/noticeLanguage';
import { ContentList } from '@/features/experts';
import { getFeedContentListDataType } from '@/lib/trade/wireExperts';
import { ListEmptyView } from '@/ui/lists/ListEmptyView';
import { LoadingView } from '@/ui/loading/LoadingView';
import { IndicatorViewPager } from '@/ui/tabs/IndicatorViewPager';
import { PageTitles } from '@/ui/tabs/PageTitles';
import { HomePageEvent } from '../HomePageEvent';

const { follow, find, notice } = getFeedContentListDataType;

/** Both ways of writing Chinese are read by the same people. */
const CHINESE = ['zh-CN', 'zh-TW'];
/**
 * Joins with a comma: 'zh-TW' gives 'zh-CN,zh-TW', while 'en' stays 'en'.
 */
export const languagesOf = (locale: string): string => (CHINESE.includes(locale) ? CHINESE.join() : locale);

/** What experts write and do: those whom the user follows, all others, and the exchange itself. */
export function HomeFeeds() {
  const $st = useStr();
  const locale = useLocale();
  const noticeLanguage = useNoticeLanguage();
  const { isInitialized, userId } = useAccountInfo();
  const { followedList } = useTradeFollow();
  // Starts on the followed feed even for guests, who have no such page: `indexOf` then gives -1,
  // which is raised to 0, the page of other experts. If they sign in without having chosen a page,
  // the followed feed is selected.
  const [chosen, choose] = useState<getFeedContentListDataType>(follow);
  const refreshes = HomePageEvent.instance.commands;
  // Until the account is known, it can't be told whether the follow page belongs here. The hooks
  // must stay above this return, since React needs the same ones in each render.
  if (!isInitialized) return <LoadingView />;
  const types = userId ? [follow, find, notice] : [find, notice];
  const titles = {
    follow: $st('home_feed_tab_item_follow'),
    find: $st('home_feed_tab_item_find'),
    notice: $st('home_announcements'),
  };
  // All three elements are created, but only those named in `types` are mounted, so the follow
  // list of a guest stays unused.
  const lists = {
    follow: (
      <ContentList
        // Whoever follows somebody else now reads another list.
        key={`follow ${followedList.join()}`}
        query={{ type: follow, query_langs: locale }}
        emptyText={$st('no_follow')}
        emptyView={
          <ListEmptyView text={$st('no_follow')} buttonText={$st('look_around')} onPress={() => choose(find)} />
        }
        refreshes={refreshes}
      />
    ),
    find: (
      <ContentList
        key="find"
        canFollow
        query={{ type: find, query_langs: languagesOf(locale) }}
        emptyText={$st('home_feed_nothing')}
        refreshes={refreshes}
      />
    ),
    notice: (
      <ContentList
        key="notice"
        query={{ type: notice, query_langs: noticeLanguage }}
        emptyText={$st('home_announcements_none')}
        refreshes={refreshes}
      />
    ),
  };
  return (
    <IndicatorViewPager
      page={Math.max(0, types.indexOf(chosen))}
      onPageSelected={({ position }) => choose(types[position] ?? find)}
      indicator={<PageTitles titles={types.map((type) => titles[type])} />}
    >
      {types.map((type) => lists[type])}
    </IndicatorViewPager>
  );
}
