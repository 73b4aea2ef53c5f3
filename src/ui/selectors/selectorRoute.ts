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

/** What the page with a long list of choices is opened with. It answers and leaves going back to the caller. */
export interface SelectorPageParams {
  options: readonly SelectorOption[];
  onSelect: (option: SelectorOption) => void;
  title?: string;
  activeKey?: string;
  /** The option's `value` when absent. */
  rowKey?: (option: SelectorOption) => string;
  renderItem?: (row: SelectorRowProps) => ReactElement;
}

declare module '@/core/navigation/routes' {
  interface RouteParams {
    SelectorPage: SelectorPageParams;
  }
}
