import { useEffect, useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { type Country, getAccountCountryList } from '@/lib/account/countries';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { useGoBack } from '@/ui/headers/NavigationHeader';
import { NavSearchBar } from '@/ui/headers/NavSearchBar';
import { Icon } from '@/ui/icons/Icon';
import { HairLineDivider } from '@/ui/layout/HairLineDivider';
import { Text } from '@/ui/text/Text';
import { verificationIds } from '../testIds';

const TYPING_PAUSE = 500;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: theme.bg },
    row: { minHeight: 56, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 16, gap: 12 },
    name: { flex: 1, fontSize: 15, lineHeight: 21, color: theme.accent },
    end: { height: 100 },
    none: { marginTop: 120, fontSize: 14, textAlign: 'center', color: theme.accentSub },
  });

const matches = ({ name, phoneAreaCode }: Country, search: string): boolean =>
  name.toUpperCase().includes(search.toUpperCase()) || phoneAreaCode.includes(search);

/** Lets the user choose a country and the area code of its phone numbers. */
export default function AreaCodePage() {
  const params = useRouteParams<'AreaCodePage'>();
  const { supportCN = false, loginCorrelation = false, selectItem, onChange, onChoose } = params;
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const goBack = useGoBack();
  const { top } = useSafeAreaInsets();
  const [countries] = useState(() => getAccountCountryList(supportCN, loginCorrelation));
  const [typed, setTyped] = useState('');
  const [search, setSearch] = useState('');
  useEffect(() => {
    const pause = setTimeout(() => setSearch(typed), TYPING_PAUSE);
    return () => clearTimeout(pause);
  }, [typed]);

  const isChosen = ({ code, codeAlpha3 }: Country) =>
    codeAlpha3 === selectItem?.codeAlpha3 || code === selectItem?.code;
  const choose = (country: Country) => {
    if (!isChosen(country)) onChange?.(country);
    onChoose?.(country);
    goBack();
  };
  return (
    <View style={[styles.page, { paddingTop: top }]}>
      <NavSearchBar
        title={$st('country_area_select_title')}
        placeholder={$st('country_area_search_title')}
        onTextChanged={setTyped}
      />
      <FlatList
        data={countries.filter((country) => matches(country, search))}
        keyExtractor={({ code }, position) => code + position}
        initialNumToRender={20}
        keyboardShouldPersistTaps="handled"
        ItemSeparatorComponent={HairLineDivider}
        ListEmptyComponent={<Text style={styles.none}>{$st('setting_item_currency_search_no_result')}</Text>}
        ListFooterComponent={<View style={styles.end} />}
        renderItem={({ item }) => (
          <TouchableOpacity
            testID={verificationIds.area(item.code)}
            accessibilityRole="radio"
            accessibilityState={{ checked: isChosen(item) }}
            style={styles.row}
            onPress={() => choose(item)}
          >
            <Text style={styles.name}>
              {item.name} (+{item.phoneAreaCode})
            </Text>
            {isChosen(item) && <Icon name="check" size={20} color={theme.zorvik} />}
          </TouchableOpacity>
        )}
      />
    </View>
  );
}
