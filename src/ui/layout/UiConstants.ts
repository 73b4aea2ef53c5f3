import { AppConstants } from '@/core/constants/AppConstants';

const { isAndroid, screenWidth, screenHeight, safeTop, safeBottom } = AppConstants;

/**
 * Sizes and font weights of the UI kit, read once. The weights differ from those of `AppConstants`: on Android a weight
 * of 500 looks hardly stronger than normal text.
 */
export const UiConstants = {
  isAndroid,
  screenWidth,
  screenHeight,
  safeTop,
  safeBottom,
  /** Space below the last button of a page or sheet. */
  bottomOffset: safeBottom + 20,
  /** Top offset of a centred loading view. */
  LoadingTopHeight: 0.4 * screenHeight - safeTop - 90,
  FontFamilyNumber: 'Roboto',
  bold: isAndroid ? 'bold' : '500',
  bold_600: isAndroid ? 'bold' : '600',
  bold_700: isAndroid ? 'bold' : '700',
} as const;
