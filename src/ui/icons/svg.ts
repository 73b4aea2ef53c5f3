export { Circle, Defs, G, Line, LinearGradient, Path, RadialGradient, Stop, Svg } from 'react-native-svg';
