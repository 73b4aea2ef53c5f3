import { Platform } from 'react-native';

const browserOnly = { onMouseDown: (event: { preventDefault(): void }) => event.preventDefault() };

/**
 * Properties for buttons inside a field. In a browser, a press on them would otherwise take the focus from the field,
 * and hide the parts that only show with it.
 */
export const keepFocus: object = Platform.OS === 'web' ? browserOnly : {};
