import type { StyleProp, ViewStyle } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { ICON_PATHS, type IconName } from './iconPaths';

export type { IconName };

interface Props {
  name: IconName;
  color: string;
  size?: number;
  /** Thickness on the grid of 24. */
  strokeWidth?: number;
  style?: StyleProp<ViewStyle>;
}

/** One of the app's icons in a theme colour. What it means is said by the button or row that holds it. */
export function Icon({ name, color, size = 24, strokeWidth = 1.6, style }: Props) {
  const isSolid = name.endsWith('Solid');
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" fill="none" style={style}>
      {isSolid ? (
        <Path d={ICON_PATHS[name]} fill={color} fillRule="evenodd" />
      ) : (
        <Path
          d={ICON_PATHS[name]}
          stroke={color}
          strokeWidth={strokeWidth}
          strokeLinecap="round"
          strokeLinejoin="round"
        />
      )}
    </Svg>
  );
}
