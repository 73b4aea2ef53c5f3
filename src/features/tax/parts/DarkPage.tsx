import { type ReactNode, useMemo } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { createThemeData, type Theme } from '@/core/theme/createThemeData';
import { ThemeContext, useStyle, useTheme } from '@/core/theme/useTheme';
import { ThemeName } from '@/core/theme/ZorvikTheme';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: theme.bg },
    body: { width: '100%', maxWidth: 480, alignSelf: 'center', paddingHorizontal: 20, paddingTop: 8 },
  });

/** Gives its children the dark theme, whatever the app's theme is. */
export function Dark({ children }: { children: ReactNode }) {
  const { reversed } = useTheme();
  const theme = useMemo(() => createThemeData(ThemeName.dark, reversed), [reversed]);
  return <ThemeContext value={theme}>{children}</ThemeContext>;
}

interface Props {
  title: string;
  /** Called instead of going back one page. */
  onBack?: () => void;
  children: ReactNode;
}

function Page({ title, onBack, children }: Props) {
  const styles = useStyle(createStyles);
  const { top, bottom } = useSafeAreaInsets();
  return (
    <View style={[styles.page, { paddingTop: top }]}>
      <NavigationHeader title={title} onBackPress={onBack} />
      <ScrollView contentContainerStyle={[styles.body, { paddingBottom: bottom + 24 }]}>{children}</ScrollView>
    </View>
  );
}

/** Frame of all pages about the tax report, always in the dark theme. */
export const DarkPage = (props: Props) => (
  <Dark>
    <Page {...props} />
  </Dark>
);
