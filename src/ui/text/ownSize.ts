import { Platform, type TextStyle } from 'react-native';

/**
 * For texts that stand too close together to grow: they keep their size where a browser enlarges all texts. On phones every
 * text does.
 */
export const ownSize: TextStyle = Platform.OS === 'web' ? ({ textSizeAdjust: '100%' } as TextStyle) : {};
