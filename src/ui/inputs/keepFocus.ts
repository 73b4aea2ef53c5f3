import { Platform } from 'react-native';

const browserOnly = { onMouseDown: (event: { preventDefault(): void }) => event.preventDefault() };

/** For buttons inside a field: in the browser a press on them would take the focus, and what shows with it, away. */
export const keepFocus: object = Platform.OS === 'web' ? browserOnly : {};
