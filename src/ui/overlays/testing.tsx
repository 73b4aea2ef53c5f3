import { act, screen } from '@testing-library/react-native';
import { createRef, type ReactNode } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { DateFormatter, DateFormatterType } from '@/core/i18n/DateFormatter';
import { ReactBaseProvider } from '@/core/ReactBaseProvider';
import { createThemeData } from '@/core/theme/createThemeData';
import { ThemeName } from '@/core/theme/ZorvikTheme';
import { type AppSheet, StackBottomSheet } from '../sheets/StackBottomSheet';
import { RootLayer } from './RootLayer';

const metrics = { frame: { x: 0, y: 0, width: 390, height: 844 }, insets: { top: 0, left: 0, right: 0, bottom: 0 } };
const theme = createThemeData(ThemeName.light, false);
const dates = new DateFormatter(DateFormatterType.mdy);
const locale = { locale: 'en', message: {} };
const sheet = createRef<AppSheet>();

/**
 * The app around a page, with all layers that can lie above it. To close the page, draw this component again without
 * `page`.
 */
export const AppInTest = ({ page }: { page?: ReactNode }) => (
  <SafeAreaProvider initialMetrics={metrics}>
    <ReactBaseProvider locale={locale} theme={theme} dateFormatter={dates}>
      <RootLayer>{page && <StackBottomSheet ref={sheet}>{page}</StackBottomSheet>}</RootLayer>
    </ReactBaseProvider>
  </SafeAreaProvider>
);

/** Controller of the page's sheet. */
export function appSheet(): AppSheet {
  if (!sheet.current) throw new Error('The page has no sheet');
  return sheet.current;
}

/** Waits until every animation has ended. */
export const settle = () => act(() => jest.advanceTimersByTime(2000));

/**
 * Option for queries that also finds elements hidden from screen readers, such as the page behind a dialog, or the
 * dialog's backdrop.
 */
export const hidden = { includeHiddenElements: true };

export const isShown = (testID: string): boolean => screen.queryByTestId(testID, hidden) !== null;
