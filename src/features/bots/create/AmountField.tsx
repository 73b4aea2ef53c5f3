/*
 * Draws a number field with an optional slider, a wrapping row of facts and, when a shortfall is
 * given, the GetMoreCoins block. It keeps no state: text, slider position, error and facts come in
 * as props, and typing and sliding both leave through the one onChange callback. What the field
 * shows next depends on the value and share that the caller passes back. Facts are keyed by title,
 * so titles must differ within one field.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import type { AmountInput } from '@/lib/bot-trading/TextAndSliderSyncTool';
import { TradeField } from '@/ui/inputs/TradeField';
import { TradeSlider } from '@/ui/inputs/TradeSlider';
import { Text } from '@/ui/text/Text';
import { GetMoreCoins, type Shortfall } from './Shortfall';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    slider: { marginTop: 10 },
    facts: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: 16, marginTop: 6 },
    fact: { fontSize: 12, lineHeight: 18, color: theme.accentSub },
    figure: { color: theme.accent },
    warning: { color: theme.errorText },
  });

export interface AmountFieldProps {
  testID: string;
  label: string;
  value: string;
  precision: number;
  error?: string;
  /**
   * Counts as true when left out, so a form without a slider has to pass false.
   */
  hasSlider?: boolean;
  /** Position of the slider. Absent while the slider stays where the user has left it. */
  share?: number;
  /** Facts below the field, such as the available balance and the least amount. */
  facts: readonly { title: string; value: string; isWarning?: boolean }[];
  /** Amount that the balance lacks: `shortfallOf`. */
  shortfall?: Shortfall;
  renderSuffixView?: () => ReactNode;
  /**
   * The moved property tells which half of the report counts. Typing 25 gives moved 'text', text
   * '25' and slider 0, where the 0 is a filler and not a position; a drag gives moved 'slider'
   * with an empty text in the same way.
   */
  onChange: (amount: AmountInput) => void;
}

/** Field for the investment of a bot, typed or as a share of the balance. */
export function AmountField({
  label,
  value,
  precision,
  error,
  hasSlider = true,
  share,
  facts,
  ...props
}: AmountFieldProps) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const { testID, shortfall, renderSuffixView, onChange } = props;
  return (
    <View>
      <TradeField
        testID={testID}
        label={label}
        value={value}
        precision={precision}
        error={error}
        renderSuffixView={renderSuffixView}
        onTextChanged={(text) => onChange({ moved: 'text', text, slider: 0 })}
      />
      {hasSlider && (
        <TradeSlider
          style={styles.slider}
          mainColor={theme.primary}
          bgColor={theme.secondarySub}
          progress={share}
          onProgressChanged={({ nativeEvent }) => onChange({ moved: 'slider', text: '', slider: nativeEvent.progress })}
        />
      )}
      <View style={styles.facts}>
        {facts.map((fact) => (
          <Text key={fact.title} style={[styles.fact, fact.isWarning && styles.warning]}>
            {fact.title} <Text style={fact.isWarning ? styles.warning : styles.figure}>{fact.value}</Text>
          </Text>
        ))}
      </View>
      {shortfall && <GetMoreCoins {...shortfall} />}
    </View>
  );
}
