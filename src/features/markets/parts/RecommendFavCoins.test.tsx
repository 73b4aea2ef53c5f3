/*
 * Checks that the suggestions remember what was switched off by market name and not by position.
 * The hook that supplies them is mocked, so each rerender can bring another list.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { testSymbol } from '@/core/market/testMarkets';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { marketIds } from '../testIds';
import { RecommendFavCoins } from './RecommendFavCoins';

jest.mock('@/core/i18n/useTranslators', () => ({ useStr: () => (key: string) => key }));
/**
 * Jest lifts the mock calls above the other code and lets their factories use outer variables only
 * if the name starts with mock. The value is read at each render.
 */
let mockSuggested: readonly SymbolRecord[] = [];
jest.mock('../hooks/useSortedSymbols', () => ({ usePickRecommendSymbols: () => mockSuggested }));

test('what somebody has switched off stays off when prices bring another order', () => {
  const suggest = (...names: string[]) => {
    mockSuggested = names.map((name) => testSymbol(name));
    return <RecommendFavCoins isActive />;
  };
  // Reads the checkboxes on screen, in the order of the current suggestions.
  const chosen = () =>
    mockSuggested
      .map(({ symbol }) => symbol)
      .filter((name) => screen.getByTestId(marketIds.suggestion(name)).props.accessibilityState.checked);

  const { rerender } = render(suggest('BTC/USD', 'ETH/USD', 'SOL/USD'));
  expect(chosen()).toHaveLength(3);
  fireEvent.press(screen.getByTestId(marketIds.suggestion('ETH/USD')));
  rerender(suggest('SOL/USD', 'ETH/USD', 'XRP/USD'));
  // ETH/USD stays off, and XRP/USD is chosen although it was not there before.
  expect(chosen()).toEqual(['SOL/USD', 'XRP/USD']);
  fireEvent.press(screen.getByTestId(marketIds.suggestion('ETH/USD')));
  expect(chosen()).toHaveLength(3);
});
