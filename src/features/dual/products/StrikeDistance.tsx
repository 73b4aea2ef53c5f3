/*
 * Turns a strike and the current index price into a signed percentage of that price.
 */
import type { StyleProp, TextStyle } from 'react-native';
import { useDualIndexPriceWithEnable } from '@/core/market/dualIndexHooks';
import { percentText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { DualProduct } from '@/lib/earn/dualFigures';
import { Text } from '@/ui/text/Text';

interface Props {
  of: Pick<DualProduct, 'base' | 'quote' | 'strike'>;
  style: StyleProp<TextStyle>;
}

/** How far the price is from the strike. Shows nothing while the price isn't known. */
export function StrikeDistance({ of: { base, quote, strike }, style }: Props) {
  const index = new SafeDecimal(useDualIndexPriceWithEnable(base, true, quote)?.index);
  // Holds back the division when the price is missing or zero. The single space keeps a line of
  // text in place, so the layout doesn't jump once a price arrives.
  if (!index.gt(0)) return <Text style={style}> </Text>;
  // Relative to the price, not to the strike: a strike of 110 at a price of 100 gives 10, and a
  // strike of 90 gives -10.
  const distance = new SafeDecimal(strike).sub(index).div(index).mul(100);
  return <Text style={style}>{percentText(distance, { sign: true })}</Text>;
}
