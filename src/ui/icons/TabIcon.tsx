import { type Ref, useImperativeHandle, useRef } from 'react';
import { Animated, Easing } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { useNativeDriver } from '../motion';

const PATHS = {
  zorvik: 'M4 10.5 12 4l8 6.5V19a1 1 0 0 1-1 1h-4.5v-5.5h-5V20H5a1 1 0 0 1-1-1z',
  market: 'M4 20V4M4 20h16M8 15l3.5-4.5 3 2.5L20 6.5',
  trade:
    'M12 3.5v3M6 6.5h12a2 2 0 0 1 2 2V17a2 2 0 0 1-2 2H6a2 2 0 0 1-2-2V8.500a2 2 0 0 1 2-2zM9 11.500v1.500M15 11.500v1.500M9.500 16h5',
  swap: 'M4 8.500h15M15.500 5 19 8.500 15.500 12M20 15.500H5M8.500 12 5 15.500 8.500 19',
  account:
    'M4 7.500A1.500 1.500 0 0 1 5.500 6H18v3M4 7.500V18a2 2 0 0 0 2 2h12a2 2 0 0 0 2-2v-7a2 2 0 0 0-2-2H5.500A1.500 1.500 0 0 1 4 7.500zM16 14.500h.5',
} as const;

export type TabIconName = keyof typeof PATHS;

export interface TabIconHandle {
  play(): void;
}

interface Props {
  name: TabIconName;
  color: string;
  ref?: Ref<TabIconHandle>;
}

/** A tab's picture. It moves once when its tab is chosen. */
export function TabIcon({ name, color, ref }: Props) {
  const progress = useRef(new Animated.Value(1)).current;
  useImperativeHandle(ref, () => ({
    play() {
      progress.setValue(0);
      Animated.timing(progress, {
        toValue: 1,
        duration: 320,
        easing: Easing.out(Easing.back(2.5)),
        useNativeDriver,
      }).start();
    },
  }));
  const scale = progress.interpolate({ inputRange: [0, 1], outputRange: [0.78, 1] });
  return (
    <Animated.View style={{ transform: [{ scale }] }}>
      <Svg width={24} height={24} viewBox="0 0 24 24" fill="none">
        <Path d={PATHS[name]} stroke={color} strokeWidth={1.6} strokeLinecap="round" strokeLinejoin="round" />
      </Svg>
    </Animated.View>
  );
}
