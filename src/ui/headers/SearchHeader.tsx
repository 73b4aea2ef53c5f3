/*
 * Draws a search field with an optional cancel button beside it. Each change of the text goes
 * directly to `onSearchChanged`, and `ref` is handed to the field so that the owner can control
 * it. Cancelling closes the keyboard and then runs the owner's handler or goes back a page.
 */
import type { Ref } from 'react';
import { Keyboard, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { Icon } from '../icons/Icon';
import { ClearButtonTextInput, type ClearButtonTextInputHandle } from '../inputs/ClearButtonTextInput';
import { Text } from '../text/Text';
import { useGoBack } from './NavigationHeader';
import { headerIds } from './testIds';

/**
 * Takes the theme as an argument because the colours depend on it. The box's radius of 20 is half
 * its height of 40, which makes its ends round; change the two together.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: 15, paddingTop: 6, gap: 15 },
    box: {
      flex: 1,
      height: 40,
      flexDirection: 'row',
      alignItems: 'center',
      paddingHorizontal: 12,
      gap: 10,
      borderRadius: 20,
      backgroundColor: theme.c_F8F9FB_2,
    },
    field: { fontSize: 14 },
    cancel: { fontSize: 15, color: theme.colorTextAccent },
  });

interface Props {
  onSearchChanged: (text: string) => void;
  /** Called instead of going back one page. */
  onCancel?: () => void;
  /**
   * Serves as placeholder and as spoken label. An empty hint counts as missing for the label,
   * which then becomes the translated word for search.
   */
  searchHint?: string;
  style?: StyleProp<ViewStyle>;
  searchBgStyle?: StyleProp<ViewStyle>;
  /**
   * True unless given. NavSearchBar passes its search state instead, because it mounts this row
   * hidden and the field must not take the focus then.
   */
  autoFocus?: boolean;
  showCancel?: boolean;
  ref?: Ref<ClearButtonTextInputHandle>;
}

/** The search row at the top of a page. */
export function SearchHeader(props: Props) {
  const {
    onSearchChanged,
    onCancel,
    searchHint,
    style,
    searchBgStyle,
    autoFocus = true,
    showCancel = true,
    ref,
  } = props;
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const goBack = useGoBack();
  // The keyboard is dismissed here, so an `onCancel` handler that keeps the page open, such as the
  // one in NavSearchBar, needn't do it.
  const cancel = () => {
    Keyboard.dismiss();
    (onCancel ?? goBack)();
  };
  return (
    <View style={[styles.row, style]}>
      <View style={[styles.box, searchBgStyle]}>
        <Icon name="search" size={20} color={theme.accentSub} />
        <ClearButtonTextInput
          ref={ref}
          testID={headerIds.searchField}
          autoFocus={autoFocus}
          accessibilityLabel={searchHint || $st('search')}
          placeholder={searchHint}
          returnKeyType="search"
          style={styles.field}
          onChangeText={onSearchChanged}
        />
      </View>
      {showCancel && (
        <TouchableOpacity testID={headerIds.cancelSearch} hitSlop={12} onPress={cancel}>
          <Text style={styles.cancel}>{$st('button_cancel')}</Text>
        </TouchableOpacity>
      )}
    </View>
  );
}
