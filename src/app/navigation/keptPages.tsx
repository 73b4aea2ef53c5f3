import { useNavigationState, useRoute } from '@react-navigation/native';
import { createContext, type ReactElement, useContext, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { Platform, StyleSheet, View, type ViewInstance, type ViewStyle } from 'react-native';
import { MainRouterName } from '@/core/navigation/routes';
import { type Focused, focusMainPage, focusPlace } from '@/platform/focus';
import { noOutline } from '@/ui/layout/noOutline';
import { PAGE_WIDTH } from '@/ui/layout/pageWidth';
import { moveTime } from '@/ui/motion';

/** Time (ms) in which a page slides over the one before. */
const COVERING = 600;

const outOfReach: object = { inert: true };
const unseen: ViewStyle & { visibility?: string } = { visibility: 'hidden' };
const styles = StyleSheet.create({
  page: { flex: 1 },
  column: { width: '100%', maxWidth: PAGE_WIDTH, alignSelf: 'center' },
  unseen,
});

/** Pages that let the page below show through. */
export const OVER_PAGE: readonly string[] = [MainRouterName.ShareGuideModalPage];

/** Pages that may be wider than a phone: charts tell more the wider they are. */
const WIDE: readonly string[] = [
  ...OVER_PAGE,
  MainRouterName.CoinMarket,
  MainRouterName.CombinedMarket,
  'FullTradingViewPage',
];

interface PageProps {
  title?: string;
  children: ReactElement;
}

const OnTopContext = createContext(false);

/** Frame of a page in the stack. While another page lies over it, the frame keeps the page out of reach. */
function StackPage({ children }: PageProps) {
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
  // The element that was pressed last on this page. It gets the focus when the user comes back from the next page.
  const place = useRef<Focused>(null);
  const page = useRef<ViewInstance>(null);
  useLayoutEffect(() => {
    if (isOnTop) focusPlace(page.current, place.current);
  }, [isOnTop]);
  const keepPlace = ({ target }: { target: unknown }) => {
    place.current = Object(target);
  };
  return (
    <View
      ref={page}
      role="main"
      style={[styles.page, noOutline, !WIDE.includes(ownName) && styles.column, isCovered && isUnseen && styles.unseen]}
      onFocus={keepPlace}
      {...(isOnTop || isCovered ? undefined : outOfReach)}
    >
      <OnTopContext value={isOnTop}>{children}</OnTopContext>
    </View>
  );
}

/** Frame of a tab's page. The page takes the focus when its tab opens, so that screen readers begin with its title. */
function TabPage({ title, children }: PageProps) {
  const { key } = useRoute();
  const isChosen = useNavigationState(({ routes, index }) => routes[index]?.key === key);
  const isOpen = useContext(OnTopContext) && isChosen;
  const page = useRef<ViewInstance>(null);
  useEffect(() => {
    if (isOpen) return focusMainPage(page.current);
  }, [isOpen]);
  return (
    <View ref={page} role="tabpanel" aria-label={title} style={[styles.page, noOutline, !isChosen && styles.unseen]}>
      {children}
    </View>
  );
}

const isInBrowser = Platform.OS === 'web';
const keptBy = (Page: typeof StackPage) =>
  isInBrowser
    ? {
        screenLayout: ({ options, children }: { options: { title?: string }; children: ReactElement }) => (
          <Page title={options.title}>{children}</Page>
        ),
      }
    : undefined;

/**
 * Keeps pages below others as they are, unseen. In a browser, a page that is taken out of the layout would lose its
 * place in lists, and one that merely lies below could still be reached by the keyboard.
 */
export const keptInStack = keptBy(StackPage);
export const keptInStackOptions = isInBrowser ? { detachPreviousScreen: false } : undefined;
export const keptInTabs = keptBy(TabPage);
