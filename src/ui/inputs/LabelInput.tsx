/*
 * Puts a number input, step buttons, tags or a help button, and a floating label into one bordered
 * box. Typed and stepped amounts take the same path through `useAmount`, which reports them to the
 * caller and settles which text is shown. Two separate states follow the focus, one for the text
 * itself and one for the rest of the box, and the help button stays while either holds. Colours
 * can come from a theme that the caller passes instead of the current one.
 */
import { type ReactNode, useContext, useRef, useState } from 'react';
import {
  type BlurEvent,
  Keyboard,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewInstance,
  type ViewStyle,
} from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { styleOf, useTheme } from '@/core/theme/useTheme';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { whenLeft } from '@/platform/focus';
import { SingleAlert } from '../alerts/SingleAlert';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { Icon } from '../icons/Icon';
import { ReachContext } from '../overlays/reach';
import { Text } from '../text/Text';
import { BalancePopover } from './BalancePopover';
import { FieldTags, type FieldTagsProps } from './FieldTags';
import { FloatingLabel } from './FloatingLabel';
import { keepFocus } from './keepFocus';
import { NumberInput } from './NumberInput';
import { stepNumber } from './numberText';
import type { TextInputProps } from './TextInput';
import { inputIds } from './testIds';

/**
 * Used twice: as the width of the prefix, and to move a label on the left past it, to 10 + 34 =
 * 44.
 */
const PREFIX_WIDTH = 34;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    box: { flexDirection: 'row', alignItems: 'center', borderRadius: 5, borderWidth: 1 },
    default: { height: 35 },
    large: { height: 44 },
    prefix: { width: PREFIX_WIDTH, alignItems: 'center', justifyContent: 'center' },
    number: { flex: 1, minWidth: 0, height: '100%', paddingHorizontal: 14, borderWidth: 0 },
    numberText: { color: theme.colorTextAccent },
    steps: { height: '100%', flexDirection: 'row', alignItems: 'center', borderRadius: 5 },
    step: { width: 36, height: '100%', alignItems: 'center', justifyContent: 'center' },
    tags: { paddingHorizontal: 6 },
    tag: { height: 30, paddingHorizontal: 10, borderRadius: 6, backgroundColor: theme.c_F2F4F7_1 },
    tagText: { fontSize: 12, fontWeight: '700', color: theme.c_292C33_1 },
    tip: {
      width: 20,
      height: 20,
      marginHorizontal: 10,
      borderRadius: 10,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: theme.colorBackground8,
    },
    tipText: { fontSize: 12, fontWeight: '500', color: theme.accentSub },
  });

type Styles = ReturnType<typeof createStyles>;

export interface FieldTip {
  title: string;
  content: string;
  enter: string;
}

export interface LabelInputProps extends Omit<FieldTagsProps, 'tagTextStyle'> {
  /**
   * Leave it undefined to let the field keep its own text. An empty string is a given value, and
   * keeps the field empty until the caller changes it.
   */
  value?: string;
  onTextChanged?: (text: string) => void;
  label?: string;
  labelStyle?: StyleProp<TextStyle>;
  labelPosition?: 'left' | 'right';
  /**
   * Replaces the current theme for this field, including its styles and its step buttons.
   */
  theme?: Theme;
  borderColor?: string;
  /** Colour of border and label, for an amount that can't be used. */
  tintColor?: string;
  /**
   * Painted behind the step buttons and behind the raised label, where it hides the border. The
   * box itself does not get it, so it should match what lies below.
   */
  backgroundColor?: string;
  /**
   * `default` is 35 high and `max` is 44. The label's resting place depends on it too: in the
   * small box, 33 remain between the borders, and a line of 17 is centred at (33 - 17) / 2 = 8.
   */
  size?: 'default' | 'max';
  /**
   * Needed for the step buttons: without it they can't raise or lower an amount above zero.
   */
  precision?: number;
  supportNegative?: boolean;
  hideFixBar?: boolean;
  /**
   * Shown only when there are no tags, since both use the same place.
   */
  tip?: FieldTip;
  /**
   * Undefined leaves the hint out altogether, while false keeps it ready to open when this becomes
   * true.
   */
  showPopover?: boolean;
  renderPrefixView?: () => ReactNode;
  renderSuffixView?: () => ReactNode;
  textInputProps?: TextInputProps;
  textStyle?: StyleProp<TextStyle>;
  containerStyle?: StyleProp<ViewStyle>;
  autoFocus?: boolean;
  onFocus?: () => void;
  onBlur?: () => void;
}

interface StepProps {
  styles: Styles;
  color: string;
  lineColor: string;
  backgroundColor: string;
  onStep: (direction: 1 | -1) => void;
}

/**
 * The touch areas reach outwards on the left of minus and on the right of plus, but not towards
 * each other, so a touch near the line between them can't hit both.
 */
function StepButtons({ styles, color, lineColor, backgroundColor, onStep }: StepProps) {
  const $st = useStr();
  return (
    <View style={[styles.steps, { backgroundColor }]}>
      <View style={{ width: 1, height: '98%', backgroundColor: lineColor }} />
      <TouchableOpacity
        {...keepFocus}
        testID={inputIds.minus}
        accessibilityLabel={$st('decrease_value')}
        hitSlop={{ top: 5, bottom: 5, left: 4 }}
        style={styles.step}
        onPress={() => onStep(-1)}
      >
        <Icon name="minus" size={14} color={color} />
      </TouchableOpacity>
      <View style={{ width: 1, height: '60%', backgroundColor: lineColor }} />
      <TouchableOpacity
        {...keepFocus}
        testID={inputIds.plus}
        accessibilityLabel={$st('increase_value')}
        hitSlop={{ top: 5, bottom: 5, right: 4 }}
        style={styles.step}
        onPress={() => onStep(1)}
      >
        <Icon name="plus" size={14} color={color} />
      </TouchableOpacity>
    </View>
  );
}

function TipButton({ styles, tip }: { styles: Styles; tip: FieldTip }) {
  const $st = useStr();
  // The keyboard is closed first, so that it doesn't cover the alert. The result of the alert is
  // not used.
  const onPress = () => {
    Keyboard.dismiss();
    SingleAlert({ title: tip.title, content: tip.content, enterText: tip.enter }).subscribe();
  };
  return (
    <TouchableOpacity
      {...keepFocus}
      testID={inputIds.tip}
      accessibilityLabel={$st('show_help')}
      hitSlop={10}
      style={styles.tip}
      onPress={onPress}
    >
      <Text style={styles.tipText}>?</Text>
    </TouchableOpacity>
  );
}

/** The amount that the caller gives, or else the field's own. */
function useAmount({ value, onTextChanged, precision }: LabelInputProps) {
  // The own text is stored together with the `value` it belongs to, and counts only while that
  // `value` is still the current one. As soon as the caller gives another, the caller's text wins
  // without an effect or a second render.
  const [own, setOwn] = useState({ text: value ?? '', value });
  const text = own.value === value ? own.text : (value ?? '');
  // With a given `value`, the own text goes back to it, so the caller decides. If "5" is given and
  // "57" typed, the field shows "57" once the caller passes it on, and stays at "5" if the caller
  // refuses. Without a `value`, the typed text is kept here.
  const change = (next: string) => {
    setOwn({ text: value ?? next, value });
    onTextChanged?.(next);
  };
  // Minus never goes below zero: at "0.00" the field merely shows "0" while `value` stays "0.00".
  // Plus does nothing in an empty field, as there is no number to start from.
  const step = (direction: 1 | -1) => {
    const amount = new SafeDecimal(text);
    if (direction < 0 && amount.lte(0)) {
      // "0.00" is the same amount as "0", so no change is reported.
      if (amount.lt(0) || !text) change('0');
      else setOwn({ text: '0', value });
    } else if (text && precision !== undefined) change(stepNumber(text, direction, precision));
  };
  return { text, change, step };
}

/**
 * Whether the focus has moved on from the text to another part of the field. Otherwise the "Help" button would
 * disappear when the Tab key reaches it.
 */
function useFocusWithin() {
  const box = useRef<ViewInstance>(null);
  const isInReach = useContext(ReachContext);
  const [isWithin, setWithin] = useState(false);
  // Gets the blur events of the parts inside the box as they bubble up. When Tab moves from the
  // text to the help button, the text loses its focus, but the button lies within the box, so
  // `isWithin` becomes true and keeps it there.
  const onBlur = (event: BlurEvent) => {
    const { relatedTarget } = event.nativeEvent as { relatedTarget?: ViewInstance | null };
    if (relatedTarget && box.current?.contains(relatedTarget)) setWithin(true);
    // The focus will come back from an open dialog, such as the one of "Help".
    else if (isInReach()) whenLeft(event, () => setWithin(false));
  };
  // Both belong on the same outermost view: `contains` is asked of the view that `ref` holds.
  return { isWithin, within: { ref: box, onBlur } };
}

/** The amount field of the trade forms, with a label. The field sets no largest amount: that is up to the form. */
export function LabelInput(props: LabelInputProps) {
  const ownTheme = useTheme();
  const { theme = ownTheme, size = 'default', label, labelPosition = 'left', tip, tag } = props;
  const { borderColor = theme.secondarySub, tintColor, backgroundColor = theme.bg } = props;
  const { renderPrefixView, renderSuffixView, textInputProps } = props;
  // Takes the theme as an argument, so that one passed by the caller reaches the styles too.
  const styles = styleOf(createStyles, theme);
  const { text, change, step } = useAmount(props);
  const [isFocused, setFocused] = useState(false);
  const { isWithin, within } = useFocusWithin();
  const edge = tintColor ?? borderColor;
  // The warning colour is exchanged for the one meant for error texts; any other tint colours the
  // label as it is.
  const labelColor = tintColor === theme.warning ? theme.errorText : (tintColor ?? theme.accentSub);
  const onFocusChange = (focused: boolean) => {
    setFocused(focused);
    (focused ? props.onFocus : props.onBlur)?.();
  };
  return (
    <View
      {...within}
      style={[
        styles.box,
        size === 'default' ? styles.default : styles.large,
        { borderColor: edge },
        props.containerStyle,
      ]}
    >
      {renderPrefixView && <View style={styles.prefix}>{renderPrefixView()}</View>}
      <NumberInput
        value={text}
        onChanged={change}
        precision={props.precision}
        supportNegative={props.supportNegative}
        isWrong={tintColor !== undefined}
        autoFocus={props.autoFocus}
        onFocus={() => onFocusChange(true)}
        onBlur={() => onFocusChange(false)}
        inputProps={{ accessibilityLabel: label, ...textInputProps }}
        style={styles.number}
        inputStyle={[styles.numberText, props.textStyle]}
      />
      {!props.hideFixBar && (
        <StepButtons
          styles={styles}
          color={tintColor ?? theme.accentSub}
          lineColor={edge}
          backgroundColor={backgroundColor}
          onStep={step}
        />
      )}
      {tag?.length ? (
        <View style={styles.tags}>
          <FieldTags {...props} tagWrapStyle={[styles.tag, props.tagWrapStyle]} tagTextStyle={styles.tagText} />
        </View>
      ) : (
        tip && (isFocused || isWithin) && <TipButton styles={styles} tip={tip} />
      )}
      {renderSuffixView?.()}
      {label !== undefined && (
        <FloatingLabel
          label={label}
          isRaised={isFocused || text !== ''}
          insideTop={size === 'default' ? 8 : 14}
          side={labelPosition}
          inset={renderPrefixView && labelPosition === 'left' ? 10 + PREFIX_WIDTH : 10}
          style={[{ backgroundColor, color: labelColor }, props.labelStyle]}
        />
      )}
      {props.showPopover !== undefined && <BalancePopover isAsked={props.showPopover} />}
    </View>
  );
}
