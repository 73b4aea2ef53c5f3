import { Platform, type ViewStyle } from 'react-native';

/** Style of a surface that blends the given colours evenly from one side to the other. */
export function linearGradient(towards: 'right' | 'bottom' | `${number}deg`, ...colors: string[]): ViewStyle {
  const direction = towards.endsWith('deg') ? towards : `to ${towards}`;
  const image = `linear-gradient(${direction}, ${colors.join(', ')})`;
  return Platform.OS === 'web'
    ? ({ backgroundImage: image } as unknown as ViewStyle)
    : { experimental_backgroundImage: image };
}
