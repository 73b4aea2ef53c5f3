/*
 * Lists the parts of the UI kit and narrows the list while someone types. The names are known at
 * once, but the purposes stand in the entry modules, so these are loaded first and a loading view
 * fills the gap. The search then runs over name and purpose together on each render, and a press
 * hands the name to onOpen, which decides where to go.
 */
import { useEffect, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TextInput } from '@/ui/inputs/TextInput';
import { LoadingView } from '@/ui/loading/LoadingView';
import { Text } from '@/ui/text/Text';
import { entries } from '../entries';
import type { GalleryEntry } from '../entry';
import { galleryIds } from '../testIds';
import { Page } from './Page';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    search: {
      height: 44,
      flexShrink: 0,
      marginHorizontal: 16,
      marginBottom: 8,
      paddingHorizontal: 14,
      borderRadius: 12,
      fontSize: 15,
      backgroundColor: theme.divider,
    },
    row: { paddingHorizontal: 16, paddingVertical: 12, gap: 3 },
    pressed: { backgroundColor: theme.divider },
    name: { fontSize: 15, fontWeight: '500', color: theme.accent },
    use: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    none: { padding: 32, fontSize: 14, textAlign: 'center', color: theme.accentSub },
  });

/**
 * Sorted once for the module; the filter below keeps this order, so the rows need no sorting of
 * their own.
 */
const names = Object.keys(entries).sort((a, b) => a.localeCompare(b));

/**
 * Loads all entries, since each module holds its own description. Nothing until all have loaded: rows that grow later
 * would move away from a finger.
 */
function useDescriptions(): Record<string, GalleryEntry> | undefined {
  const [known, setKnown] = useState<Record<string, GalleryEntry>>();
  useEffect(() => {
    // Belongs to this run of the effect. The cleanup sets it to false, so modules that arrive
    // after the list has gone set no state.
    let shown = true;
    // Loads run side by side and each result keeps its name as a pair. A name whose module gives
    // no entry becomes an empty list in flatMap and so drops out of the record.
    void Promise.all(names.map(async (name) => [name, (await entries[name]?.())?.entry] as const)).then((loaded) => {
      if (shown) setKnown(Object.fromEntries(loaded.flatMap(([name, entry]) => (entry ? [[name, entry]] : []))));
    });
    return () => {
      shown = false;
    };
  }, []);
  return known;
}

/** List of all parts of the UI kit. */
export function GalleryList({ onOpen }: { onOpen: (name: string) => void }) {
  const styles = useStyle(createStyles);
  const descriptions = useDescriptions();
  const [search, setSearch] = useState('');
  const wanted = search.trim().toLowerCase();
  // Stays undefined until the descriptions are there, which is different from an empty array: the
  // first shows the loading view, the second the text that nothing was found. " Bottom Sheet " is
  // looked up as "bottom sheet" and would match useAppSheet by its purpose. Spaces alone trim down
  // to nothing and match each name.
  const found =
    descriptions && names.filter((name) => `${name} ${descriptions[name]?.use}`.toLowerCase().includes(wanted));
  return (
    <Page title="UI kit">
      <TextInput
        testID={galleryIds.search}
        style={styles.search}
        placeholder="Name or purpose"
        autoCapitalize="none"
        autoCorrect={false}
        value={search}
        onChangeText={setSearch}
      />
      <ScrollView keyboardShouldPersistTaps="handled">
        {!found && <LoadingView />}
        {found?.map((name) => (
          <Pressable
            key={name}
            accessibilityRole="button"
            testID={galleryIds.entry(name)}
            style={({ pressed }) => [styles.row, pressed && styles.pressed]}
            onPress={() => onOpen(name)}
          >
            <Text style={styles.name}>{name}</Text>
            <Text style={styles.use}>{descriptions?.[name]?.use}</Text>
          </Pressable>
        ))}
        {found?.length === 0 && (
          <View>
            <Text style={styles.none}>Nothing has this name or purpose.</Text>
          </View>
        )}
      </ScrollView>
    </Page>
  );
}
