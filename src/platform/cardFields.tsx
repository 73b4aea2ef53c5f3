import { CardNumber, Cvv, ExpiryDate, Frames, SubmitButton } from 'frames-react-native';
import type { ReactElement } from 'react';
import { type StyleProp, StyleSheet, type TextInputProps, type TextStyle, View } from 'react-native';

export type CardElement = 'card-number' | 'expiry-date' | 'cvv';

export interface CardFieldsProps {
  /** Admits the app to the card processor. */
  publicKey: string;
  holder: {
    name: string;
    billingAddress: { addressLine1: string; city: string; state: string; zip: string; country: string };
  };
  /** Where the test build's stand-in has its tokens made. */
  testUrl: string;
  /** What each field looks like and is called. */
  input: (element: CardElement) => Pick<TextInputProps, 'placeholder' | 'placeholderTextColor' | 'testID'> & {
    style: StyleProp<TextStyle>;
  };
  /** Puts a field in its place, with what is wrong with it. */
  frame: (element: CardElement, field: ReactElement) => ReactElement;
  /** Whether all is filled in, also the card's own fields, and nothing wrong: until then nothing leaves the phone. */
  isReady: boolean;
  isBusy: boolean;
  /** Draws the button. */
  button: (onPress: () => void) => ReactElement;
  submitLabel: string;
  /** The button was pressed. */
  onSubmit: () => void;
  onChecked: (element: CardElement, isRight: boolean) => void;
  onToken: (token: string) => void;
  /** The processor's words on what is wrong. None where it gave no answer. */
  onFailure: (codes: readonly string[]) => void;
}

/** Not every build can have a card's token made. */
export const HAS_CARD_FIELDS = true;

const styles = StyleSheet.create({ field: { paddingLeft: 0, borderWidth: 0 }, over: StyleSheet.absoluteFill });

/** The processor's own fields: number, expiry and CVV go to it alone, and the app gets a token for them. */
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
        {/* Only the kit's own button has a token made. It tries whatever is missing, so until then it isn't there. */}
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
