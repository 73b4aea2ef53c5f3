/*
 * Checks the colour that `Text` takes from the theme, its own style or the text around it, and the
 * limits that `CenterTitleText` keeps for a short and a long title. Both read the flattened style
 * of the element found by its words.
 */
import { render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { createThemeData } from '@/core/theme/createThemeData';
import { ThemeContext } from '@/core/theme/useTheme';
import { ThemeName } from '@/core/theme/ZorvikTheme';
import { CenterTitleText } from './CenterTitleText';
import { PriceText } from './PriceText';
import { Text } from './Text';

/**
 * Flattening merges the nested styles, with later ones winning. The result is undefined if none of
 * them sets a colour.
 */
const colorOf = (text: string) => StyleSheet.flatten(screen.getByText(text).props.style).color;

test.each([ThemeName.light, ThemeName.dark])('texts have the colour of the %s theme unless told otherwise', (name) => {
  const theme = createThemeData(name, false);
  render(
    <ThemeContext value={theme}>
      <Text>Plain</Text>
      <PriceText price={12.5} />
      <Text style={{ color: 'red' }}>
        Red, <Text>red too</Text>
      </Text>
    </ThemeContext>,
  );
  expect(colorOf('Plain')).toBe(theme.accent);
  expect(colorOf('12.5000')).toBe(theme.accent);
  // An inner text without a colour of its own takes that of the outer text.
  expect(colorOf('red too')).toBeUndefined();
});

// Both lengths must keep a font size of at least 13 and be allowed two lines.
it.each([
  'Security',
  'What everybody should know before they trade with borrowed coins for the very first time in their life',
])('the title "%s" stays large enough to read', (title) => {
  render(<CenterTitleText fits text={title} />);
  const text = screen.getByText(title);
  expect(text).toHaveProp('numberOfLines', 2);
  expect(StyleSheet.flatten(text.props.style).fontSize).toBeGreaterThanOrEqual(13);
});
