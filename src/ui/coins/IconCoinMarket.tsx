import { memo, useEffect, useMemo, useRef, useState } from 'react';
import { Image, type ImageStyle, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { connectionBack } from '@/core/market/watchPrices';
import { Illustration } from '../icons/Illustration';
import { getFullNameIconUri, IconManager } from './IconManager';

const SIZES = { big: 40, middle: 30, small: 20 } as const;

export type CoinIconSize = keyof typeof SIZES | number;

const sideOf = (size: CoinIconSize): number => (typeof size === 'number' ? size : SIZES[size]);

interface RemoteIconProps {
  uri: string;
  size: CoinIconSize;
  style?: StyleProp<ImageStyle>;
}

/**
 * Shown for a picture that didn't load. The connection may have been the reason, so the picture is asked for again when
 * a lost connection is back.
 */
function DefaultCoin({ size, style, onRetry }: { size: number; style: StyleProp<ViewStyle>; onRetry: () => void }) {
  const retry = useRef(onRetry);
  useEffect(() => {
    const waiting = connectionBack().subscribe(() => retry.current());
    return () => waiting.unsubscribe();
  }, []);
  return (
    <View style={style}>
      <Illustration name="coin" size={size} />
    </View>
  );
}

/** An icon from the icon host, or the default coin if the host has none. */
function RemoteIcon({ uri, size, style }: RemoteIconProps) {
  const [missing, setMissing] = useState('');
  const side = sideOf(size);
  const square = { width: side, height: side };
  if (uri && missing !== uri) {
    return <Image source={{ uri }} style={[square, style]} onError={() => setMissing(uri)} />;
  }
  const { width } = StyleSheet.flatten(style) ?? {};
  return (
    <DefaultCoin
      size={typeof width === 'number' ? width : side}
      style={[square, style as StyleProp<ViewStyle>]}
      onRetry={() => setMissing('')}
    />
  );
}

interface IconCoinMarketProps {
  type?: 'coin' | 'market';
  /** The name of the coin or market. */
  target?: string;
  size?: CoinIconSize;
  /** Whether the coin is leveraged: a token such as BTC3L has the icon of its coin. */
  isLeverage?: boolean;
  style?: StyleProp<ImageStyle>;
}

/** The icon of a coin or a market. */
export const IconCoinMarket = memo(function IconCoinMarket(props: IconCoinMarketProps) {
  const { type = 'coin', target, size = 'middle', isLeverage = false, style } = props;
  const uri = useMemo(() => {
    const name = isLeverage ? target?.slice(0, -2) : target;
    return type === 'market' ? IconManager.getMarketIconUri(name) : IconManager.getCoinIconUri(name);
  }, [type, target, isLeverage]);
  return <RemoteIcon uri={uri} size={size} style={style} />;
});

/** The icon for a coin's full name. A futures coin has an icon of its own here. */
export const CoinIcon = memo(function CoinIcon({ type = 'coin', target, size = 'middle' }: IconCoinMarketProps) {
  return (
    <RemoteIcon
      uri={type === 'market' ? IconManager.getMarketIconUri(target) : getFullNameIconUri(target)}
      size={size}
    />
  );
});
