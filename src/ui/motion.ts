import { Platform } from 'react-native';
import { isMotionReduced } from '@/platform/reducedMotion';

/** Phones move things beside the scripts; a browser has nothing of the kind and says so at every animation. */
export const useNativeDriver = Platform.OS !== 'web';

/** How long something takes to move there: no time for people who want less movement. Fades keep theirs. */
export const moveTime = (duration: number): number => (isMotionReduced() ? 0 : duration);
