/*
 * Shows a list under a search field, closes itself at a press on a row and then reports the chosen
 * item. Typing goes into `typed`, and a timer copies it to `search` once the user pauses; the
 * filter reads only `search`. What an item is remains unknown here: its key, name, match and check
 * mark all come from the functions in the props, and `PickRow` draws the result.
 */
import { type ReactNode, useEffect, useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { useGoBack } from '../headers/NavigationHeader';
import { NavSearchBar } from '../headers/NavSearchBar';
import { HairLineDivider } from '../layout/HairLineDivider';
import { Text } from '../text/Text';
import { PickRow } from './PickRow';

/**
 * Milliseconds without a change of the text before the list is filtered.
 */
const TYPING_PAUSE = 500;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: theme.bg },
    end: { height: 100 },
    none: { marginTop: 120, fontSize: 14, textAlign: 'center', color: theme.accentSub },
  });

interface Props<T> {
  title: string;
  placeholder: string;
  items: readonly T[];
  /**
   * Has to differ for each item, since the list uses it as the React key.
   */
  keyOf: (item: T) => string;
  nameOf: (item: T) => string;
  /**
   * Called only with a trimmed search that isn't empty. Ignoring upper and lower case is up to
   * this function.
   */
  matches: (item: T, search: string) => boolean;
  isChosen: (item: T) => boolean;
  /** Called with the chosen item, after the page has closed. */
  onChoose: (item: T) => void;
  testIDOf?: (item: T) => string;
  /** Text on the right that says what the choice brings. */
  detailOf?: (item: T) => string | undefined;
  /** Icon in front of the name. */
  iconOf?: (item: T) => ReactNode;
}

/** A page with a long list to choose from, and a search field. */
export function SearchPickPage<T>(props: Props<T>) {
  const { items, keyOf, nameOf, isChosen, onChoose } = props;
  const styles = useStyle(createStyles);
  const $st = useStr();
  const goBack = useGoBack();
  const { top } = useSafeAreaInsets();
  const [typed, setTyped] = useState('');
  const [search, setSearch] = useState('');
  // Each change cancels the timer of the one before. With keystrokes at 0, 200 and 400 ms the
  // search is set once, at 900 ms. Emptying the field waits just as long before the full list
  // returns. The cleanup also runs when the page closes, so no timer outlives it.
  useEffect(() => {
    const pause = setTimeout(() => setSearch(typed.trim()), TYPING_PAUSE);
    return () => clearTimeout(pause);
  }, [typed]);
  // The filtered array and `renderItem` are new at each render, so the rows are drawn again when
  // `isChosen` changes its answer. If both were memoized, the list would need `extraData` for
  // that. Taps persist as "handled" because otherwise the first tap on a row would only close the
  // keyboard.
  return (
    <View style={[styles.page, { paddingTop: top }]}>
      <NavSearchBar title={props.title} placeholder={props.placeholder} onTextChanged={setTyped} />
      <FlatList
        data={items.filter((item) => !search || props.matches(item, search))}
        keyExtractor={keyOf}
        initialNumToRender={20}
        keyboardShouldPersistTaps="handled"
        ItemSeparatorComponent={HairLineDivider}
        ListEmptyComponent={<Text style={styles.none}>{$st('setting_item_currency_search_no_result')}</Text>}
        ListFooterComponent={<View style={styles.end} />}
        renderItem={({ item }) => (
          <PickRow
            text={nameOf(item)}
            detail={props.detailOf?.(item)}
            icon={props.iconOf?.(item)}
            checked={isChosen(item)}
            testID={props.testIDOf?.(item)}
            onPress={() => {
              // The page closes first, since the choice may open another page.
              goBack();
              onChoose(item);
            }}
          />
        )}
      />
    </View>
  );
}
