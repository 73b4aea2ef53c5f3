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

/** Order of the layers, from bottom to top. Within a level, the latest layer is on top. */
export const Level = { sheet: 0, centerSheet: 1, dialog: 2, busy: 3, notice: 4 } as const;
export type Level = (typeof Level)[keyof typeof Level];

interface LayerOptions {
  level: Level;
  /** Whether the parts below the layer can still be used. */
  floating?: boolean;
  /**
   * Whether the layer is about the app or the user's money: then it is shown whatever page is open. Other layers are
   * hidden while their page is.
   */
  ofApp?: boolean;
  /** Time that the layer takes to close, in milliseconds. `useLeaving` tells it when this begins. */
  leaveTime?: number;
  /** Called once, when the layer is gone. */
  onGone?: () => void;
}

/** A layer on the screen. Calling `destroy` again does no harm. */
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
  /** The page that the layer belongs to. When another page opens, it covers both. */
  page?: string;
  /**
   * Elements that had the focus: first the one from before this layer opened, then those from before the layers below
   * it.
   */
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

/**
 * Whether a layer is hidden, because another page covers its own: a page's question must not be answered over another
 * page.
 */
const isOutOfSight = ({ level, ofApp, page }: Layer): boolean => !ofApp && level <= Level.dialog && isPageCovered(page);

const holdsAttention = (layer: Layer): boolean => !layer.floating && !layer.leaving && !isOutOfSight(layer);

const isAppInReach = (): boolean => !layers.some(holdsAttention);

const isLayerInReach = (id: number): boolean =>
  layers.findIndex((layer) => layer.id === id && !layer.leaving) >= Math.max(0, layers.findLastIndex(holdsAttention));

/**
 * Draws an element above the whole app; code anywhere can call it. The element has the store, the theme, the texts and
 * the navigation.
 */
export function showLayer(element: ReactElement, options: LayerOptions): Sibling {
  const { level, floating = false, ofApp = false, leaveTime = 0, onGone } = options;
  const timeToGo = moveTime(leaveTime);
  const id = ++lastId;
  // Layers that are closing count too: a busy indicator has just taken the focus from the button that opened this
  // layer.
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

/** Whether the layer around this component is closing. */
export const useLeaving = (): boolean => useContext(LeavingContext);

// Cuts off what lies outside the screen. Browsers need `clip` for this: the focus in a layer that waits below the
// screen's edge must not scroll the layer into view, and parts beside the screen must not make a phone zoom out.
const clip = Platform.select({ web: { overflow: 'clip' } as unknown as ViewStyle, default: { overflow: 'hidden' } });
const styles = StyleSheet.create({
  app: { flex: 1, ...clip },
  layer: { ...StyleSheet.absoluteFill, ...clip },
  // Hidden layers are still laid out: otherwise scrolled content would lose its place.
  outOfSight: { opacity: 0 },
});

const browserOnly: object = { inert: true };
const outOfReach: ViewProps = {
  ...browserOnly,
  accessibilityElementsHidden: true,
  importantForAccessibility: 'no-hide-descendants',
};

/** Removes a layer that couldn't be drawn: it would block the page below. */
function Gone({ onGone }: { onGone: () => void }) {
  useEffect(onGone, [onGone]);
  return null;
}

interface FrameProps {
  layer: Layer;
  covered: boolean;
  /** Whether the layer is hidden, because another page covers its own. */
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

/** Goes back by VoiceOver's gesture, which replaces a back button. */
function leaveByGesture(): void {
  if (!pressBack() && navigationRef.isReady() && navigationRef.canGoBack()) navigationRef.goBack();
}

/**
 * Draws the app, and above it all layers of `showLayer`. Parts below an open dialog can't be pressed or read by screen
 * readers.
 */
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
