import type { ReactElement } from 'react';
import type { Theme } from '@/core/theme/createThemeData';

export interface SelectorOption {
  value: string;
  label: string;
}

export interface SelectorRowProps<O extends SelectorOption = SelectorOption> {
  item: O;
  index: number;
  theme: Theme;
  activeKey?: string;
  rowKey: (option: O) => string;
  onSelect: (option: O) => void;
}

/** Parameters of the page with a long list of choices. The page doesn't close itself: `onSelect` has to go back. */
export interface SelectorPageParams {
  options: readonly SelectorOption[];
  onSelect: (option: SelectorOption) => void;
  title?: string;
  activeKey?: string;
  /** Answers a key for an option; the option's `value` by default. */
  rowKey?: (option: SelectorOption) => string;
  renderItem?: (row: SelectorRowProps) => ReactElement;
}

declare module '@/core/navigation/routes' {
  interface RouteParams {
    SelectorPage: SelectorPageParams;
  }
}
