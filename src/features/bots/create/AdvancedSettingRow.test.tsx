/*
 * Runs the row inside a small form with real state, and remounts that form to see what storage
 * brings back.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import { openPage } from '@/ui/testing';
import { Text } from '@/ui/text/Text';
import { AdvancedSettingRow } from './AdvancedSettingRow';

const KEY = 'ig_manual_advanced_setting';

/**
 * The row doesn't hold the open state itself, so a parent has to.
 */
function Form() {
  const [isAdvanced, setAdvanced] = useState(false);
  return (
    <>
      <AdvancedSettingRow
        testID="fold"
        localStorageKey={KEY}
        isAdvanced={isAdvanced}
        onIsAdvancedChanged={setAdvanced}
      />
      {isAdvanced && <Text>Settings</Text>}
    </>
  );
}

const isOpen = () => screen.queryByText('Settings') !== null;
/**
 * An empty async `act` lets pending promises and the updates they cause finish.
 */
const storageAnswers = () => act(async () => {});

test('it stands as people left it, and a late storage changes nothing under their fingers', async () => {
  openPage(Form);
  expect(isOpen()).toBe(false);
  // Pressed before storage has answered: the late answer must not fold the settings again.
  fireEvent.press(screen.getByTestId('fold'));
  await storageAnswers();
  expect(isOpen()).toBe(true);

  screen.unmount();
  openPage(Form);
  await storageAnswers();
  expect(isOpen()).toBe(true);
  // Anything but the text "true" counts as folded.
  await LocalStorageManager.set(KEY, 'yes');
  screen.unmount();
  openPage(Form);
  await storageAnswers();
  expect(isOpen()).toBe(false);
});
