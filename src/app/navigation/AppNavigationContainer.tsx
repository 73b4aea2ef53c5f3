/*
 * Wraps the app's pages in the navigation container and passes on what happens in it. The theme of
 * the app is translated for the navigation library, and each change of state is handed to the tab
 * records, the analytics and the store of adjacent routes. Browser history is tied to the same
 * navigationRef, in both directions.
 */
import {
  DefaultTheme,
  type NavigationAction,
  NavigationContainer,
  type Theme as NavigationTheme,
} from '@react-navigation/native';
import { type ReactNode, useEffect, useMemo } from 'react';
import { Log } from '@/core/log/Log';
import { navigationRef } from '@/core/navigation/navigate';
import { RouterResolver, recordArbitrageTabPosition, recordTradeTabPosition } from '@/core/navigation/RouterResolver';
import { report } from '@/core/reports/analytics';
import { registerNavigationContainer } from '@/core/reports/crashReports';
import { useTheme } from '@/core/theme/useTheme';
import { AdjacentRouteStore } from '@/features/copy-bots/AdjacentRouteStore';
import { followBrowserHistory } from '@/platform/backButton';

function useNavigationTheme(): NavigationTheme {
  const theme = useTheme();
  // Keeps the same object until the app's theme changes; a new one at each render would redraw
  // whatever reads the navigation theme.
  return useMemo(
    () => ({
      ...DefaultTheme,
      dark: theme.isDark,
      colors: {
        primary: theme.colorPrimary,
        background: theme.c_FFFFFF_3,
        card: theme.colorBackground,
        text: theme.colorTextAccent,
        border: theme.colorDivider2,
        notification: theme.colorBackground,
      },
    }),
    [theme],
  );
}

/** Logs a navigation to a route that the app doesn't know: route names also come from services and links. */
function logUnhandled({ type, payload = {} }: NavigationAction): void {
  // Some actions, such as going back, carry no payload or no name; trim then removes the space
  // left at the end.
  Log.w('navigation', `Nobody takes ${type} ${'name' in payload ? payload.name : ''}`.trim());
}

function useBrowserHistory(): void {
  useEffect(() => {
    const showPages = followBrowserHistory(() => navigationRef.goBack());
    // Reports the pages above the first: three routes give 2, and a missing state counts as one
    // route and gives 0. The returned function removes the listener on unmount.
    return navigationRef.addListener('state', ({ data }) => showPages((data.state?.routes.length ?? 1) - 1));
  }, []);
}

export function AppNavigationContainer({ children }: { children: ReactNode }) {
  const theme = useNavigationTheme();
  useBrowserHistory();
  return (
    <NavigationContainer
      ref={navigationRef}
      theme={theme}
      documentTitle={{ enabled: false }}
      onReady={() => registerNavigationContainer(navigationRef)}
      onUnhandledAction={logUnhandled}
      onStateChange={(state) => {
        recordTradeTabPosition(state);
        recordArbitrageTabPosition(state);
        // The same name goes to the analytics and to AdjacentRouteStore, so both agree on the open
        // page.
        const page = RouterResolver.getTopRouteName(state);
        report('screen_view', { screen_name: page });
        AdjacentRouteStore.shared.setAdjacentRoute(page);
      }}
    >
      {children}
    </NavigationContainer>
  );
}
