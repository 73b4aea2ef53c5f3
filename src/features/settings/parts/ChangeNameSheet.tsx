/*
 * Holds the typed nickname in a sheet with one field and sends it through `useChangeNickName`.
 */
import { useState } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import { OneFieldSheet } from '@/ui/sheets/OneFieldSheet';
import { useChangeNickName } from '../hooks/useChangeNickName';
import { settingsIds } from '../testIds';

const LONGEST = 50;

interface Props {
  /** Nickname with which the field is filled in; empty if the user has none. */
  nickname: string;
  onClose: () => void;
}

export function ChangeNameSheet({ nickname, onClose }: Props) {
  const $st = useStr();
  // The prop sets only the first value; a later change of it doesn't replace what was typed.
  const [text, setText] = useState(nickname);
  const [change, isChanging] = useChangeNickName();
  return (
    <OneFieldSheet
      label={$st('change_name_input_hint')}
      value={text}
      inputProps={{ testID: settingsIds.nicknameField, maxLength: LONGEST }}
      action={{
        text: $st('button_save'),
        testID: settingsIds.saveNickname,
        loading: isChanging,
        // `onClose` is handed on to run after success, so a failed change leaves the text in place
        // for another try.
        run: () => change(text, onClose),
      }}
      onChange={setText}
      onClose={onClose}
    />
  );
}
