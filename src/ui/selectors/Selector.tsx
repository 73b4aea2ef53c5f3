/*
 * Provides a form field that shows a chosen value, and a version of it that also brings the list
 * to choose from. `SelectorField` only draws and reports the press. `Selector` answers that press
 * by navigating to the selector page with the options and a callback; the callback passes the
 * choice to `onChange` and goes back. The caller owns `value`, so the field shows the new choice
 * once the caller has stored it.
 */
import type { ReactElement } from 'react';
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate, navigationRef } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { Icon } from '../icons/Icon';
import { Text } from '../text/Text';
import { useSpoken } from '../text/useSpoken';
import type { SelectorOption, SelectorRowProps } from './selectorRoute';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    field: {
      height: 46,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      paddingHorizontal: 15,
      borderRadius: 12,
      borderWidth: 0.5,
      backgroundColor: theme.c_FFFFFF_000000,
    },
    text: { flex: 1, fontSize: 13, lineHeight: 18, color: theme.colorTextAccent },
    placeholder: { color: theme.accentSub },
    error: { color: theme.errorText },
  });

interface FieldProps {
  /** Text of the chosen value. */
  text?: string;
  placeholder?: string;
  title?: string;
  borderColor?: string;
  errorText?: string;
  textStyle?: StyleProp<TextStyle>;
  testID?: string;
  /** Opens the list of values. */
  onPress: () => void;
}

/** A form field whose value is chosen in another place. */
export function SelectorField({ text, placeholder, title, errorText, ...props }: FieldProps) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  // Says what the field is for, also while a value or an error fills it.
  const name = title ?? placeholder;
  // An error hides the chosen text until the caller takes it away. The label joins `name` and
  // `shown`: "State" and "Texas" give "State, Texas". With nothing chosen both are the
  // placeholder, and the comparison keeps it from being repeated.
  const shown = errorText ?? text ?? placeholder;
  useSpoken(errorText);
  return (
    <TouchableOpacity
      testID={props.testID}
      accessibilityLabel={[name, shown !== name && shown].filter(Boolean).join(', ')}
      style={[styles.field, { borderColor: props.borderColor ?? theme.c_DBDEE6_1 }]}
      onPress={props.onPress}
    >
      <Text
        numberOfLines={2}
        style={[styles.text, !text && styles.placeholder, errorText !== undefined && styles.error, props.textStyle]}
      >
        {shown}
      </Text>
      <Icon name="chevronDown" size={16} color={theme.colorTextAccent} />
    </TouchableOpacity>
  );
}

interface Props extends Omit<FieldProps, 'text' | 'onPress'> {
  /**
   * A value that none of the options has is shown as it is, in place of a label.
   */
  value?: string;
  options?: readonly SelectorOption[];
  /** Draws a row in the list of values. */
  renderItem?: (row: SelectorRowProps) => ReactElement;
  onChange?: (value: string, option: SelectorOption) => void;
}

/** A `SelectorField` that opens a page with a long list of values and a search field. */
export function Selector({ value, options = [], renderItem, onChange, ...field }: Props) {
  const $st = useStr();
  // The params are put together at the press, so the page receives the options, the value and the
  // `onChange` of that moment.
  const open = () =>
    navigate(MainRouterName.SelectorPage, {
      title: field.title ?? field.placeholder ?? $st('selector_title'),
      options,
      activeKey: value,
      // The same `value` serves as row key and is the counterpart of `activeKey`, so it has to be
      // unique among the options.
      rowKey: (option) => option.value,
      renderItem,
      // `goBack` comes last and leaves the page that is open at that time, so `onChange` shouldn't
      // navigate anywhere itself.
      onSelect: (option) => {
        onChange?.(option.value, option);
        navigationRef.goBack();
      },
    });
  // An empty value gives an empty text, which the next line turns into `undefined`. Otherwise `??`
  // in `SelectorField` would accept the empty string and the placeholder wouldn't appear.
  const text = value && (options.find((option) => option.value === value)?.label ?? value);
  return <SelectorField {...field} text={text || undefined} onPress={open} />;
}
