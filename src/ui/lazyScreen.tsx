import { type ComponentType, type FunctionComponent, type ReactNode, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { loadTexts } from '@/core/i18n/texts';
import { loadMarketData } from '@/core/market/loadMarketData';
import { askForNewVersion, newVersion } from '@/core/newVersion';
import { useTheme } from '@/core/theme/useTheme';
import { useSubject } from '@/lib/common/streamHooks';
import type { TextArea } from '@/locales/en';
import { Spinner } from '@/ui/loading/Spinner';
import { LeaveButton } from './buttons/LeaveButton';
import { ErrorBoundary } from './ErrorBoundary';
import { ErrorRetryView } from './lists/ErrorRetryView';
import { NewVersionNotice } from './lists/NewVersionNotice';

const styles = StyleSheet.create({
  around: { flex: 1, justifyContent: 'center' },
  failure: { flex: 0, flexBasis: 'auto', paddingTop: 0, paddingBottom: 28 },
  newVersion: { paddingBottom: 12 },
});

type Loader<P> = () => Promise<{ default: ComponentType<P> }>;

type State = 'loading' | 'failed' | 'ready';

interface Slot<P> {
  load: Loader<P>;
  /** Drawn until the screen has loaded, instead of a spinner. */
  Shape?: ComponentType;
  Screen?: ComponentType<P>;
}

/** Loads a screen's code once. Answers the screen, or after a failure a function that tries again. */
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
      () => askForNewVersion().then(() => finish('failed')),
    );
    return () => {
      isShown = false;
    };
  }, [slot, state]);
  return { Screen: slot.Screen, failed: state === 'failed', retry: () => setState('loading') };
}

function LazyScreen<P extends object>({ slot, screenProps }: { slot: Slot<P>; screenProps: P }) {
  const theme = useTheme();
  const { Screen, failed, retry } = useScreen(slot);
  const isGone = useSubject(newVersion);
  const around = [styles.around, { backgroundColor: theme.bg }];
  const notice = (content: ReactNode) => (
    <View style={around}>
      {content}
      <LeaveButton />
    </View>
  );
  const failure = (tryAgain: () => void) => notice(<ErrorRetryView style={styles.failure} onRetryPress={tryAgain} />);
  if (Screen) {
    return (
      <ErrorBoundary renderFailure={failure}>
        <Screen {...screenProps} />
      </ErrorBoundary>
    );
  }
  if (slot.Shape && !failed) return <slot.Shape />;
  if (failed) return isGone ? notice(<NewVersionNotice style={styles.newVersion} />) : failure(retry);
  return (
    <View style={around}>
      <Spinner color={theme.zorvik} />
    </View>
  );
}

/** Ends after the next frame: the placeholder is drawn, and the user can leave it, before the screen's code runs. */
const afterFrame = () => new Promise<void>((resolve) => requestAnimationFrame(() => setTimeout(resolve)));

export interface Preloaded {
  /**
   * Loads the screen in advance, for a page with a button that opens it. Nothing waits for this, and a failed load is
   * tried again when the screen opens.
   */
  preload: () => void;
}

/**
 * Makes screens whose code loads when they are first opened, together with the texts of the named areas. All screens
 * are registered this way: the start stays small, and a failed screen can be loaded again without harm to the rest of
 * the app.
 */
export const lazyScreenWith =
  (...areas: TextArea[]) =>
  <P extends object>(load: Loader<P>, Shape?: ComponentType): FunctionComponent<P> & Preloaded => {
    const loadOwn = () => Promise.all([load(), loadTexts(...areas)]).then(([module]) => module);
    const loadAll = () => Promise.all([loadOwn(), loadMarketData()]).then(([module]) => module);
    const slot: Slot<P> = { load: Shape ? () => afterFrame().then(loadAll) : loadAll, Shape };
    const Lazy: FunctionComponent<P> = (props) => <LazyScreen slot={slot} screenProps={props} />;
    return Object.assign(Lazy, { preload: () => void loadOwn().catch(() => {}) });
  };
