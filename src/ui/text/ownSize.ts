import { Platform, type TextStyle } from 'react-native';

/**
 * Style for texts without room to grow: they keep their size in a browser that enlarges all texts. On phones every text
 * keeps its size.
 */
export const ownSize: TextStyle = Platform.OS === 'web' ? ({ textSizeAdjust: '100%' } as TextStyle) : {};
