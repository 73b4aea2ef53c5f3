/*
 * Frames the developer pages with a bar and puts their content below it. The switch in the bar
 * sets the theme of the app, not of this page: the new theme comes back through the hooks, which
 * give new styles, icon and label.
 */
import { useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Theme } from '@/core/theme/createThemeData';
import { setTheme } from '@/core/theme/themeSlice';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { ThemeName } from '@/core/theme/ZorvikTheme';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { galleryIds } from '../testIds';

/**
 * The title's flex takes up the free width, which keeps the switch at the right edge with or
 * without a back button.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: theme.bg },
    bar: { height: 50, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 16, gap: 12 },
    title: { flex: 1, fontSize: 18, fontWeight: '500', color: theme.accent },
  });

/**
 * Frame of a developer page: a bar with a back button and a switch between the themes, and the page's content below.
 */
export function Page({ title, testID, children }: { title: string; testID?: string; children: ReactNode }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  // The frame keeps clear of the status bar by itself. The bottom inset is left to the content, as
  // GalleryPage does with its padding.
  const { top } = useSafeAreaInsets();
  const navigation = useNavigation();
  // The back button is missing where there is nothing to go back to, such as a page opened as the
  // first one. Icon and label of the switch name the theme that a press leads to: in the dark
  // theme they are a sun and "Light theme". A long title is cut to one line, since the bar has a
  // fixed height.
  return (
    <View style={[styles.page, { paddingTop: top }]} testID={testID}>
      <View style={styles.bar}>
        {navigation.canGoBack() && (
          <Pressable
            accessibilityRole="button"
            testID={galleryIds.back}
            accessibilityLabel="Back"
            hitSlop={8}
            onPress={() => navigation.goBack()}
          >
            <Icon name="back" />
          </Pressable>
        )}
        <Text style={styles.title} numberOfLines={1}>
          {title}
        </Text>
        <Pressable
          accessibilityRole="button"
          testID={galleryIds.theme}
          accessibilityLabel={theme.isDark ? 'Light theme' : 'Dark theme'}
          hitSlop={8}
          onPress={() => setTheme(theme.isDark ? ThemeName.light : ThemeName.dark)}
        >
          <Icon name={theme.isDark ? 'sun' : 'moon'} />
        </Pressable>
      </View>
      {children}
    </View>
  );
}
