import { useNavigationState, useRoute } from '@react-navigation/native';
import { type ReactElement, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { Platform, StyleSheet, View, type ViewStyle } from 'react-native';
import { MainRouterName } from '@/core/navigation/routes';
import { type Focused, focusPlace } from '@/platform/focus';
import { PAGE_WIDTH } from '@/ui/layout/pageWidth';
import { moveTime } from '@/ui/motion';

/** Time for a page to slide over the one before. */
const COVERING = 600;

const unseen: ViewStyle & { visibility?: string } = { visibility: 'hidden' };
const styles = StyleSheet.create({
  page: { flex: 1 },
  column: { width: '100%', maxWidth: PAGE_WIDTH, alignSelf: 'center' },
  unseen,
});

/** Pages through which the one below is seen. */
export const OVER_PAGE: readonly string[] = [MainRouterName.ShareGuideModalPage];

/** Charts tell more the wider they are. */
const WIDE: readonly string[] = [
  ...OVER_PAGE,
  MainRouterName.CoinMarket,
  MainRouterName.CombinedMarket,
  'FullTradingViewPage',
];

/** One page of the stack: others may lie over it. */
function StackPage({ children }: { children: ReactElement }) {
  const { key, name: ownName } = useRoute();
  const isOnTop = useNavigationState(({ routes }) => routes.at(-1)?.key === key);
  const isCovered = useNavigationState(({ routes }) => {
    const place = routes.findIndex((route) => route.key === key);
    return place >= 0 && routes.slice(place + 1).some(({ name }) => !OVER_PAGE.includes(name));
  });
  const [isUnseen, setUnseen] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setUnseen(isCovered), isCovered ? moveTime(COVERING) : 0);
    return () => clearTimeout(timer);
  }, [isCovered]);
  // What was pressed here, also when that opened a sheet, and a button there the next page.
  const place = useRef<Focused>(null);
  useLayoutEffect(() => {
    if (isOnTop) focusPlace(place.current);
  }, [isOnTop]);
  const keepPlace = ({ target }: { target: unknown }) => {
    place.current = Object(target);
  };
  return (
    <View
      style={[styles.page, !WIDE.includes(ownName) && styles.column, isCovered && isUnseen && styles.unseen]}
      onFocus={keepPlace}
    >
      {children}
    </View>
  );
}

/** One of the tabs. */
function TabPage({ children }: { children: ReactElement }) {
  const { key } = useRoute();
  const isChosen = useNavigationState(({ routes, index }) => routes[index]?.key === key);
  return <View style={[styles.page, !isChosen && styles.unseen]}>{children}</View>;
}

const isInBrowser = Platform.OS === 'web';
const keptBy = (Page: typeof StackPage) =>
  isInBrowser ? { screenLayout: ({ children }: { children: ReactElement }) => <Page>{children}</Page> } : undefined;

/**
 * For the navigators. In a browser a page that is taken out of the layout loses its place in lists, and one that merely
 * lies below is still reached by the keyboard: there pages stay as they are, unseen.
 */
export const keptInStack = keptBy(StackPage);
export const keptInStackOptions = isInBrowser ? { detachPreviousScreen: false } : undefined;
export const keptInTabs = keptBy(TabPage);
