export { Circle, Defs, G, Line, LinearGradient, Path, Stop, Svg } from 'react-native-svg';
