import { type ReactNode, useEffect, useRef } from 'react';
import { ScrollView, type ScrollViewInstance, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { Text } from '@/ui/text/Text';
import { bankPaymentIds } from '../testIds';
import { UsdNumberKeypad } from './UsdNumberKeypad';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { flexGrow: 1, width: '100%', maxWidth: 480, alignSelf: 'center' },
    // Keeps its height without an error, so that the amount below doesn't move.
    error: { minHeight: 44, paddingTop: 18, paddingHorizontal: 24, justifyContent: 'flex-end' },
    errorText: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: theme.errorText },
    amount: {
      paddingHorizontal: 24,
      fontSize: 56,
      lineHeight: 72,
      fontWeight: '600',
      textAlign: 'center',
      color: theme.accent,
    },
    bank: { minHeight: 72, paddingHorizontal: 24, alignItems: 'center', justifyContent: 'center' },
    content: { flexGrow: 1, justifyContent: 'flex-end', gap: 10 },
    submit: { paddingHorizontal: 24, alignItems: 'center' },
  });

interface Props {
  /** Amount as typed. `plainNumber` turns it into one that can be sent. */
  amount: string;
  onAmountChange: (change: (amount: string) => string) => void;
  /** The bank account or card that pays. */
  bankSelector?: ReactNode;
  errorText?: string;
  submitBtn: ReactNode;
  /** Shown at the top, above the amount. */
  banner?: ReactNode;
  /** Shown in place of the keypad and the button. */
  contentView?: ReactNode;
  /** The amount can't be changed now. */
  isBusy?: boolean;
}

/** Large amount in US dollars with a keypad of its own, for pages on which the user pays. */
export function UsdAmountInput({ amount, errorText, isBusy, contentView, ...props }: Props) {
  const styles = useStyle(createStyles);
  const { bottom } = useSafeAreaInsets();
  const page = useRef<ScrollViewInstance>(null);
  // On a low screen, the button that finds the error is pressed with the upper part of the page out of sight.
  useEffect(() => {
    if (errorText) page.current?.scrollTo({ y: 0 });
  }, [errorText]);
  return (
    // Where all fits, nothing moves below quick fingers: a press that scrolls types no digit.
    <ScrollView
      ref={page}
      alwaysBounceVertical={false}
      contentContainerStyle={[styles.page, { paddingBottom: bottom + 16 }]}
    >
      {props.banner}
      <View style={styles.error}>
        {errorText ? (
          <Text testID={bankPaymentIds.error} role="alert" accessibilityLiveRegion="polite" style={styles.errorText}>
            {errorText}
          </Text>
        ) : null}
      </View>
      <Text
        testID={bankPaymentIds.amount}
        accessibilityLiveRegion="polite"
        numberOfLines={1}
        adjustsFontSizeToFit
        style={styles.amount}
      >
        {`$${amount}`}
      </Text>
      <View style={styles.bank}>{props.bankSelector}</View>
      <View style={styles.content}>
        {contentView ?? (
          <>
            <UsdNumberKeypad disabled={isBusy} onChange={props.onAmountChange} />
            <View style={styles.submit}>{props.submitBtn}</View>
          </>
        )}
      </View>
    </ScrollView>
  );
}
