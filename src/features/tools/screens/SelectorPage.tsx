/*
 * Shows choices in a searchable list and passes the pressed one to the caller. The options are
 * taken from the route once, narrowed by the search text at each render and drawn by the caller's
 * row or the plain one here. Which row is marked depends on `activeKey` and `rowKey`, both from
 * the caller.
 */
import { useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { NavSearchBar } from '@/ui/headers/NavSearchBar';
import { Icon } from '@/ui/icons/Icon';
import { HairLineDivider } from '@/ui/layout/HairLineDivider';
import type { SelectorOption, SelectorRowProps } from '@/ui/selectors/selectorRoute';
import { Text } from '@/ui/text/Text';
import { filterOptions } from '../filterOptions';
import { toolIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: theme.c_FFFFFF_000000 },
    row: { height: 60, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 18, gap: 12 },
    label: { flex: 1, fontSize: 15, color: theme.colorTextAccent },
    divider: { marginHorizontal: 18 },
    end: { height: 100 },
    none: { flex: 1, alignItems: 'center', justifyContent: 'center' },
    noneText: { fontSize: 14, color: theme.accentSub },
  });

function Row({ item, activeKey, rowKey, onSelect }: SelectorRowProps) {
  const styles = useStyle(createStyles);
  // `activeKey` has to be in the form that `rowKey` returns. With the default key, that is the
  // option's `value`, and an undefined `activeKey` marks no row.
  const selected = activeKey === rowKey(item);
  return (
    <View>
      <TouchableOpacity
        testID={toolIds.option(item.value)}
        accessibilityRole="radio"
        aria-checked={selected}
        style={styles.row}
        onPress={() => onSelect(item)}
      >
        <Text numberOfLines={1} style={styles.label}>
          {item.label}
        </Text>
        {selected && <Icon name="ic_check_circle2" size={20} />}
      </TouchableOpacity>
      <HairLineDivider style={styles.divider} />
    </View>
  );
}

/**
 * Also the list's own key, even if the caller gives another `rowKey`, so values must be unique
 * among the options.
 */
const ownKey = (option: SelectorOption): string => option.value;

/** Page with a long list of choices and a search. It doesn't close by itself: `onSelect` has to go back. */
export default function SelectorPage() {
  const params = useRouteParams<'SelectorPage'>();
  // `renderItem` is renamed with a capital because JSX takes names in small letters for built-in
  // elements. It is used as a component, so a caller's row may have hooks of its own.
  const { title, activeKey, rowKey = ownKey, renderItem: RowView = Row } = params;
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const { top } = useSafeAreaInsets();
  // The state keeps the options of the first render, so later changes of the parameter don't alter
  // an open list. Missing options become an empty one.
  const [options] = useState(params.options ?? []);
  const [search, setSearch] = useState('');
  // Only the start of a label counts: "eu" finds "Euro", but "dollar" doesn't find "US Dollar". An
  // empty search shows everything.
  const shown = filterOptions(options, search);
  const onSelect = (option: SelectorOption) => params.onSelect?.(option);
  // No options at all and no match both lead to the same notice. In the list, "handled" lets a tap
  // choose a row while the keyboard is open, where the first tap would otherwise just close it.
  return (
    <View style={[styles.page, { paddingTop: top }]}>
      <NavSearchBar title={title} placeholder="" onTextChanged={setSearch} />
      {shown.length > 0 ? (
        <FlatList
          data={shown}
          keyExtractor={ownKey}
          keyboardShouldPersistTaps="handled"
          ListFooterComponent={<View style={styles.end} />}
          renderItem={({ item, index }) => (
            <RowView
              item={item}
              index={index}
              theme={theme}
              activeKey={activeKey}
              rowKey={rowKey}
              onSelect={onSelect}
            />
          )}
        />
      ) : (
        <View style={styles.none} testID={toolIds.noOption}>
          <Text style={styles.noneText}>{$st('setting_item_currency_search_no_result')}</Text>
        </View>
      )}
    </View>
  );
}
