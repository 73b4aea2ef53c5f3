import { Platform, type ViewStyle } from 'react-native';

/** The style of a surface whose colour changes across it, evenly over the given colours. */
export function linearGradient(towards: 'right' | 'bottom' | `${number}deg`, ...colors: string[]): ViewStyle {
  const direction = towards.endsWith('deg') ? towards : `to ${towards}`;
  const image = `linear-gradient(${direction}, ${colors.join(', ')})`;
  return Platform.OS === 'web'
    ? ({ backgroundImage: image } as unknown as ViewStyle)
    : { experimental_backgroundImage: image };
}
