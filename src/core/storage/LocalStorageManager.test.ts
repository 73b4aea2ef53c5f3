/*
 * Checks which values LocalStorageManager gives back for stored, removed and damaged entries, and
 * which tab it derives from a stored name.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import { firstValueFrom } from 'rxjs';
import { LocalStorageManager } from './LocalStorageManager';

// Both tests use one storage, and the null row below needs its key to be absent.
beforeEach(() => AsyncStorage.clear());

const read = (fallback: unknown) => firstValueFrom(LocalStorageManager.getObject('key', fallback));

test('objects and booleans come back as they were, anything else removes the value', async () => {
  await LocalStorageManager.setObject('key', false);
  expect(await read(true)).toBe(false);
  // A number is neither a boolean nor an object, so this removes the false stored above.
  await LocalStorageManager.setObject('key', 5);
  expect(await read('default')).toBe('default');
  for (const broken of ['{"a":', 'null', '']) {
    // Written directly, because setObject would turn the text into valid JSON or remove the key.
    await AsyncStorage.setItem('key', broken);
    expect(await read('default')).toBe('default');
  }
});

test.each([
  [null, 'ZORVIK'],
  ['', 'ZORVIK'],
  ['market', 'MARKET'],
  ['BUY_SELL', 'BUY_SELL'],
  ['SWAP', 'BUY_SELL'],
  ['fund', 'ZORVIK'],
])('the app opens for the stored tab %p on %s', async (stored, tab) => {
  if (stored !== null) await AsyncStorage.setItem('key_app_default_tab', stored);
  expect(await firstValueFrom(LocalStorageManager.getAppDefaultTab())).toBe(tab);
});
