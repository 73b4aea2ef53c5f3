import { useWindowDimensions } from 'react-native';

/** Widest page or sheet, in points. In a wider window it is a column in the middle. */
export const PAGE_WIDTH = 640;

export const usePageWidth = (): number => Math.min(useWindowDimensions().width, PAGE_WIDTH);
