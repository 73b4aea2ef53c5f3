/*
 * Turns the app's few theme colours into the nested style object of klinecharts. `CandleChart`
 * applies the result again whenever the colours or the choice between line and candles change. The
 * object is partial, so what it leaves out stays as the library has it. Fragments built first are
 * shared by several parts, so a change to one shows in all of them.
 */
import type { DeepPartial, Styles } from 'klinecharts';
import type { ChartColors } from './chartProps';

const FONT = 'Roboto, sans-serif';
/**
 * Lines of an indicator take these in order: in `stochRsi`, `k` gets the first and `d` the second.
 */
const LINES = ['#F5A623', '#3B82F6', '#B266E0', '#12B5CB', '#E2618F'];

/**
 * Appends two hex digits of opacity, so '38' is 56 of 255, about 22 %. This works for #RRGGBB
 * alone; a short or named colour would become invalid, so it is returned unchanged and keeps its
 * own opacity.
 */
const withAlpha = (color: string, alpha: string) => (/^#[0-9a-f]{6}$/i.test(color) ? color + alpha : color);

/** Colours of the chart, from the app's theme. */
export function chartStyles(colors: ChartColors, isLine: boolean): DeepPartial<Styles> {
  const { text, grid, increase, decrease, accent } = colors;
  // An unchanged price has the text colour, as it is neither a rise nor a fall.
  const change = { upColor: increase, downColor: decrease, noChangeColor: text };
  const axis = {
    axisLine: { show: false },
    tickLine: { show: false },
    tickText: { color: text, family: FONT, size: 10 },
  };
  const legend = { size: 10, family: FONT, color: text, marginLeft: 4, marginTop: 4, marginRight: 4, marginBottom: 2 };
  // Used for both lines of the cross, and for the labels they put on the axes.
  const pointed = {
    line: { color: text, dashedValue: [3, 3] },
    text: { family: FONT, size: 10, backgroundColor: accent, borderColor: accent, color: '#FFFFFF', borderRadius: 3 },
  };
  // Only `candle.type` depends on `isLine`. The styles for bars and for the area are both present
  // each time, so switching needs no others.
  return {
    grid: { horizontal: { color: grid, style: 'solid' }, vertical: { color: grid, style: 'solid' } },
    candle: {
      // Rising candles are hollow, since many users can't tell the two colours apart.
      type: isLine ? 'area' : 'candle_up_stroke',
      bar: {
        ...change,
        upBorderColor: increase,
        downBorderColor: decrease,
        noChangeBorderColor: text,
        upWickColor: increase,
        downWickColor: decrease,
        noChangeWickColor: text,
      },
      area: {
        lineSize: 1.5,
        lineColor: accent,
        smooth: false,
        backgroundColor: [
          { offset: 0, color: withAlpha(accent, '05') },
          { offset: 1, color: withAlpha(accent, '38') },
        ],
        point: { show: false },
      },
      priceMark: {
        high: { color: text, textFamily: FONT },
        low: { color: text, textFamily: FONT },
        last: { ...change, text: { family: FONT, size: 10, borderRadius: 3, color: '#FFFFFF' } },
      },
      tooltip: {
        showRule: 'follow_cross',
        title: { show: false },
        legend: { ...legend, defaultValue: '--' },
      },
    },
    indicator: {
      ohlc: change,
      bars: [{ upColor: withAlpha(increase, 'A6'), downColor: withAlpha(decrease, 'A6'), noChangeColor: text }],
      lines: LINES.map((color) => ({ size: 1, color, smooth: false })),
      tooltip: { title: { ...legend, showParams: true }, legend: { ...legend, defaultValue: '--' } },
    },
    xAxis: axis,
    yAxis: axis,
    separator: { size: 1, color: grid, activeBackgroundColor: 'transparent' },
    crosshair: { horizontal: pointed, vertical: pointed },
  };
}
