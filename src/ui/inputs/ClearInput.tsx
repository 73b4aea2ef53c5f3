/*
 * Builds an amount field on top of `LabelInput2` by filling the places before and after its text.
 * The caller owns the text: the clear button reports an empty one and waits for the new `value` to
 * come back, which then hides the button.
 */
import { Keyboard, type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { Icon } from '../icons/Icon';
import { GlobalHairLineWidth } from '../layout/HairLineDivider';
import { Text } from '../text/Text';
import { keepFocus } from './keepFocus';
import { LabelInput2, type LabelInput2Props } from './LabelInput2';
import { inputIds } from './testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    suffix: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingRight: 12 },
    suffixText: { fontSize: 14, fontWeight: '500', color: theme.c_292C33_FFFFFF },
    minus: { flex: 1, alignSelf: 'stretch', flexDirection: 'row', alignItems: 'center' },
    sign: { flex: 1, alignItems: 'center' },
    line: { width: GlobalHairLineWidth, height: '45%', backgroundColor: theme.c_AEB2BD_5C6068 },
  });

interface Props
  extends Pick<
    LabelInput2Props,
    'label' | 'value' | 'onTextChanged' | 'precision' | 'labelBG' | 'tintColor' | 'style'
  > {
  /**
   * An empty string still takes up a place behind the text; leave it undefined to have none.
   */
  appendSuffixText?: string;
  /**
   * Applied only while the field has a text, so an empty field shows the suffix in its plain look.
   */
  suffixTextStyle?: StyleProp<TextStyle>;
  /** Shows a minus in front of the number. The value itself has no sign. */
  supportMinusPrefix?: boolean;
}

/**
 * The sign is centred in the width that the line leaves over, so the line ends up at the right
 * edge, next to the number.
 */
function MinusPrefix() {
  const theme = useTheme();
  const styles = useStyle(createStyles);
  return (
    <View style={styles.minus}>
      <View style={styles.sign}>
        <Icon name="minus" size={14} color={theme.c_292C33_FFFFFF} />
      </View>
      <View style={styles.line} />
    </View>
  );
}

/** An amount field with a button that empties it. */
export function ClearInput({ appendSuffixText, suffixTextStyle, supportMinusPrefix, ...props }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // Tests the text and not the amount: "0" counts as text and can be cleared, while "" and
  // undefined do not.
  const hasText = Boolean(props.value);
  // The empty text is reported before the keyboard closes, so handlers that run when the field
  // loses the focus come after the change.
  const clear = () => {
    props.onTextChanged?.('');
    Keyboard.dismiss();
  };
  const renderSuffix = () => (
    <View style={styles.suffix}>
      {hasText && (
        <TouchableOpacity
          {...keepFocus}
          testID={inputIds.clear}
          accessibilityLabel={$st('clear_text')}
          hitSlop={11}
          onPress={clear}
        >
          <Icon name="clearSolid" size={18} />
        </TouchableOpacity>
      )}
      {appendSuffixText !== undefined && (
        <Text style={[styles.suffixText, hasText && suffixTextStyle]}>{appendSuffixText}</Text>
      )}
    </View>
  );
  return (
    <LabelInput2
      {...props}
      renderPrefixView={supportMinusPrefix ? () => <MinusPrefix /> : undefined}
      renderSuffixView={renderSuffix}
    />
  );
}
