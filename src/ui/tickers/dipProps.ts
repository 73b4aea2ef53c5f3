import type { ReactNode, Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export interface DipHandle {
  start(): void;
  /** Ends the animation and shows the content in full at once. */
  reset(): void;
}

export interface DipProps {
  ref: Ref<DipHandle>;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}
