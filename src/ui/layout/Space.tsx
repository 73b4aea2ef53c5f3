/*
 * Draws an empty view whose size props win over the same keys in `style`.
 */
import { memo } from 'react';
import { type DimensionValue, View, type ViewProps } from 'react-native';

interface SpaceProps extends ViewProps {
  flex?: number;
  flexShrink?: number;
  width?: DimensionValue;
  height?: DimensionValue;
}

/** Empty space between two parts of a page. */
export const Space = memo(function Space({ flex, flexShrink, width, height, style, ...props }: SpaceProps) {
  // An undefined entry would override a size from `style`, so it is dropped; 0 stays.
  const given = Object.entries({ flex, flexShrink, width, height }).filter(([, value]) => value !== undefined);
  return <View {...props} style={[style, Object.fromEntries(given)]} />;
});
