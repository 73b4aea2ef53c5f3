interface FrameParams {
  height?: number;
  width?: number;
  heightPer?: number;
  widthPer?: number;
}

/**
 * Size of the video's frame: as wide as the screen and 16:9, unless the page was given a size. A size in parts of the
 * screen goes before one in points.
 */
export const frameSize = (
  screen: { width: number; height: number },
  { width, height, widthPer, heightPer }: FrameParams,
) => ({
  width: widthPer === undefined ? (width ?? screen.width) : screen.width * widthPer,
  height: heightPer === undefined ? (height ?? (screen.width * 9) / 16) : screen.height * heightPer,
});
