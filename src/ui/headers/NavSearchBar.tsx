/*
 * Switches one header between a title row and a search row. Both rows stay mounted and
 * `isSearching` decides which of them gets `display: 'none'`, so `ref` can reach the search field
 * even while the title is showing. Typed text goes from SearchHeader straight to `onTextChanged`;
 * no copy of it is kept here.
 */
import { type Ref, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { ClearButtonTextInputHandle } from '../inputs/ClearButtonTextInput';
import { CenterTitleText } from '../text/CenterTitleText';
import { NavigationLeft, NavigationRight, useGoBack } from './NavigationHeader';
import { SearchHeader } from './SearchHeader';
import { headerIds } from './testIds';

/**
 * `back` and `search` are equally wide, which keeps the title in the middle. `searchRow` comes
 * after SearchHeader's own row style and so replaces its top padding of 6 with 0.
 */
const styles = StyleSheet.create({
  header: { minHeight: 55, justifyContent: 'center' },
  row: { flexDirection: 'row', alignItems: 'center' },
  back: { width: 55 },
  title: { flex: 1 },
  search: { width: 55 },
  searchRow: { paddingTop: 0, backgroundColor: 'transparent' },
  hidden: { display: 'none' },
});

interface Props {
  title?: string;
  placeholder?: string;
  onTextChanged: (text: string) => void;
  searchBgStyle?: StyleProp<ViewStyle>;
  /** Called before the page is left. */
  onBackPress?: () => void;
  ref?: Ref<ClearButtonTextInputHandle>;
}

/** A header whose title gives way to a search field. */
export function NavSearchBar({ title, placeholder, onTextChanged, searchBgStyle, onBackPress, ref }: Props) {
  const $st = useStr();
  const goBack = useGoBack();
  const [isSearching, setSearching] = useState(false);
  // `onBackPress` runs first and doesn't replace going back, unlike the prop of the same name in
  // NavigationHeader.
  const leave = () => {
    onBackPress?.();
    goBack();
  };
  // SearchHeader calls this in place of going back, so the page stays open. The empty text tells
  // the owner that the search is over.
  const cancel = () => {
    setSearching(false);
    onTextChanged('');
  };
  return (
    <View style={styles.header}>
      <View style={[styles.row, isSearching && styles.hidden]}>
        <NavigationLeft onPress={leave} style={styles.back} />
        <CenterTitleText fits isReadFirst text={title} style={styles.title} />
        <NavigationRight
          icon="search"
          testID={headerIds.search}
          accessibilityLabel={$st('search')}
          style={styles.search}
          onPress={() => setSearching(true)}
        />
      </View>
      <SearchHeader
        ref={ref}
        autoFocus={isSearching}
        searchHint={placeholder}
        style={[styles.searchRow, !isSearching && styles.hidden]}
        searchBgStyle={searchBgStyle}
        onSearchChanged={onTextChanged}
        onCancel={cancel}
      />
    </View>
  );
}
