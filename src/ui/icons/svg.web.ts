import type { ComponentType, ReactNode } from 'react';
import { unstable_createElement } from 'react-native';
import type * as native from 'react-native-svg';

const element = <P>(name: string) => name as unknown as ComponentType<P>;

/**
 * Drawings in a browser, which needs no package for them: the one for phones would only slow down the start. Screen
 * readers skip the drawings, so the view around each one says what it shows.
 */
export const Svg = (props: native.SvgProps) => unstable_createElement('svg', { 'aria-hidden': true, ...props });
export const Path = element<native.PathProps>('path');
export const Circle = element<native.CircleProps>('circle');
export const Line = element<native.LineProps>('line');
export const G = element<native.GProps>('g');
export const Defs = element<{ children: ReactNode }>('defs');
export const LinearGradient = element<native.LinearGradientProps>('linearGradient');
export const RadialGradient = element<native.RadialGradientProps>('radialGradient');
export const Stop = element<native.StopProps>('stop');
