import { useEffect, useState } from 'react';
import { Pressable, AppState as RuntimeAppState, StyleSheet, Text, View } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { useKycReviewPolling } from '@/core/account/useAccount';
import { HostConfigInitManager } from '@/core/host/HostConfigInitManager';
import { dateFormatterOf } from '@/core/i18n/DateFormatter';
import { loadTexts } from '@/core/i18n/texts';
import { $st } from '@/core/i18n/translate';
import { loadMarketData } from '@/core/market/loadMarketData';
import { navigationIds } from '@/core/navigation/testIds';
import { ReactBaseProvider } from '@/core/ReactBaseProvider';
import { AppState, useAppSelector } from '@/core/store/AppState';
import { ResumedPayments } from '@/features/buy-sell';
import { RegionWatch } from '@/features/identity/RegionWatch';
import { getTradeDependencyInstance, AppState as Passage } from '@/lib/common/dependency';
import { noteFirstFrame } from '@/platform/firstFrame';
import { reloadApp } from '@/platform/reload';
import { ErrorBoundary } from '@/ui/ErrorBoundary';
import { GestureRoot } from '@/ui/overlays/GestureRoot';
import { RootLayer } from '@/ui/overlays/RootLayer';
import { StackBottomSheet } from '@/ui/sheets/StackBottomSheet';
import { StackCenterSheet } from '@/ui/sheets/StackCenterSheet';
import { AppHooksHolder } from './AppHooksHolder';
import { askForConfiguration } from './initSlices';
import { AppNavigationContainer } from './navigation/AppNavigationContainer';
import { MainStackNavigator } from './navigation/MainStackNavigator';

const styles = StyleSheet.create({
  start: { width: '100%', height: '100%', justifyContent: 'center', backgroundColor: '#FF4F29' },
  failure: {
    padding: 32,
    fontFamily: 'Roboto',
    fontSize: 18,
    fontWeight: '500',
    textAlign: 'center',
    color: '#FFFFFF',
  },
});
const startView = <View style={styles.start} testID={navigationIds.start} />;

/** Screen for an error that no page has caught. Theme and store may have failed as well, so only a restart helps. */
const renderFailure = () => (
  <Pressable accessibilityRole="button" style={styles.start} testID={navigationIds.restart} onPress={() => reloadApp()}>
    <Text style={styles.failure}>{$st('touch_reload')}</Text>
  </Pressable>
);
/** Pause (ms) in which the browser draws the first frame and takes a first touch, before more scripts run. */
const FIRST_FRAME = 50;

const PASSAGES: Partial<Record<string, Passage>> = {
  active: Passage.enterToForeground,
  inactive: Passage.backToBackground,
};

/** Tells the registered packages when the app comes to the front and when it leaves. */
function useForegroundReports(): void {
  useEffect(() => {
    const subscription = RuntimeAppState.addEventListener('change', (state) => {
      const passage = PASSAGES[state];
      if (passage) getTradeDependencyInstance().appState.next(passage);
    });
    return () => subscription.remove();
  }, []);
}

/**
 * Loads the code that the first frame does without. Screens wait for this code, and load it again if that has failed.
 */
function useLoadBehindFirstFrame(): void {
  useEffect(() => {
    const timer = setTimeout(() => {
      noteFirstFrame();
      Promise.all([loadMarketData(), loadTexts()]).catch(() => {});
      askForConfiguration();
    }, FIRST_FRAME);
    return () => clearTimeout(timer);
  }, []);
}

function Root() {
  const theme = useAppSelector((state) => state.theme);
  const locale = useAppSelector((state) => state.localeData);
  useForegroundReports();
  useKycReviewPolling();
  useLoadBehindFirstFrame();
  return (
    <ReactBaseProvider locale={locale} theme={theme} dateFormatter={dateFormatterOf(locale.locale)}>
      <GestureRoot>
        <AppNavigationContainer>
          <StackCenterSheet>
            <StackBottomSheet>
              <RootLayer>
                <MainStackNavigator />
                <RegionWatch />
                <ResumedPayments />
                <AppHooksHolder />
              </RootLayer>
            </StackBottomSheet>
          </StackCenterSheet>
        </AppNavigationContainer>
      </GestureRoot>
    </ReactBaseProvider>
  );
}

/** Root component: a plain view in the brand's colour until the app knows which edition's services to use. */
export function AppRoot() {
  const [ready, setReady] = useState(HostConfigInitManager.share.ready);
  useEffect(() => HostConfigInitManager.share.onReady(() => setReady(true)), []);
  if (!ready || !AppState.store) return startView;
  return (
    <ErrorBoundary renderFailure={renderFailure}>
      <SafeAreaProvider>
        <Provider store={AppState.store}>
          <Root />
        </Provider>
      </SafeAreaProvider>
    </ErrorBoundary>
  );
}
