/*
 * Draws the home page as one refreshable list: the rows come from `useHomeBots`, and the guide,
 * balance card, menu, banners and announcement sit in the list's header. What shows depends on
 * whether somebody is signed in, whether they have deposited (true, false or still undefined) and
 * whether the list is scrolled far down. A pull on the list and a command from `HomePageEvent` end
 * in the same `refresh`, which goes through `usePull` for banners and user data and calls `reload`
 * for the rows.
 */
import { useCallback, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { type FlatList, type NativeScrollEvent, type NativeSyntheticEvent, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { defer, EMPTY } from 'rxjs';
import { refreshKycData } from '@/core/account/kycData';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { usePageFocused } from '@/core/PageFocusManager';
import { AppState, useAppSelector } from '@/core/store/AppState';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { useResumedMove } from '@/features/account-move';
import { type HomeBot, useHomeBots } from '@/features/copy-bots';
import { useWebSignIn } from '@/features/web-sign-in';
import { BalanceProvider } from '@/lib/balances/BalanceProvider';
import { BackToTopButton, showTopViewHeight } from '@/ui/buttons/BackToTopButton';
import { linearGradient } from '@/ui/layout/linearGradient';
import { RefreshFlatList } from '@/ui/lists/RefreshFlatList';
import { HomeAnnouncement } from '../announcements/HomeAnnouncement';
import { HomeBannerSwiper } from '../banner/HomeBannerSwiper';
import { useHomeBannerData } from '../banner/useHomeBannerData';
import { useMasterTradeActivity } from '../campaign/useMasterTradeActivity';
import { HomeGridMenu } from '../entries/HomeGridMenu';
import { NewTag } from '../entries/NewTag';
import { HomeGuideSection } from '../guide/HomeGuideSection';
import { HomePageEvent } from '../HomePageEvent';
import { useHomeUserHadDeposit } from '../hooks/useHomeUserHadDeposit';
import { usePull } from '../hooks/usePull';
import { useVisitReport } from '../hooks/useVisitReport';
import { BALANCE_CARD_HEIGHT, HomeBalanceCard } from '../parts/HomeBalanceCard';
import { HomeNav } from '../parts/HomeNav';
import { PostButton } from '../parts/PostButton';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: theme.bg },
    glow: {
      position: 'absolute',
      top: 0,
      left: 0,
      right: 0,
      height: 270,
      ...linearGradient('bottom', theme.primarySub, theme.bg),
    },
    list: { flex: 1 },
    content: { paddingBottom: 20 },
    balance: { height: BALANCE_CARD_HEIGHT },
  });

/**
 * Reads the user's balance again when they pull the page down and, unless they are verified already, the state of their
 * identity check.
 */
const loadUser = () =>
  defer(() => {
    // `defer` puts off this read until somebody subscribes, so a pull sees the account that is
    // signed in at that moment.
    const { userId, kycData } = AppState.getState().accountInfo;
    // Completes at once without a value, so a pull by a signed-out user asks for neither balance
    // nor identity data.
    if (!userId) return EMPTY;
    // This isn't part of the returned stream, so whoever waits for the stream waits for the
    // balance alone.
    if (kycData?.kycLevel !== 2) refreshKycData();
    return BalanceProvider.instance.refreshed();
  });

/** The home tab: what the user has, what they can do next, and what is going on. */
export default function HomePageV2() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { top } = useSafeAreaInsets();
  const isFocused = usePageFocused();
  const list = useRef<FlatList<HomeBot>>(null);
  // Besides the button that leads back to the top, this tells the banners and the announcement
  // that they are out of sight.
  const [isFarDown, setFarDown] = useState(false);
  const signInOnWeb = useWebSignIn();
  const isSignedIn = useAppSelector(({ accountInfo }) => Boolean(accountInfo.userId));
  const hadDeposit = useHomeUserHadDeposit();
  const banners = useHomeBannerData();
  // An unknown deposit counts as no money here. Parts that must tell "not known yet" from "none"
  // look at `hadDeposit` itself.
  const isUserWithMoney = isSignedIn && hadDeposit === true;
  const bots = useHomeBots({ hadDeposit: isUserWithMoney, newTag: <NewTag isActive={isFocused} /> });
  const [, refreshUser] = usePull([banners.load, loadUser]);
  // Holds the bots of the last committed render, so that `refresh` can reach the newest `reload`
  // without depending on `bots`.
  const latest = useRef(bots);
  // Has no dependency list on purpose: it runs after each commit, and as a layout effect it comes
  // before the passive effects below.
  useLayoutEffect(() => {
    latest.current = bots;
  });
  // Keeps its identity as long as `refreshUser` does. With `bots` as a dependency, it could change
  // on a render and make the effect below subscribe anew.
  const refresh = useCallback(() => {
    refreshUser();
    latest.current.reload();
  }, [refreshUser]);
  useVisitReport();
  useResumedMove();
  useMasterTradeActivity();
  // Commands come from a second press on the home tab.
  useEffect(() => {
    const commands = HomePageEvent.instance.commands.subscribe(() => {
      list.current?.scrollToOffset({ offset: 0 });
      refresh();
    });
    // Without this, a changed `refresh` would leave the old subscription running, and one command
    // would refresh twice.
    return () => commands.unsubscribe();
  }, [refresh]);
  // Runs often during a scroll, but the state is a boolean, so the page draws again only when the
  // offset crosses the threshold.
  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) =>
    setFarDown(nativeEvent.contentOffset.y > showTopViewHeight);
  // The header has three looks. While `hadDeposit` is undefined, an empty box as high as the
  // balance card keeps its place, and the banners show as loading. With true for a signed-in user,
  // the card and the real banners take over, so nothing below jumps. With false, both the card and
  // the banners are left out.
  return (
    <View style={[styles.page, { paddingTop: top }]}>
      <View style={styles.glow} />
      <HomeNav
        onScan={signInOnWeb}
        onSearch={() => navigate(MainRouterName.HomeSearchPage)}
        onSupport={() => navigate(MainRouterName.SupportPage)}
      />
      <View style={styles.list}>
        <RefreshFlatList
          listRef={list}
          data={bots.rows}
          refreshState={bots.state}
          footerEmptyDataText={$st('copy_none')}
          renderItem={({ item }) => item.draw()}
          keyExtractor={({ key }) => key}
          showsVerticalScrollIndicator={false}
          onHeaderRefresh={refresh}
          onFooterRefresh={bots.more}
          scrollEventThrottle={100}
          onScroll={onScroll}
          contentContainerStyle={styles.content}
          ListHeaderComponent={
            <>
              <HomeGuideSection hadDeposit={hadDeposit} />
              {hadDeposit === undefined && <View style={styles.balance} />}
              {isUserWithMoney && <HomeBalanceCard />}
              <HomeGridMenu hadDeposit={isUserWithMoney} />
              {hadDeposit !== false && (
                <HomeBannerSwiper
                  entries={isUserWithMoney ? banners.entries : undefined}
                  isLoading={!isUserWithMoney || banners.isLoading}
                  isVisible={isFocused && !isFarDown}
                />
              )}
              <HomeAnnouncement isFocused={isFocused && !isFarDown} />
              {bots.header}
            </>
          }
        />
        <PostButton />
      </View>
      {isFarDown && <BackToTopButton listRef={list.current} />}
    </View>
  );
}
