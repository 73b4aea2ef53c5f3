/*
 * Collects the email address of someone who chats without a known one. The typed text lives in
 * local state, and only an address that passes `isEmail` reaches the caller. Closing the sheet is
 * left to the callbacks.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { isEmail } from '@/core/account/accountChecks';
import { AppConstants } from '@/core/constants/AppConstants';
import { useStr } from '@/core/i18n/useTranslators';
import { ButtonRow } from '@/ui/buttons/ButtonRow';
import { CustomInput } from '@/ui/inputs/CustomInput';
import { toast } from '@/ui/overlays/toast';
import { SheetTitle } from '@/ui/sheets/SheetTitle';
import { supportIds } from '../testIds';

/** Most characters of an email address. */
const LONGEST = 254;

const styles = StyleSheet.create({
  body: { paddingHorizontal: 24, paddingBottom: AppConstants.bottomOffset },
  field: { marginTop: 8 },
  buttons: { marginTop: 24 },
});

interface Props {
  /** Email address that the user entered last time. */
  known: string;
  /**
   * Called by the cancel button, whatever has been typed; the text is not handed over.
   */
  onCancel: () => void;
  /**
   * Called only with an address that has passed the check, so the caller needn't repeat it.
   */
  onEmail: (email: string) => void;
}

/** Asks for an email address, to which support answers if the user has left the chat. */
export function GuestEmailSheet({ known, onCancel, onEmail }: Props) {
  const $st = useStr();
  // `known` only fills the field at first. A later change of the prop doesn't replace what the
  // user has typed.
  const [email, setEmail] = useState(known);
  // Shared by the start button and the done key of the keyboard, so neither gets around the check.
  // A bad address brings a toast and stays in the field to be corrected.
  const confirm = () => {
    if (isEmail(email)) onEmail(email);
    else toast($st('invalid_username_toast_email'));
  };
  // Each change is trimmed before it is stored, because keyboards often add a space after a
  // completed address, which could otherwise fail the check.
  return (
    <View style={styles.body}>
      <SheetTitle title={$st('zendesk_sheet_custom_title')} />
      <CustomInput
        label={$st('zendesk_sheet_email_placeholder')}
        value={email}
        style={styles.field}
        onTextChanged={(text) => setEmail(text.trim())}
        inputProps={{
          testID: supportIds.email,
          maxLength: LONGEST,
          autoFocus: true,
          autoCapitalize: 'none',
          autoCorrect: false,
          autoComplete: 'email',
          keyboardType: 'email-address',
          returnKeyType: 'done',
          onSubmitEditing: confirm,
        }}
      />
      <ButtonRow
        style={styles.buttons}
        buttons={[
          { text: $st('button_cancel'), onPress: onCancel },
          { text: $st('support_start_chat'), onPress: confirm },
        ]}
      />
    </View>
  );
}
