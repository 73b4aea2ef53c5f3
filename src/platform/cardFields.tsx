import { CardNumber, Cvv, ExpiryDate, Frames, SubmitButton } from 'frames-react-native';
import type { ReactElement } from 'react';
import { type StyleProp, StyleSheet, type TextInputProps, type TextStyle, View } from 'react-native';

export type CardElement = 'card-number' | 'expiry-date' | 'cvv';

export interface CardFieldsProps {
  /** Key that admits the app to the card processor. */
  publicKey: string;
  holder: {
    name: string;
    billingAddress: { addressLine1: string; city: string; state: string; zip: string; country: string };
  };
  /** Address that makes card tokens for the test build's stand-in. */
  testUrl: string;
  /** Look and name of each field. */
  input: (element: CardElement) => Pick<TextInputProps, 'placeholder' | 'placeholderTextColor' | 'testID'> & {
    style: StyleProp<TextStyle>;
  };
  /** Draws a field in its place, with its error. */
  frame: (element: CardElement, field: ReactElement) => ReactElement;
  /**
   * Whether the whole form is filled in without errors, the card's own fields included. Until then nothing leaves the
   * phone.
   */
  isReady: boolean;
  isBusy: boolean;
  /** Draws the button that submits the card. */
  button: (onPress: () => void) => ReactElement;
  submitLabel: string;
  /** Called when the button is pressed. */
  onSubmit: () => void;
  onChecked: (element: CardElement, isRight: boolean) => void;
  onToken: (token: string) => void;
  /** Called with the processor's error codes, or with none when the processor gave no answer. */
  onFailure: (codes: readonly string[]) => void;
}

/** Whether this build can have a card's token made. */
export const HAS_CARD_FIELDS = true;

const styles = StyleSheet.create({ field: { paddingLeft: 0, borderWidth: 0 }, over: StyleSheet.absoluteFill });

/**
 * The card processor's own fields. Number, expiry date and CVV go to the processor alone, and the app gets a token for
 * them.
 */
export function CardFields({ publicKey, holder, input, frame, ...props }: CardFieldsProps) {
  const { isReady, isBusy, onChecked, onFailure } = props;
  const look = (element: CardElement) => {
    const { style, ...rest } = input(element);
    return { ...rest, style: [styles.field, style] };
  };
  return (
    <Frames
      config={{ publicKey, cardholder: holder, debug: false }}
      frameValidationChanged={({ element, isValid, isEmpty }) => onChecked(element as CardElement, isValid && !isEmpty)}
      cardTokenized={({ token }) => props.onToken(token)}
      cardTokenizationFailed={(failure) => onFailure(Array.isArray(failure?.error_codes) ? failure.error_codes : [])}
    >
      {frame('card-number', <CardNumber {...look('card-number')} />)}
      {frame('expiry-date', <ExpiryDate {...look('expiry-date')} />)}
      {frame('cvv', <Cvv {...look('cvv')} />)}
      <View>
        {props.button(props.onSubmit)}
        {/* Only the kit's own button makes a token, and it would try with fields missing: it appears once the form is ready. */}
        {isReady && !isBusy && (
          <SubmitButton
            title=""
            accessibilityRole="button"
            accessibilityLabel={props.submitLabel}
            style={styles.over}
            onPress={props.onSubmit}
          />
        )}
      </View>
    </Frames>
  );
}
