/*
 * Builds the first edition's home page: the top bar, then a list of posts with banners, menu and
 * tabs as its header, and the post button over it. `HomePageV1` waits for the account before it
 * mounts `Feeds`. `Feeds` keeps the chosen tab, and `useFeed` turns that into the query and empty
 * texts for `ContentList`. Choosing a tab therefore changes the list's props, not the list
 * component.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useAccountInfo } from '@/core/account/useAccount';
import { useTradeFollow } from '@/core/follow/tradeFollowSlice';
import { useLocale, useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { useNoticeLanguage } from '@/core/settings/noticeLanguage';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { useAccountUpdate, useResumedMove } from '@/features/account-move';
import { ContentList } from '@/features/experts';
import { KycEntryBanner } from '@/features/identity';
import { useWebSignIn } from '@/features/web-sign-in';
import { getFeedContentListDataType } from '@/lib/trade/wireExperts';
import { ListEmptyView } from '@/ui/lists/ListEmptyView';
import { LoadingView } from '@/ui/loading/LoadingView';
import { TitleTabs } from '@/ui/tabs/TitleTabs';
import { HomeBanner } from '../banner/HomeBanner';
import { HomeGridMenu } from '../entries/HomeGridMenu';
import { HomePageEvent } from '../HomePageEvent';
import { useHomeUserHadDeposit } from '../hooks/useHomeUserHadDeposit';
import { useVisitReport } from '../hooks/useVisitReport';
import { HomeNav } from '../parts/HomeNav';
import { HomeSignInBanner } from '../parts/HomeSignInBanner';
import { PostButton } from '../parts/PostButton';
import { homeIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: theme.bg },
    list: { flex: 1 },
    banner: { marginHorizontal: 16 },
  });

const { follow, find, notice } = getFeedContentListDataType;
const TITLES = {
  follow: 'home_feed_tab_item_follow',
  find: 'home_feed_tab_item_find',
  notice: 'home_announcements',
} as const;

/** Both ways of writing Chinese are read by the same people. */
const CHINESE = ['zh-CN', 'zh-TW'];
/**
 * Both 'zh-CN' and 'zh-TW' give 'zh-CN,zh-TW', while a locale such as 'en' stays as it is.
 */
const languagesOf = (locale: string): string => (CHINESE.includes(locale) ? CHINESE.join() : locale);

/** Query for the posts of the chosen list, and the text for an empty list. */
function useFeed(type: getFeedContentListDataType, choose: (type: getFeedContentListDataType) => void) {
  // The hooks run for each kind of list before the first return, since `type` changes between
  // renders and React needs the same hooks each time.
  const $st = useStr();
  const locale = useLocale();
  const noticeLanguage = useNoticeLanguage();
  const { followedList } = useTradeFollow();
  // Announcements follow the notice language, which can differ from the app's locale.
  if (type === notice)
    return { query: { type, query_langs: noticeLanguage }, emptyText: $st('home_announcements_none') };
  // Of the three lists, this one alone sets `canFollow` and asks for both Chinese locales
  // together.
  if (type === find) {
    return { canFollow: true, query: { type, query_langs: languagesOf(locale) }, emptyText: $st('home_feed_nothing') };
  }
  // What remains is the `follow` list. When it is empty, its button calls `choose(find)`, which
  // moves the user to the tab with posts by all experts.
  return {
    // When the user follows other experts, the list loads again.
    name: followedList.join(),
    query: { type, query_langs: locale },
    emptyText: $st('no_follow'),
    emptyView: <ListEmptyView text={$st('no_follow')} buttonText={$st('look_around')} onPress={() => choose(find)} />,
  };
}

/**
 * Lists of posts: by the experts whom the user follows, by all experts, and our own announcements. The buttons and
 * banners of the home page stand above them.
 */
function Feeds({ isSignedIn }: { isSignedIn: boolean }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // Undefined while unknown. The menu below gets `=== true`, so an unknown answer counts as no
  // deposit.
  const hadDeposit = useHomeUserHadDeposit();
  const [chosen, choose] = useState<getFeedContentListDataType>(follow);
  const types = isSignedIn ? [follow, find, notice] : [find, notice];
  // The choice starts at `follow`, which a signed-out user has no tab for, so `find` stands in.
  // `chosen` itself isn't changed, and after signing in the user lands on `follow` unless they
  // picked another tab.
  const type = types.includes(chosen) ? chosen : find;
  return (
    <ContentList
      {...useFeed(type, choose)}
      refreshes={HomePageEvent.instance.commands}
      header={
        <>
          <HomeSignInBanner />
          <KycEntryBanner pageName="home" style={styles.banner} />
          <HomeGridMenu hadDeposit={hadDeposit === true} />
          <HomeBanner />
          <TitleTabs
            tabs={types.map((key) => ({ key, title: $st(TITLES[key]), testID: homeIds.feed(key) }))}
            chosen={type}
            onChoose={choose}
          />
        </>
      }
    />
  );
}

/** The home tab of accounts that are still in the first edition. */
export default function HomePageV1() {
  // The insets are applied by hand as padding, so that the bar starts below the status bar or
  // notch.
  const styles = useStyle(createStyles);
  const { top } = useSafeAreaInsets();
  const signInOnWeb = useWebSignIn();
  const { isInitialized, userId } = useAccountInfo();
  // These three hooks return nothing that is used here. They are called for their effects and run
  // even while the account is still being read.
  useVisitReport();
  useAccountUpdate();
  useResumedMove();
  // `Feeds` needs a settled answer on whether somebody is signed in, because its tabs depend on
  // it. Until then a loading view takes its place, while the top bar already works.
  return (
    <View style={[styles.page, { paddingTop: top }]}>
      <HomeNav
        onScan={signInOnWeb}
        onSearch={() => navigate(MainRouterName.HomeSearchPage)}
        onSupport={() => navigate(MainRouterName.SupportPage)}
      />
      <View style={styles.list}>
        {isInitialized ? <Feeds isSignedIn={Boolean(userId)} /> : <LoadingView />}
        <PostButton />
      </View>
    </View>
  );
}
