import { type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, View, type ViewInstance } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { focusField } from '@/platform/textCursor';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { Icon } from '../icons/Icon';
import { keepFocus } from './keepFocus';
import { TextInput, type TextInputProps, type TextInputRef } from './TextInput';
import { inputIds } from './testIds';

const styles = StyleSheet.create({
  box: { flex: 1, flexDirection: 'row', alignItems: 'center' },
  field: { flex: 1, minWidth: 0, height: '100%' },
});

export interface ClearButtonTextInputHandle {
  clear(): void;
  blur(): void;
  /** Puts a text into the field without calling `onChangeText`. */
  setText(text: string): void;
}

interface Props extends Omit<TextInputProps, 'value'> {
  /**
   * Gives the field the focus when it becomes true, and empties the field when it becomes false, without calling
   * `onChangeText`.
   */
  autoFocus?: boolean;
  ref?: Ref<ClearButtonTextInputHandle>;
}

/** A text field with a button that empties it, shown while the user edits. The field keeps its own text. */
export function ClearButtonTextInput({ autoFocus = true, style, ref, ...props }: Props) {
  const { defaultValue = '', onChangeText, onFocus, onBlur } = props;
  const $st = useStr();
  const field = useRef<TextInputRef>(null);
  const clearButton = useRef<ViewInstance>(null);
  const [text, setText] = useState(defaultValue);
  const [isEdited, setEdited] = useState(false);

  useEffect(() => {
    if (!autoFocus) setText('');
    else if (field.current) focusField(field.current);
  }, [autoFocus]);

  const change = (next: string) => {
    setText(next);
    onChangeText?.(next);
  };
  useImperativeHandle(ref, () => ({ clear: () => change(''), blur: () => field.current?.blur(), setText }));
  return (
    <View style={styles.box}>
      <TextInput
        ref={field}
        autoCorrect={false}
        {...props}
        defaultValue={undefined}
        value={text}
        style={[styles.field, style]}
        onChangeText={change}
        onFocus={(event) => {
          onFocus?.(event);
          setEdited(true);
        }}
        onBlur={(event) => {
          onBlur?.(event);
          const { relatedTarget } = event.nativeEvent as { relatedTarget?: unknown };
          // A user of the keyboard moves on to the button, which must not disappear then.
          if (!relatedTarget || relatedTarget !== clearButton.current) setEdited(false);
        }}
      />
      {isEdited && text !== '' && (
        <TouchableOpacity
          {...keepFocus}
          ref={clearButton}
          testID={inputIds.clear}
          accessibilityLabel={$st('clear_text')}
          hitSlop={10}
          onBlur={() => setEdited(false)}
          onPress={() => {
            change('');
            if (field.current) focusField(field.current);
          }}
        >
          <Icon name="clearSolid" size={20} />
        </TouchableOpacity>
      )}
    </View>
  );
}
