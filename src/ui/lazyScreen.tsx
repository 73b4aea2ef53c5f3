import { type ComponentType, type FunctionComponent, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { loadTexts } from '@/core/i18n/texts';
import { loadMarketData } from '@/core/market/loadMarketData';
import { useTheme } from '@/core/theme/useTheme';
import type { TextArea } from '@/locales/en';
import { canReload, reloadApp } from '@/platform/reload';
import { Spinner } from '@/ui/loading/Spinner';
import { LeaveButton } from './buttons/LeaveButton';
import { ErrorBoundary } from './ErrorBoundary';
import { ErrorRetryView } from './lists/ErrorRetryView';

const styles = StyleSheet.create({
  around: { flex: 1, justifyContent: 'center' },
  failure: { flex: 0, flexBasis: 'auto', paddingTop: 0, paddingBottom: 28 },
});

type Loader<P> = () => Promise<{ default: ComponentType<P> }>;

type State = 'loading' | 'failed' | 'ready';

interface Slot<P> {
  load: Loader<P>;
  /** Stands there until the screen has loaded, in place of a spinner. */
  Shape?: ComponentType;
  Screen?: ComponentType<P>;
  failures: number;
}

/**
 * Loads a screen's code once; answers the screen, or how to try again when the network failed. What fails twice may be gone
 * for good, since a new version has come out: the whole app loads anew then.
 */
function useScreen<P>(slot: Slot<P>) {
  const [state, setState] = useState<State>(slot.Screen ? 'ready' : 'loading');
  useEffect(() => {
    if (state !== 'loading') return;
    let isShown = true;
    const finish = (next: State) => {
      if (isShown) setState(next);
    };
    slot.load().then(
      (module) => {
        slot.Screen = module.default;
        finish('ready');
      },
      () => {
        slot.failures += 1;
        finish('failed');
      },
    );
    return () => {
      isShown = false;
    };
  }, [slot, state]);
  const retry = () => (slot.failures > 1 && canReload() ? reloadApp() : setState('loading'));
  return { Screen: slot.Screen, failed: state === 'failed', retry };
}

function LazyScreen<P extends object>({ slot, screenProps }: { slot: Slot<P>; screenProps: P }) {
  const theme = useTheme();
  const { Screen, failed, retry } = useScreen(slot);
  const around = [styles.around, { backgroundColor: theme.bg }];
  const failure = (tryAgain: () => void) => (
    <View style={around}>
      <ErrorRetryView style={styles.failure} onRetryPress={tryAgain} />
      <LeaveButton />
    </View>
  );
  if (Screen) {
    return (
      <ErrorBoundary renderFailure={failure}>
        <Screen {...screenProps} />
      </ErrorBoundary>
    );
  }
  if (slot.Shape && !failed) return <slot.Shape />;
  return failed ? (
    failure(retry)
  ) : (
    <View style={around}>
      <Spinner color={theme.zorvik} />
    </View>
  );
}

/** The shape is drawn, and can be left by a touch, before scripts run again. */
const afterFrame = () => new Promise<void>((resolve) => requestAnimationFrame(() => setTimeout(resolve)));

/**
 * Makes screens whose code loads when they are first opened, together with the texts of the named areas. All screens
 * are registered this way: the start stays small, and a failure stays in its screen and can be tried again.
 */
export const lazyScreenWith =
  (...areas: TextArea[]) =>
  <P extends object>(load: Loader<P>, Shape?: ComponentType): FunctionComponent<P> => {
    const loadAll = () => Promise.all([load(), loadTexts(...areas), loadMarketData()]);
    const start = Shape ? () => afterFrame().then(loadAll) : loadAll;
    const slot: Slot<P> = { load: () => start().then(([module]) => module), Shape, failures: 0 };
    return (props) => <LazyScreen slot={slot} screenProps={props} />;
  };
