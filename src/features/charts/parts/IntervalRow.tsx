/*
 * Shows the row of tabs that goes with the chart's style: ranges for a line chart, candle lengths
 * for the others. Settings are read from the store and presses write them through the change
 * functions, so the selected tab follows the store and no state is kept here. The four default
 * intervals get tabs of their own, and the last tab leads to the rest.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { ChartStyleEnum, type Interval } from '@/core/settings/chartVocabulary';
import {
  changeIndicatorSetting,
  changeKlineInterval,
  type DefaultAreaSetting,
  type IndicatorSetting,
} from '@/core/settings/displaySettings';
import { useAppSelector } from '@/core/store/AppState';
import { LINE_RANGES } from '../intervals';
import { IntervalMoreTab, IntervalTabItem } from './IntervalTabItem';

const styles = StyleSheet.create({
  row: { height: 36, paddingHorizontal: 8, flexDirection: 'row', alignItems: 'center' },
  tabs: { flex: 1, height: '100%', flexDirection: 'row' },
});

/**
 * Turns the four named settings into a list, whose order is the order of the tabs on screen.
 */
export const defaultIntervals = (setting: DefaultAreaSetting): Interval[] => [
  setting.default1,
  setting.default2,
  setting.default3,
  setting.default4,
];

/** Tabs that set how far back the line chart reaches. */
export function RangeTabs({ setting }: { setting: IndicatorSetting }) {
  // The change passes on a whole setting, so the old one is spread first; with `range` alone the
  // chart style and other fields would be missing from it.
  return LINE_RANGES.map((range) => (
    <IntervalTabItem
      key={range}
      type={range}
      selected={range === setting.range}
      onPress={() => changeIndicatorSetting({ ...setting, range })}
    />
  ));
}

interface Props {
  /** Style of this chart, if it isn't that of all charts. */
  chartStyle?: ChartStyleEnum;
  children: ReactNode;
}

/** Tabs beside the chart: lengths of a candle, or ranges of the line. `children` are the icons behind them. */
export function IntervalRow({ chartStyle, children }: Props) {
  // The chosen candle length is one value for the app and not for this chart, so a press here also
  // changes it for other readers of the store.
  const interval = useAppSelector((state) => state.klineInterval);
  const defaults = useAppSelector((state) => state.defaultAreaSetting);
  const setting = useAppSelector((state) => state.indicatorSetting);
  return (
    <View style={styles.row}>
      <View role="tablist" style={styles.tabs}>
        {(chartStyle ?? setting.chartStyle) === ChartStyleEnum.line ? (
          <RangeTabs setting={setting} />
        ) : (
          <>
            {defaultIntervals(defaults).map((type) => (
              <IntervalTabItem
                key={type}
                type={type}
                selected={type === interval}
                onPress={() => changeKlineInterval(type)}
              />
            ))}
            <IntervalMoreTab interval={interval} defaultAreaSetting={defaults} onItemSelected={changeKlineInterval} />
          </>
        )}
      </View>
      {children}
    </View>
  );
}
