/*
 * Loads one entry by its name and draws its purpose, the way to import it and its states, one
 * below the other. The loading hook tells three cases apart, and the page shows a spinner, a short
 * message or the content accordingly. Each state is mounted as a component of its own, so its
 * hooks and values stay separate from its neighbours'.
 */
import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { Spinner } from '@/ui/loading/Spinner';
import { Text } from '@/ui/text/Text';
import { entries } from '../entries';
import type { GalleryEntry } from '../entry';
import { galleryIds } from '../testIds';
import { Page } from './Page';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    about: { marginHorizontal: 16, marginBottom: 8, padding: 14, borderRadius: 12, backgroundColor: theme.bgSub },
    use: { fontSize: 14, lineHeight: 20, color: theme.accent },
    from: { marginTop: 6, fontSize: 12, lineHeight: 17, color: theme.accentSub },
    title: { marginTop: 20, marginBottom: 10, marginHorizontal: 16, fontSize: 12, color: theme.accentSub },
    inset: { marginHorizontal: 16 },
    waiting: { marginTop: 40 },
  });

/**
 * Null means that no loader has this name, undefined that the module is still on its way. The page
 * compares with both strictly, so they must not be merged.
 */
function useEntry(name: string): GalleryEntry | undefined | null {
  const load = entries[name];
  const [entry, setEntry] = useState<GalleryEntry>();
  useEffect(() => {
    // The cleanup turns this off when the page goes or the loader changes, so a late module can't
    // set an entry that is no longer asked for.
    let shown = true;
    void load?.().then((module) => shown && setEntry(module.entry));
    return () => {
      shown = false;
    };
  }, [load]);
  return load ? entry : null;
}

/** Page about one part of the UI kit: its purpose, its module, and its look in each state. */
export function GalleryPage({ name }: { name: string }) {
  const styles = useStyle(createStyles);
  const { bottom } = useSafeAreaInsets();
  const entry = useEntry(name);
  // The page's test id appears together with the entry, so a test that waits for it finds the
  // states drawn. In the list below, the title is the key, so titles must be unique within an
  // entry. A module path such as "@/ui/overlays/toast" is shown as an import line, other texts as
  // they stand. A state without a height takes that of its content.
  return (
    <Page title={name} testID={entry ? galleryIds.page(name) : undefined}>
      {entry === undefined && <Spinner style={styles.waiting} />}
      {entry === null && <Text style={[styles.inset, styles.use]}>The gallery has no entry of this name.</Text>}
      {entry && (
        <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={{ paddingBottom: bottom + 40 }}>
          <View style={styles.about}>
            <Text style={styles.use}>{entry.use}</Text>
            <Text style={styles.from} selectable>
              {entry.from.startsWith('@') ? `import { ${entry.name} } from '${entry.from}'` : entry.from}
            </Text>
          </View>
          {entry.states.map(({ title, render: State, height, wide }) => (
            <View key={title}>
              <Text style={styles.title}>{title}</Text>
              <View style={[!wide && styles.inset, { height }]} testID={galleryIds.state(title)}>
                <State />
              </View>
            </View>
          ))}
        </ScrollView>
      )}
    </Page>
  );
}
