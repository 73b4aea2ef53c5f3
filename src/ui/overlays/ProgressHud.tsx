import { useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { defer, type Observable, tap } from 'rxjs';
import { useBackPress } from '@/core/navigation/hooks';
import { Icon, type IconName } from '../icons/Icon';
import { Circle, Svg } from '../icons/svg';
import { ChasingDots } from '../loading/LoadingView';
import { useNativeDriver } from '../motion';
import { Text } from '../text/Text';
import { useSpoken } from '../text/useSpoken';
import { Level, type Sibling, showLayer, useLeaving } from './RootLayer';
import { overlayIds } from './testIds';

/** How the indicator covers the page. `None` leaves the page in use; `Clear` and `Black` block touches on it. */
export const ProgressHUDMaskType = { None: 1, Clear: 2, Black: 3 } as const;
export type ProgressHUDMaskType = (typeof ProgressHUDMaskType)[keyof typeof ProgressHUDMaskType];

const FADE = 120;
/** Wait before the indicator appears (ms). For a faster answer only touches are blocked. */
const PATIENCE = 150;
/** Time for which "done" and "failed" are shown (ms). */
const NOTICE_TIME = 1500;
const RING = 18;
const RING_LENGTH = 2 * Math.PI * RING;

const styles = StyleSheet.create({
  screen: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  black: { backgroundColor: '#00000066' },
  box: {
    minWidth: 92,
    maxWidth: 240,
    minHeight: 92,
    padding: 20,
    gap: 14,
    borderRadius: 16,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(41, 44, 51, 0.9)',
  },
  status: { fontSize: 13, lineHeight: 18, textAlign: 'center', color: '#FFFFFF' },
});

type Sign = 'busy' | IconName | { progress: number };

function ProgressRing({ progress }: { progress: number }) {
  const ring = { cx: 20, cy: 20, r: RING, strokeWidth: 3 };
  const left = RING_LENGTH * (1 - Math.min(Math.max(progress, 0), 1));
  return (
    <Svg width={40} height={40} viewBox="0 0 40 40" fill="none">
      <Circle {...ring} stroke="#FFFFFF40" />
      <Circle
        {...ring}
        stroke="#FFFFFF"
        strokeLinecap="round"
        strokeDasharray={RING_LENGTH}
        strokeDashoffset={left}
        transform="rotate(-90 20 20)"
      />
    </Svg>
  );
}

function SignView({ sign }: { sign: Sign }) {
  if (sign === 'busy') return <ChasingDots size={36} color="#FFFFFF" />;
  return typeof sign === 'string' ? <Icon name={sign} size={36} color="#FFFFFF" /> : <ProgressRing {...sign} />;
}

interface HudProps {
  sign: Sign;
  status?: string;
  mask: ProgressHUDMaskType;
}

function Hud({ sign, status, mask }: HudProps) {
  const leaving = useLeaving();
  const [opacity] = useState(() => new Animated.Value(0));
  const holdsPage = mask !== ProgressHUDMaskType.None;
  useSpoken(status);
  // The back button doesn't leave work that is still running.
  useBackPress(() => holdsPage && !leaving);
  useEffect(() => {
    const delay = leaving || sign !== 'busy' ? 0 : PATIENCE;
    Animated.timing(opacity, { toValue: leaving ? 0 : 1, duration: FADE, delay, useNativeDriver }).start();
  }, [leaving, sign, opacity]);
  return (
    <View
      pointerEvents={holdsPage ? 'auto' : 'none'}
      testID={overlayIds.busy}
      style={[styles.screen, mask === ProgressHUDMaskType.Black && styles.black]}
    >
      <Animated.View
        accessible
        accessibilityRole="progressbar"
        accessibilityLiveRegion="polite"
        accessibilityLabel={status}
        style={[styles.box, { opacity }]}
      >
        <SignView sign={sign} />
        {status ? <Text style={styles.status}>{status}</Text> : null}
      </Animated.View>
    </View>
  );
}

let shown: { layer: Sibling; holdsPage: boolean } | undefined;
let timer: ReturnType<typeof setTimeout> | undefined;

function dismiss(): void {
  clearTimeout(timer);
  shown?.layer.destroy();
  shown = undefined;
}

function dismissWithDelay(delay: number): void {
  clearTimeout(timer);
  timer = setTimeout(dismiss, delay);
}

function put(sign: Sign, status?: string, mask: ProgressHUDMaskType = ProgressHUDMaskType.Clear): void {
  clearTimeout(timer);
  const holdsPage = mask !== ProgressHUDMaskType.None;
  const element = <Hud sign={sign} status={status} mask={mask} />;
  if (shown?.holdsPage === holdsPage) {
    shown.layer.update(element);
    return;
  }
  dismiss();
  shown = { layer: showLayer(element, { level: Level.busy, floating: !holdsPage, leaveTime: FADE }), holdsPage };
}

function notice(sign: IconName, status: string, mask: ProgressHUDMaskType = ProgressHUDMaskType.None): void {
  put(sign, status, mask);
  dismissWithDelay(NOTICE_TIME);
}

/**
 * Shows the indicator during a request. It closes before the caller gets the answer, so that the caller can show
 * another notice.
 */
const during = <T,>(request: Observable<T>, mask?: ProgressHUDMaskType): Observable<T> =>
  defer(() => {
    let isAnswered = false;
    const end = () => {
      if (!isAnswered) dismiss();
      isAnswered = true;
    };
    put('busy', undefined, mask);
    return request.pipe(tap({ next: end, error: end, finalize: end }));
  });

/** The busy indicator above the whole app. `during` shows it for a request; after `show` it stays until `dismiss`. */
export const ProgressHud = {
  ProgressHUDMaskType,
  /**
   * Shows the indicator until the request has answered, failed or been given up. Meanwhile a second press can't send it
   * again.
   */
  during,
  show: (mask?: ProgressHUDMaskType): void => put('busy', undefined, mask),
  showWithStatus: (status: string, mask?: ProgressHUDMaskType): void => put('busy', status, mask),
  showInfoWithStatus: (status: string, mask?: ProgressHUDMaskType): void => notice('info', status, mask),
  showSuccessWithStatus: (status: string, mask?: ProgressHUDMaskType): void => notice('success', status, mask),
  showErrorWithStatus: (status: string, mask?: ProgressHUDMaskType): void => notice('failure', status, mask),
  /** Shows how far the work is: `progress` goes from 0 to 1. */
  showProgressWithStatus: (progress: number, status: string, mask?: ProgressHUDMaskType): void =>
    put({ progress }, status, mask),
  /** Closes the indicator. Does nothing when none is shown. */
  dismiss,
  dismissWithDelay,
};
