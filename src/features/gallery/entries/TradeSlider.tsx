/*
 * Shows a slider tied to an amount field, one at its end in the warning colour, and one in steps
 * with a number on its thumb. In WithAmount the two controls write to each other: typing derives
 * the progress from the amount, dragging derives the amount from the progress. Both use BALANCE as
 * the whole.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useTheme } from '@/core/theme/useTheme';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { LabelInput2 } from '@/ui/inputs/LabelInput2';
import { TradeSlider } from '@/ui/inputs/TradeSlider';
import type { GalleryEntry } from '../entry';

const BALANCE = '200';

/**
 * An amount field with its slider, as in the app's forms. During a drag the slider keeps its own place, so `progress`
 * is undefined.
 */
function WithAmount() {
  const theme = useTheme();
  const [amount, setAmount] = useState('50');
  // Has to agree with the starting amount: 50 of 200 is 0.25.
  const [progress, setProgress] = useState<number | undefined>(0.25);
  return (
    <View style={{ gap: 12 }}>
      <LabelInput2
        label={`Investment, of ${BALANCE} USDT`}
        precision={2}
        value={amount}
        onTextChanged={(text) => {
          setAmount(text);
          // Capped at 1 for amounts above the balance: 300 of 200 is 1.5 and becomes 1, while the
          // field keeps 300.
          setProgress(SafeDecimal.min(new SafeDecimal(text).div(BALANCE), 1).toNumber());
        }}
      />
      <TradeSlider
        progress={progress}
        mainColor={theme.primary}
        bgColor={theme.secondarySub}
        onProgressChanged={({ nativeEvent }) => {
          setProgress(undefined);
          // A progress of 0.37 gives 74.
          setAmount(new SafeDecimal(BALANCE).mul(nativeEvent.progress).toString());
        }}
      />
    </View>
  );
}

/**
 * Without a change handler the progress passed in stays 1.
 */
function Warning() {
  const theme = useTheme();
  return <TradeSlider progress={1} mainColor={theme.warning} bgColor={theme.secondarySub} />;
}

/**
 * The thumb shows 1 + progress, from 1.0 to 2.0, and starts at 1.5. Ten steps are 0.1 apart, so
 * one decimal tells them from each other.
 */
function WithText() {
  const theme = useTheme();
  const [progress, setProgress] = useState(0.5);
  return (
    <TradeSlider
      steps={10}
      progress={progress}
      thumbText={(1 + progress).toFixed(1)}
      mainColor={theme.primary}
      bgColor={theme.secondarySub}
      onProgressChanged={({ nativeEvent }) => setProgress(nativeEvent.progress)}
    />
  );
}

export const entry: GalleryEntry = {
  name: 'TradeSlider',
  from: '@/ui/inputs/TradeSlider',
  use: 'A share of the balance under an amount field, in whole percents. Arrow keys and screen readers move it too.',
  states: [
    { title: 'with its amount', render: WithAmount },
    { title: 'too much', render: Warning },
    { title: 'over a few values, the chosen one on the thumb', render: WithText },
  ],
};
