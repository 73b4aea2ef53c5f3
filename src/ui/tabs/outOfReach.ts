import { Platform } from 'react-native';

/**
 * Properties for a page beside the screen. Nothing on it may take the browser's focus, which would pull the page
 * halfway into view.
 */
export const outOfReach: object = Platform.OS === 'web' ? { inert: true } : {};
