/*
 * Maps the app theme to the chart's own colour names, so the chart follows the theme.
 */
import type { Theme } from '@/core/theme/createThemeData';
import type { ChartColors } from '../drawing/chartProps';

export const chartColors = (theme: Theme): ChartColors => ({
  background: theme.bg,
  text: theme.accentSub,
  grid: theme.divider,
  increase: theme.increase,
  decrease: theme.decrease,
  accent: theme.primary,
});
