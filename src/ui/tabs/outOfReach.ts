import { Platform } from 'react-native';

/** Of a page beside the screen: nothing on it must take the browser's focus, which would draw it half into sight. */
export const outOfReach: object = Platform.OS === 'web' ? { inert: true } : {};
