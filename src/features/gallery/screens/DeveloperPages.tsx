/*
 * Leads developers from a menu to the gallery and to the reported events, with one route for all
 * these views. The params choose the view, and each step pushes the route again with new ones, so
 * going back needs no code here. The theme param is apart from that choice: it sets the theme for
 * the whole app, whichever view is drawn.
 */
import { StackActions, useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { useRouteParams } from '@/core/navigation/hooks';
import type { RouteParams } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { setTheme } from '@/core/theme/themeSlice';
import { useStyle } from '@/core/theme/useTheme';
import { ThemeName } from '@/core/theme/ZorvikTheme';
import { Text } from '@/ui/text/Text';
import { galleryIds } from '../testIds';
import { GalleryList } from './GalleryList';
import { GalleryPage } from './GalleryPage';
import { Page } from './Page';
import { ReportsPage } from './ReportsPage';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { minHeight: 56, paddingHorizontal: 16, justifyContent: 'center' },
    pressed: { backgroundColor: theme.divider },
    name: { fontSize: 15, fontWeight: '500', color: theme.accent },
    use: { marginTop: 2, fontSize: 12, color: theme.accentSub },
  });

/** Pages for developers, in the test build only. */
export default function DeveloperPages() {
  const { gallery, reports, theme } = useRouteParams<'DeveloperPages'>();
  // Hooks must stay above the early returns below, so that each render calls them in the same
  // order.
  const styles = useStyle(createStyles);
  const navigation = useNavigation();
  const open = (params: RouteParams['DeveloperPages']) =>
    navigation.dispatch(StackActions.push('DeveloperPages', params));
  const openGallery = (name: string) => open({ gallery: name });

  // Depends on the param alone, so a later press on the theme switch in the page's bar is not
  // undone by a new render. Names other than the two known ones are ignored.
  useEffect(() => {
    if (theme === ThemeName.dark || theme === ThemeName.light) setTheme(theme);
  }, [theme]);

  // The order is a rule: gallery is looked at before reports, so with both given the gallery wins.
  // The strict comparison keeps an empty text, which means the list, apart from a missing param,
  // which means the menu.
  if (gallery) return <GalleryPage name={gallery} />;
  if (gallery === '') return <GalleryList onOpen={openGallery} />;
  if (reports) return <ReportsPage />;
  const pages = [
    {
      name: 'UI kit',
      use: 'Every part with its states, in both themes',
      testID: galleryIds.open,
      onPress: () => openGallery(''),
    },
    {
      name: 'Reported events',
      use: 'What the services for events were told',
      testID: galleryIds.openReports,
      onPress: () => open({ reports: true }),
    },
  ];
  return (
    <Page title="Developer pages">
      {pages.map(({ name, use, testID, onPress }) => (
        <Pressable
          key={name}
          accessibilityRole="button"
          testID={testID}
          style={({ pressed }) => [styles.row, pressed && styles.pressed]}
          onPress={onPress}
        >
          <Text style={styles.name}>{name}</Text>
          <Text style={styles.use}>{use}</Text>
        </Pressable>
      ))}
    </Page>
  );
}
