import { useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Theme } from '@/core/theme/createThemeData';
import { setTheme } from '@/core/theme/themeSlice';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { ThemeName } from '@/core/theme/ZorvikTheme';
import { Text } from '@/ui/text/Text';
import { galleryIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: theme.bg },
    bar: { height: 50, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 16, gap: 12 },
    title: { flex: 1, fontSize: 18, fontWeight: '500', color: theme.accent },
    press: { height: 32, paddingHorizontal: 14, borderRadius: 16, justifyContent: 'center' },
    pressText: { fontSize: 14, fontWeight: '500', color: theme.primary },
  });

/** A developer page: a bar with the way back and the switch between the themes, over the page's content. */
export function Page({ title, testID, children }: { title: string; testID?: string; children: ReactNode }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const { top } = useSafeAreaInsets();
  const navigation = useNavigation();
  const press = [styles.press, { backgroundColor: theme.primarySub }];
  return (
    <View style={[styles.page, { paddingTop: top }]} testID={testID}>
      <View style={styles.bar}>
        {navigation.canGoBack() && (
          <Pressable
            accessibilityRole="button"
            testID={galleryIds.back}
            hitSlop={8}
            style={press}
            onPress={() => navigation.goBack()}
          >
            <Text style={styles.pressText}>Back</Text>
          </Pressable>
        )}
        <Text style={styles.title} numberOfLines={1}>
          {title}
        </Text>
        <Pressable
          accessibilityRole="button"
          testID={galleryIds.theme}
          hitSlop={8}
          style={press}
          onPress={() => setTheme(theme.isDark ? ThemeName.light : ThemeName.dark)}
        >
          <Text style={styles.pressText}>{theme.isDark ? 'Light' : 'Dark'}</Text>
        </Pressable>
      </View>
      {children}
    </View>
  );
}
