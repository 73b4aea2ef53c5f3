import { Platform } from 'react-native';

/** Phones move things beside the scripts; a browser has nothing of the kind and says so at every animation. */
export const useNativeDriver = Platform.OS !== 'web';
