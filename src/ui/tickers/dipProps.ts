import type { ReactNode, Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export interface DipHandle {
  start(): void;
  /** Back to full strength at once. */
  reset(): void;
}

export interface DipProps {
  ref: Ref<DipHandle>;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}
