import { Platform } from 'react-native';
import { isMotionReduced } from '@/platform/reducedMotion';

/**
 * Whether animations run apart from the scripts. Only phones can do that; a browser would log a warning at every
 * animation.
 */
export const useNativeDriver = Platform.OS !== 'web';

/** Duration of a movement (ms): 0 for users who want less movement. Fades keep their time. */
export const moveTime = (duration: number): number => (isMotionReduced() ? 0 : duration);
