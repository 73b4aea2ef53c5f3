import { type ReactNode, type Ref, useImperativeHandle, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { focusField } from '@/platform/textCursor';
import { GlobalHairLineWidth } from '../layout/HairLineDivider';
import { FieldTags, type FieldTagsProps } from './FieldTags';
import { FloatingLabel } from './FloatingLabel';
import { TextInput, type TextInputProps, type TextInputRef } from './TextInput';

const LABEL_PADDING = 5;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    box: { height: 47, flexDirection: 'row', alignItems: 'center', borderRadius: 12, borderWidth: GlobalHairLineWidth },
    field: { flex: 1, minWidth: 0, height: '100%', paddingLeft: 15, paddingRight: 5, fontSize: 14 },
    afterPrefix: { paddingLeft: LABEL_PADDING },
    label: { paddingHorizontal: LABEL_PADDING, backgroundColor: theme.dialog },
    tags: { marginRight: 8 },
    tag: { paddingHorizontal: 13, paddingVertical: 7, borderRadius: 9, backgroundColor: theme.c_F2F4F7_26282C },
    tagText: { fontSize: 12, color: theme.isLight ? '#292C33' : 'white' },
  });

export interface CustomInputHandle {
  focus(): void;
  blur(): void;
}

export interface CustomInputProps extends FieldTagsProps {
  ref?: Ref<CustomInputHandle>;
  label: string;
  /** Text that the field shows, whatever the user typed. Without it, the field keeps its own text. */
  value?: string;
  onTextChanged?: (text: string) => void;
  /** Answers the part of a typed or pasted text that the field accepts. */
  clean?: (text: string) => string;
  onFocus?: () => void;
  onEndEditing?: TextInputProps['onEndEditing'];
  /** Whether something is wrong with the text. */
  exception?: boolean;
  borderColor?: string;
  style?: StyleProp<ViewStyle>;
  labelStyle?: StyleProp<TextStyle>;
  inputProps?: TextInputProps;
  secureTextEntry?: boolean;
  editable?: boolean;
  /** Part in front of the text. The label begins behind it. */
  prefix?: { view: ReactNode; width: number };
  renderSuffixView?: () => ReactNode;
}

/**
 * A text field with a label. The label lies in the empty field, and moves up onto its border to make room for a text.
 */
export function CustomInput({ ref, inputProps = {}, ...props }: CustomInputProps) {
  const { label, exception = false, prefix } = props;
  const theme = useTheme();
  const styles = useStyle(createStyles);
  const field = useRef<TextInputRef>(null);
  const [own, setOwn] = useState('');
  const text = props.value ?? own;
  const [isFocused, setFocused] = useState(false);
  useImperativeHandle(ref, () => ({
    focus: () => field.current && focusField(field.current),
    blur: () => field.current?.blur(),
  }));
  return (
    <View
      style={[
        styles.box,
        { borderColor: props.borderColor ?? (isFocused ? theme.secondary : theme.secondarySub) },
        exception && { borderColor: theme.warning },
        props.style,
      ]}
    >
      {prefix && <View style={{ width: prefix.width }}>{prefix.view}</View>}
      <TextInput
        accessibilityLabel={label}
        aria-invalid={exception}
        {...inputProps}
        // The label lies in this place until the field has the focus.
        placeholder={isFocused ? inputProps.placeholder : undefined}
        ref={field}
        value={text}
        secureTextEntry={props.secureTextEntry}
        editable={props.editable}
        style={[styles.field, prefix && styles.afterPrefix, inputProps.style]}
        onChangeText={(typed) => {
          const taken = props.clean?.(typed) ?? typed;
          setOwn(taken);
          props.onTextChanged?.(taken);
        }}
        onFocus={(event) => {
          inputProps.onFocus?.(event);
          props.onFocus?.();
          setFocused(true);
        }}
        onBlur={(event) => {
          inputProps.onBlur?.(event);
          setFocused(false);
        }}
        onEndEditing={props.onEndEditing}
      />
      {props.tag?.length ? (
        <View style={styles.tags}>
          <FieldTags
            {...props}
            tagWrapStyle={[styles.tag, props.tagWrapStyle]}
            tagTextStyle={[styles.tagText, props.tagTextStyle]}
          />
        </View>
      ) : null}
      {props.renderSuffixView?.()}
      <FloatingLabel
        label={label}
        isRaised={isFocused || text !== ''}
        insideTop={15}
        inset={prefix?.width}
        style={[styles.label, { color: exception ? theme.errorText : theme.accentSub }, props.labelStyle]}
      />
    </View>
  );
}
