import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { useExchangeSymbolData } from '@/core/market/symbolHooks';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { Text, type TextProps } from '@/ui/text/Text';
import { splitByCoins } from './coinMarkets';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    text: { fontSize: 14, lineHeight: 20, color: theme.accent },
    coin: { color: theme.primary },
  });

interface Props extends TextProps {
  text: string;
  /** Keeps the colour of coins, but not their links, for pictures. */
  disabled?: boolean;
  style?: StyleProp<TextStyle>;
}

/**
 * Text that a user wrote. It is never read as code or as a link. Only coins that are traded here lead to their markets.
 */
export function CoinText({ text, disabled, style, children, ...props }: Props) {
  const styles = useStyle(createStyles);
  const markets = useExchangeSymbolData()?.allSymbols;
  return (
    <Text {...props} style={[styles.text, style]}>
      {splitByCoins(text, markets).map(({ text: part, market }, place) =>
        market ? (
          <Text
            // biome-ignore lint/suspicious/noArrayIndexKey: the parts of one text stay in their places
            key={place}
            accessibilityRole="link"
            style={styles.coin}
            onPress={disabled ? undefined : () => navigate(MainRouterName.CoinMarket, { symbol: market })}
          >
            {part}
          </Text>
        ) : (
          part
        ),
      )}
      {children}
    </Text>
  );
}
