/*
 * Shows the user's running bots, or a prompt to sign in where there is no account. The page itself
 * holds the title bar and decides between list, prompt and loading view, while the list, its
 * filter header and its empty views are put together in MyBots. The filter is shared through
 * BotFilterProvider: requests from other screens are written to it, and the list is drawn anew
 * from it. The list reports back how far it is scrolled, which decides whether the title bar shows
 * the small entries.
 */
import { useNavigation } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useAccountInfo } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { SignInPromptView } from '@/features/sign-in';
import { ListEmptyView } from '@/ui/lists/ListEmptyView';
import { CenterTitleText } from '@/ui/text/CenterTitleText';
import { BotFilterProvider, useBotFilterInfo } from '../filter';
import { ListedBotsProvider } from '../hooks/listedBots';
import { useBotList } from '../hooks/useBotList';
import { createBot } from '../openBot';
import { BotEntries, ENTRIES_HEIGHT, SmallBotEntries } from '../parts/BotEntries';
import { BotListFilterHeader } from '../parts/BotListFilterHeader';
import { BotListLoading } from '../parts/BotListLoading';
import { BotOrderList } from '../parts/BotOrderList';
import { NoBotsView } from '../parts/NoBotsView';
import { useSharedBot } from '../share/useSharedBot';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: theme.bgSub },
    top: { height: 56, paddingLeft: 16, paddingRight: 4, flexDirection: 'row', alignItems: 'center' },
    title: { flex: 1, textAlign: 'left' },
    prompt: { paddingTop: 40 },
  });

/** Filters the list by the pairs that another screen has asked for, once for each request. */
function useWantedPairs(): void {
  const navigation = useNavigation();
  const { currentSymbolBotTab: wanted } = useRouteParams<'TRADE'>();
  // The parameter is cleared once it has been used. If it stayed, a second request for the same
  // pairs would change nothing and the effect wouldn't run, even if the user had picked another
  // filter meanwhile. Clearing it runs the effect again, and the check for undefined ends that
  // run.
  useEffect(() => {
    if (wanted === undefined) return;
    BotFilterProvider.setBotFilterInfo({ orderPairType: wanted });
    navigation.setParams({ currentSymbolBotTab: undefined } as never);
  }, [wanted, navigation]);
}

/**
 * Mounted only with a user id and an API key. The filter serves as the list's key, so a change
 * mounts a new list, and the effect's cleanup resets onScrolled. The cleanup also runs when this
 * view goes away; otherwise the small entries would stay in the title bar above the sign-in
 * prompt.
 */
function MyBots({ onScrolled }: { onScrolled: (isScrolled: boolean) => void }) {
  const $st = useStr();
  const { all, bots, types, state, failure, hasOthers, reload } = useBotList();
  const { orderType, orderPairType } = useBotFilterInfo();
  // A new filter begins at the top of the list.
  const list = `${orderType} ${orderPairType}`;
  // biome-ignore lint/correctness/useExhaustiveDependencies: each list begins unscrolled
  useEffect(() => () => onScrolled(false), [list, onScrolled]);
  // An empty list has two meanings: if hasOthers is set, the filter hides bots and the button
  // shows all of them, otherwise the user is invited to create one.
  return (
    <ListedBotsProvider value={all}>
      <BotOrderList
        key={list}
        bots={bots}
        state={state}
        failure={failure}
        header={
          <>
            <BotEntries />
            {/* The filter offers the types of the user's bots: it waits until they are known. */}
            {types.length > 0 && <BotListFilterHeader types={types} />}
          </>
        }
        empty={
          hasOthers ? (
            <ListEmptyView
              text={$st('bot_filter_hides_all')}
              buttonText={$st('bot_show_all')}
              onPress={BotFilterProvider.showAll}
            />
          ) : (
            <NoBotsView onCreate={createBot} />
          )
        }
        onReload={reload}
        onScroll={(offset) => onScrolled(offset > ENTRIES_HEIGHT)}
      />
    </ListedBotsProvider>
  );
}

/** The TRADE tab: the user's running bots. */
export default function BotTabPage() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { top } = useSafeAreaInsets();
  const { isInitialized, userId, apiKey } = useAccountInfo();
  // Kept here because the title bar lies outside the list. React never changes the setter, so
  // passing it down doesn't set off the effect in MyBots.
  const [isScrolled, setScrolled] = useState(false);
  useWantedPairs();
  useSharedBot();
  useEffect(BotFilterProvider.restore, []);
  // An id and a key are enough for the list, even before isInitialized is set. Without them, the
  // prompt waits for isInitialized, so that a user whose account is still loading isn't asked to
  // sign in.
  const content = () => {
    if (userId && apiKey) return <MyBots onScrolled={setScrolled} />;
    return (
      <>
        <BotEntries />
        {isInitialized ? (
          <View style={styles.prompt}>
            <SignInPromptView params={{ lastScreen: 'bot' }} />
          </View>
        ) : (
          <BotListLoading />
        )}
      </>
    );
  };
  return (
    <View style={[styles.page, { paddingTop: top }]}>
      <View style={styles.top}>
        <CenterTitleText text={$st('tabBar_bot')} style={styles.title} />
        {isScrolled && <SmallBotEntries />}
      </View>
      {content()}
    </View>
  );
}
