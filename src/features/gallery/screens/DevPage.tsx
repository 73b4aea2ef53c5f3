/*
 * Chooses between the menu, the gallery's list and the page of one entry by the route's gallery
 * param. Going deeper pushes the same route with another param, so the back button returns through
 * the earlier views. A theme param can set the app's theme on the way in.
 */
import { StackActions, useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { useRouteParams } from '@/core/navigation/hooks';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { setTheme } from '@/core/theme/themeSlice';
import { useStyle } from '@/core/theme/useTheme';
import { ThemeName } from '@/core/theme/ZorvikTheme';
import { Text } from '@/ui/text/Text';
import { galleryIds } from '../testIds';
import { GalleryList } from './GalleryList';
import { GalleryPage } from './GalleryPage';
import { Page } from './Page';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { minHeight: 56, paddingHorizontal: 16, justifyContent: 'center' },
    pressed: { backgroundColor: theme.divider },
    name: { fontSize: 15, fontWeight: '500', color: theme.accent },
    use: { marginTop: 2, fontSize: 12, color: theme.accentSub },
  });

/** The developer's pages of the test build. */
export default function DevPage() {
  const { gallery, theme } = useRouteParams<'DevPage'>();
  // The hooks stand above the early returns, because React needs them in the same order in each
  // render.
  const styles = useStyle(createStyles);
  const navigation = useNavigation();
  const openGallery = (name: string) =>
    navigation.dispatch(StackActions.push(MainRouterName.DevPage, { gallery: name }));

  // Lets just the two known names through; another text or no param leaves the theme as it is.
  useEffect(() => {
    if (theme === ThemeName.dark || theme === ThemeName.light) setTheme(theme);
  }, [theme]);

  // A name passes this check, an empty text falls to the next one, and a missing param falls
  // through to the menu.
  if (gallery) return <GalleryPage name={gallery} />;
  if (gallery === '') return <GalleryList onOpen={openGallery} />;
  return (
    <Page title="Developer pages">
      <Pressable
        accessibilityRole="button"
        testID={galleryIds.open}
        style={({ pressed }) => [styles.row, pressed && styles.pressed]}
        onPress={() => openGallery('')}
      >
        <Text style={styles.name}>UI kit</Text>
        <Text style={styles.use}>Every part with its states, in both themes</Text>
      </Pressable>
    </Page>
  );
}
