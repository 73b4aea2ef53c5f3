/*
 * Shows a share in two forms, as a bar and as a ring. The bars take their share as a text such as
 * "35%", while the rings take a list of parts that share builds from one number. Colours come from
 * the theme at each draw.
 */
import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/core/theme/useTheme';
import { CircleChart } from '@/ui/charts/CircleChart';
import { PercentBar } from '@/ui/charts/PercentBar';
import type { GalleryEntry } from '../entry';

const styles = StyleSheet.create({ column: { gap: 16 }, row: { flexDirection: 'row', gap: 16 } });

/**
 * Splits 100 into the share and what is left: 72 gives the values '72' and '28'. The percentage
 * has to lie between 0 and 100, or one part turns negative. Each part takes a pair of colours; the
 * same one twice makes it plain.
 */
const share = (percent: number, color: string, rest: string) => [
  { key: 'share', value: String(percent), color: [color, color] as const },
  { key: 'rest', value: String(100 - percent), color: [rest, rest] as const },
];

export const entry: GalleryEntry = {
  name: 'PercentBar',
  from: '@/ui/charts/PercentBar',
  use: 'A share as a bar. CircleChart in @/ui/charts/CircleChart shows it as a ring around its figure.',
  states: [
    {
      title: 'from the left and from the right',
      render: () => {
        // A hook inside render, so this function has to be called while a component draws.
        const theme = useTheme();
        return (
          <View style={styles.column}>
            <PercentBar width={200} percent="35%" direction="left" color={theme.increase} showText />
            <PercentBar
              width={200}
              percent="65%"
              direction="right"
              color={theme.decrease}
              showText
              textDirection="left"
            />
          </View>
        );
      },
    },
    {
      title: 'CircleChart',
      // The figure in the middle is passed separately from the parts, so contextText and the
      // number given to share must be changed together.
      render: () => {
        const { primary, secondarySub, green } = useTheme();
        return (
          <View style={styles.row}>
            <CircleChart
              pieData={share(72, primary, secondarySub)}
              contextText="72%"
              height={40}
              innerRadius={17}
              fontSize={11}
            />
            <CircleChart
              pieData={share(30, green, secondarySub)}
              contextText="30%"
              height={40}
              innerRadius={17}
              fontSize={11}
              reversal
            />
          </View>
        );
      },
    },
  ],
};
