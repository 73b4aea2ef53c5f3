import { Dimensions, PixelRatio, Platform, useWindowDimensions } from 'react-native';

const DESIGN_WIDTH = 375;
const DESIGN_HEIGHT = 812;

/**
 * Widest window that sizes grow with, in points. In wider windows, as on tablets and in browsers, sizes stay as on the
 * widest phones.
 */
const WIDEST = 480;

const windowWidth = (): number => Math.min(Dimensions.get('window').width, WIDEST);
const windowHeight = (): number => Dimensions.get('window').height;

/** Converts design units, of a page that is 750 wide, to points. */
export const pxToDp = (units: number): number => (units * windowWidth()) / 750;

/** Converts design units, of a page that is 375 wide, to points. */
export const pxToDp1X = (units: number): number => (units * windowWidth()) / 375;

/**
 * `pxToDp1X` for use while drawing. The component draws again when the window changes: otherwise a phone that is turned
 * back would keep the sizes of its other side.
 */
export function useDesignUnits(): typeof pxToDp1X {
  useWindowDimensions();
  return pxToDp1X;
}

const androidScale = (): number => (Platform.OS === 'android' && Dimensions.get('window').scale) || 1;

/** Converts physical pixels of an Android screen to points. Other platforms already count in points. */
export const px2dp = (pixels: number): number => pixels / androidScale();
export const dp2px = (points: number): number => points * androidScale();

const start = Dimensions.get('window');

export const UiUtils = {
  uiWidth: DESIGN_WIDTH,
  uiHeight: DESIGN_HEIGHT,
  /** Width of one physical pixel, in points. */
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
