import { Dimensions, PixelRatio, Platform, useWindowDimensions } from 'react-native';

const DESIGN_WIDTH = 375;
const DESIGN_HEIGHT = 812;

/** Wider windows, those of tablets and browsers, keep the sizes of the widest phones. */
const WIDEST = 480;

const windowWidth = (): number => Math.min(Dimensions.get('window').width, WIDEST);
const windowHeight = (): number => Dimensions.get('window').height;

/** Design units of a page 750 wide, in points. */
export const pxToDp = (units: number): number => (units * windowWidth()) / 750;

/** Design units of a page 375 wide, in points. */
export const pxToDp1X = (units: number): number => (units * windowWidth()) / 375;

/**
 * Turns design units of a page 375 wide into points. The component draws again when the window changes: without that, a
 * phone that is turned back keeps the sizes from its side.
 */
export function useDesignUnits(): (units: number) => number {
  const width = Math.min(useWindowDimensions().width, WIDEST);
  return (units) => (units * width) / DESIGN_WIDTH;
}

const androidScale = (): number => (Platform.OS === 'android' && Dimensions.get('window').scale) || 1;

/** Physical pixels of an Android screen in points; other platforms count in points already. */
export const px2dp = (pixels: number): number => pixels / androidScale();
export const dp2px = (points: number): number => points * androidScale();

const start = Dimensions.get('window');

export const UiUtils = {
  uiWidth: DESIGN_WIDTH,
  uiHeight: DESIGN_HEIGHT,
  /** The width of one physical pixel. */
  pixel: 1 / PixelRatio.get(),
  screenWidth: start.width,
  screenHeight: start.height,
  pixelRatio: PixelRatio.get(),
  fontScale: PixelRatio.getFontScale(),
  scale: Math.min(start.height / 667, Math.min(start.width, WIDEST) / 375),
  autoWidth: (units: number): number => (units * windowWidth()) / DESIGN_WIDTH,
  autoHeight: (units: number): number => (units * windowHeight()) / DESIGN_HEIGHT,
  setSpText(size: number): number {
    const { scale, pixelRatio, fontScale } = UiUtils;
    return Math.round(((size * scale + 0.5) * pixelRatio) / fontScale) / PixelRatio.get();
  },
};
