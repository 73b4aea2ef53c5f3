import { View, type ViewStyle } from 'react-native';
import { type DepthBarProps, depthBarStyles, TIME } from './depthBarStyles';

const moving: unknown = {
  transitionProperty: 'transform',
  transitionDuration: `${TIME}ms`,
  transitionTimingFunction: 'linear',
};

/** How much is on offer up to a price: a bar that grows out of the middle of the book. The browser moves it by itself. */
export function DepthBar({ share, color, isBid }: DepthBarProps) {
  return (
    <View
      style={[
        depthBarStyles.bar,
        isBid ? depthBarStyles.bid : depthBarStyles.ask,
        moving as ViewStyle,
        { backgroundColor: color, transform: [{ scaleX: share }] },
      ]}
    />
  );
}
