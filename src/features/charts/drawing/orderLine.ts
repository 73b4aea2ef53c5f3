/*
 * Draws a placed order as an overlay of klinecharts. `CandleChart` registers the template once and
 * creates one overlay for each order, with the price as its single point and the look in
 * `extendData`. The library turns that price into a coordinate and hands it to the two functions
 * below, which return shapes and keep no state.
 */
import type { OverlayTemplate } from 'klinecharts';

/**
 * `CandleChart` also removes the old lines by this name before it creates the new ones.
 */
export const ORDER_LINE = 'orderLine';

export interface OrderLineLook {
  color: string;
  label: string;
  /**
   * Already rounded and grouped by thousands; it is drawn as it comes.
   */
  price: string;
}

const PADDING = { paddingLeft: 4, paddingRight: 4, paddingTop: 2, paddingBottom: 2 };

const tag = ({ color }: OrderLineLook) => ({
  style: 'fill',
  size: 10,
  family: 'Roboto, sans-serif',
  color: '#FFFFFF',
  backgroundColor: color,
  borderRadius: 3,
  ...PADDING,
});

/** Line of a placed order: dashed over the whole width, with its name at the left and its price on the axis. */
export const orderLine: OverlayTemplate<OrderLineLook> = {
  name: ORDER_LINE,
  totalStep: 2,
  lock: true,
  needDefaultPointFigure: false,
  needDefaultXAxisFigure: false,
  needDefaultYAxisFigure: false,
  // The point has a price but no time, so only `y` is used. `ignoreEvent` keeps the shapes from
  // taking presses meant for the chart.
  createPointFigures: ({ coordinates: [point], bounding, overlay }) =>
    point
      ? [
          {
            type: 'line',
            ignoreEvent: true,
            attrs: {
              coordinates: [
                { x: 0, y: point.y },
                { x: bounding.width, y: point.y },
              ],
            },
            styles: { style: 'dashed', dashedValue: [4, 3], size: 1, color: overlay.extendData.color },
          },
          {
            type: 'text',
            ignoreEvent: true,
            attrs: { x: 6, y: point.y, text: overlay.extendData.label, baseline: 'middle' },
            styles: tag(overlay.extendData),
          },
        ]
      : [],
  // The tag starts at the axis edge next to the candles: x = 0 for an axis on the right, the full
  // width with right-aligned text for one on the left.
  createYAxisFigures: ({ coordinates: [point], bounding, yAxis, overlay }) =>
    point
      ? {
          type: 'text',
          ignoreEvent: true,
          attrs: {
            x: yAxis?.position === 'left' ? bounding.width : 0,
            y: point.y,
            text: overlay.extendData.price,
            align: yAxis?.position === 'left' ? 'right' : 'left',
            baseline: 'middle',
          },
          styles: tag(overlay.extendData),
        }
      : [],
};
