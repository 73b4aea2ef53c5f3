import {
  createContext,
  type ReactElement,
  type ReactNode,
  useCallback,
  useContext,
  useEffect,
  useRef,
  useSyncExternalStore,
} from 'react';
import { Platform, StyleSheet, View, type ViewInstance, type ViewProps, type ViewStyle } from 'react-native';
import { OutOfSightContext } from '@/core/navigation/hooks';
import { isPageCovered, navigationRef, pageOnTop } from '@/core/navigation/navigate';
import { pressBack } from '@/platform/backButton';
import { type Focused, focusAgain, focusedNow, focusInside } from '@/platform/focus';
import { watchDeeds } from '../buttons/useSingleTap';
import { ErrorBoundary } from '../ErrorBoundary';
import { moveTime } from '../motion';
import { ReachContext } from './reach';

/** What lies over what; of layers of one level the latest is on top. */
export const Level = { sheet: 0, centerSheet: 1, dialog: 2, busy: 3, notice: 4 } as const;
export type Level = (typeof Level)[keyof typeof Level];

interface LayerOptions {
  level: Level;
  /** Everything below stays in use. */
  floating?: boolean;
  /** Tells of the app or of people's money: seen whatever page is open. Else it waits with its page. */
  ofApp?: boolean;
  /** How long the layer takes to go, in milliseconds; it reads `useLeaving` to know when it begins. */
  leaveTime?: number;
  /** Called once, when the layer has gone. */
  onGone?: () => void;
}

/** A layer that has been shown. `destroy` may be called again without harm. */
export interface Sibling {
  update(element: ReactElement): void;
  destroy(): void;
}

interface Layer {
  id: number;
  element: ReactElement;
  level: Level;
  floating: boolean;
  ofApp: boolean;
  leaving: boolean;
  /** The page that it belongs to: another page opens above both. */
  page?: string;
  /** What had the focus before, and before the layer that opened this one. */
  openers: readonly Focused[];
  remove: () => void;
}

let layers: readonly Layer[] = [];
let lastId = 0;
const listeners = new Set<() => void>();

function setLayers(next: readonly Layer[]): void {
  layers = next;
  for (const listener of listeners) listener();
}

const change = (id: number, values: Partial<Layer>): void =>
  setLayers(layers.map((layer) => (layer.id === id ? { ...layer, ...values } : layer)));

/** What a page asks must not be answered over another one. */
const isOutOfSight = ({ level, ofApp, page }: Layer): boolean => !ofApp && level <= Level.dialog && isPageCovered(page);

const holdsAttention = (layer: Layer): boolean => !layer.floating && !layer.leaving && !isOutOfSight(layer);

const isAppInReach = (): boolean => !layers.some(holdsAttention);

const isLayerInReach = (id: number): boolean =>
  layers.findIndex((layer) => layer.id === id && !layer.leaving) >= Math.max(0, layers.findLastIndex(holdsAttention));

/** Draws an element above the whole app, from anywhere. It has the store, the theme, the texts and the navigation. */
export function showLayer(element: ReactElement, options: LayerOptions): Sibling {
  const { level, floating = false, ofApp = false, leaveTime = 0, onGone } = options;
  const timeToGo = moveTime(leaveTime);
  const id = ++lastId;
  // Also of one that is on its way out: a busy sign has just taken the focus from the button that leads here.
  const below = layers.findLast((layer) => !layer.floating && !isOutOfSight(layer));
  const openers = [focusedNow(), ...(below?.openers ?? [])];
  const remove = () => {
    if (!layers.some((other) => other.id === id)) return;
    setLayers(layers.filter((other) => other.id !== id));
    onGone?.();
  };
  const layer: Layer = { id, element, level, floating, ofApp, leaving: false, page: pageOnTop(), openers, remove };
  setLayers([
    ...layers.filter((other) => other.level <= level),
    layer,
    ...layers.filter((other) => other.level > level),
  ]);

  let leaving = false;
  return {
    update: (next) => change(id, { element: next }),
    destroy: () => {
      if (leaving) return;
      leaving = true;
      if (leaveTime === 0) {
        remove();
        return;
      }
      change(id, { leaving });
      setTimeout(remove, timeToGo);
    },
  };
}

const LeavingContext = createContext(false);

/** Whether the layer that draws this component is on its way out. */
export const useLeaving = (): boolean => useContext(LeavingContext);

// A layer that waits below the edge must not be scrolled into view by a focus inside it, and nothing beside the screen
// may make a phone's browser zoom out.
const clip = Platform.select({ web: { overflow: 'clip' } as unknown as ViewStyle, default: { overflow: 'hidden' } });
const styles = StyleSheet.create({
  app: { flex: 1, ...clip },
  layer: { ...StyleSheet.absoluteFill, ...clip },
  // Scrolled content keeps its place, which it loses when it isn't laid out.
  outOfSight: { opacity: 0 },
});

const browserOnly: object = { inert: true };
const outOfReach: ViewProps = {
  ...browserOnly,
  accessibilityElementsHidden: true,
  importantForAccessibility: 'no-hide-descendants',
};

/** A layer that can't be drawn goes: it would keep people from the page below. */
function Gone({ onGone }: { onGone: () => void }) {
  useEffect(onGone, [onGone]);
  return null;
}

interface FrameProps {
  layer: Layer;
  covered: boolean;
  /** Its page lies below another one. */
  waits: boolean;
}

function LayerFrame({ layer, covered, waits }: FrameProps) {
  const frame = useRef<ViewInstance>(null);
  const { id, element, leaving, openers, remove } = layer;
  const attended = !layer.floating && !leaving && !waits;
  const isInReach = useCallback(() => isLayerInReach(id), [id]);
  useEffect(() => {
    if (!attended) return;
    focusInside(frame.current);
    return () => focusAgain(openers);
  }, [attended, openers]);
  return (
    <View
      ref={frame}
      style={[styles.layer, waits && styles.outOfSight]}
      pointerEvents={leaving || waits ? 'none' : 'box-none'}
      {...(covered || leaving || waits ? outOfReach : undefined)}
    >
      <OutOfSightContext value={waits}>
        <LeavingContext value={leaving}>
          <ReachContext value={isInReach}>
            <ErrorBoundary renderFailure={() => <Gone onGone={remove} />}>{element}</ErrorBoundary>
          </ReachContext>
        </LeavingContext>
      </OutOfSightContext>
    </View>
  );
}

const subscribe = (listener: () => void) => {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
};

const followPages = (listener: () => void) => navigationRef.addListener('state', listener);

/** The way out that VoiceOver has in place of a back button. */
function leaveByGesture(): void {
  if (!pressBack() && navigationRef.isReady() && navigationRef.canGoBack()) navigationRef.goBack();
}

/** The app, and over it everything that `showLayer` was given. Below an open dialog nothing can be reached or read. */
export function RootLayer({ children }: { children: ReactNode }) {
  const shown = useSyncExternalStore(subscribe, () => layers);
  useSyncExternalStore(followPages, pageOnTop);
  const attended = shown.findLastIndex(holdsAttention);
  return (
    <View style={styles.app} collapsable={false} onAccessibilityEscape={leaveByGesture} {...watchDeeds}>
      <View style={styles.app} {...(attended >= 0 ? outOfReach : undefined)}>
        <ReachContext value={isAppInReach}>{children}</ReachContext>
      </View>
      {shown.map((layer, index) => (
        <LayerFrame key={layer.id} layer={layer} covered={index < attended} waits={isOutOfSight(layer)} />
      ))}
    </View>
  );
}
