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
  /** Puts a text into the field without a report. */
  setText(text: string): void;
}

interface Props extends Omit<TextInputProps, 'value'> {
  /** The field takes the focus when this turns true, and is emptied without a report when it turns false. */
  autoFocus?: boolean;
  ref?: Ref<ClearButtonTextInputHandle>;
}

/** A text field that can be emptied with one press while it is edited. It holds its own text. */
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
          // Whoever works by keys goes on to the button, which would vanish under the focus.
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
