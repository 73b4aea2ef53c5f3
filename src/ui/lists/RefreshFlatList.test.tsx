/*
 * Redraws one list with changed items or a changed unit, and learns from the names that each row
 * pushes to a shared array which rows were drawn again.
 */
import { render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { RefreshFlatList, RefreshState } from './RefreshFlatList';

interface Coin {
  name: string;
}

const drawn: string[] = [];

function Row({ coin, unit }: { coin: Coin; unit: string }) {
  drawn.push(coin.name);
  return <Text>{`${coin.name} in ${unit}`}</Text>;
}

test('a row is drawn again only with other things than before, though lists make their rows anew each time', () => {
  const list = (coins: readonly Coin[], unit = 'USD') => (
    <RefreshFlatList
      data={coins}
      refreshState={RefreshState.Idle}
      keyExtractor={({ name }) => name}
      renderItem={({ item }) => <Row coin={item} unit={unit} />}
    />
  );
  const drawsOf = (draw: () => void): string[] => {
    // Emptied in place, because rows push to this same array.
    drawn.length = 0;
    draw();
    return [...drawn];
  };
  const [btc, eth] = [{ name: 'BTC' }, { name: 'ETH' }];
  const { rerender } = render(list([btc]));
  expect(drawsOf(() => rerender(list([btc, eth])))).toEqual(['ETH']);
  // An equal name isn't enough: the new object makes ETH draw again, while BTC, still the same
  // object, is left alone.
  expect(drawsOf(() => rerender(list([btc, { name: 'ETH' }])))).toEqual(['ETH']);
  // BTC is the same object as before, so its draw comes from the unit alone.
  expect(drawsOf(() => rerender(list([btc, eth], 'EUR')))).toEqual(['BTC', 'ETH']);
  expect(screen.getByText('ETH in EUR')).toBeTruthy();
});
