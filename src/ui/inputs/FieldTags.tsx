import type { ReactElement } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { Text } from '../text/Text';
import { keepFocus } from './keepFocus';
import { inputIds } from './testIds';

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  tag: { minWidth: 34, alignItems: 'center', justifyContent: 'center' },
});

/** Area around a tag that reacts to touches. Neighbouring tags share the gap between them. */
const REACH = { top: 10, bottom: 10, left: 3, right: 3 };

export interface FieldTagsProps {
  /** Short texts or icons at the end of the field. Each of them is a button. */
  tag?: readonly (string | ReactElement)[];
  tagWrapStyle?: StyleProp<ViewStyle>;
  tagTextStyle?: StyleProp<TextStyle>;
  onSelectTagIndex?: (position: number) => void;
}

export function FieldTags({ tag = [], tagWrapStyle, tagTextStyle, onSelectTagIndex }: FieldTagsProps) {
  return (
    <View style={styles.row}>
      {tag.map((item, position) => (
        <TouchableOpacity
          // biome-ignore lint/suspicious/noArrayIndexKey: a tag is known by its place
          key={position}
          {...keepFocus}
          testID={inputIds.tag(position)}
          hitSlop={REACH}
          onPress={() => onSelectTagIndex?.(position)}
        >
          {typeof item === 'string' ? (
            <View style={[styles.tag, tagWrapStyle]}>
              <Text style={tagTextStyle}>{item}</Text>
            </View>
          ) : (
            item
          )}
        </TouchableOpacity>
      ))}
    </View>
  );
}
