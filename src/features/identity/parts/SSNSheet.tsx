/*
 * Collects the number, sends it without its dashes and closes after a success. The typed number
 * and the error live in this component's state, so both are gone once the sheet unmounts. Errors
 * from the empty check and from the request end up in the same place, under the field.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { refreshKycData } from '@/core/account/kycData';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { IdentityService } from '@/lib/account/IdentityService';
import { ErrorGenerate } from '@/lib/common/failure';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';
import { SheetContentWrap } from '@/ui/sheets/SheetContentWrap';
import { Text } from '@/ui/text/Text';
import { NumberField } from './NumberField';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    text: { marginBottom: 20, fontSize: 14, lineHeight: 20, color: theme.colorTextAccent },
  });

/**
 * Sheet that asks for the user's Social Security number if the exchange doesn't have it. After a failure it stays open,
 * with the typed number.
 */
export function SSNSheet({ close }: { close: () => void }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const [number, setNumber] = useState('');
  const [error, setError] = useState('');
  const save = () => {
    // An empty field gets its message here, without a request. Returning the setter's result is
    // just a short way to stop.
    if (!number) return setError($st('ssn_missing'));
    // The field's text may hold dashes, but the service gets the number without them:
    // '123-45-6789' is sent as '123456789'.
    ProgressHud.during(IdentityService.saveSsn(number.replaceAll('-', ''))).subscribe({
      next: () => {
        toast($st('withdraw.confirmation.confirm.success'));
        // Runs only after the save has succeeded, so the refreshed data is requested once the
        // service has accepted the number.
        refreshKycData();
        close();
      },
      error: (failure) => setError(ErrorGenerate.formatterError(failure).message),
    });
  };
  return (
    <SheetContentWrap
      title={$st('ssn_sheet_title')}
      keyboardShouldPersistTaps="handled"
      content={
        <>
          <Text style={styles.text}>{$st('ssn_sheet_content')}</Text>
          <NumberField
            isInSheet
            label={$st('ssn_sheet_input_placeholder')}
            value={number}
            error={error}
            onChange={(next) => {
              // Typing clears the error as well, so a message about the previous number doesn't
              // stay beside the new one.
              setNumber(next);
              setError('');
            }}
          />
        </>
      }
      cancelButton={$st('button_cancel')}
      onCancel={close}
      confirmButton={$st('button_ok')}
      onConfirm={save}
    />
  );
}
