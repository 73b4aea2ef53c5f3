import { useWindowDimensions } from 'react-native';

/** In wide windows pages and sheets are a column in the middle. */
export const PAGE_WIDTH = 640;

export const usePageWidth = (): number => Math.min(useWindowDimensions().width, PAGE_WIDTH);
