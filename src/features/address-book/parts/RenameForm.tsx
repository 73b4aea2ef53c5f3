/*
 * Edits the name of one saved address and sends it to the exchange. The typed text passes a length
 * check on each render, while a duplicate name is known only from the failed request, so the two
 * errors come from different places. The form never closes itself: it reports through onClose, and
 * the caller removes it.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { firstValueFrom } from 'rxjs';
import { AppConstants } from '@/core/constants/AppConstants';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { changingAddresses } from '@/core/wallet/savedAddresses';
import { AssetAPILib, type SavedAddress } from '@/lib/balances/AssetAPILib';
import { ErrorGenerate, isOutcomeUnknown } from '@/lib/common/failure';
import { ButtonRow } from '@/ui/buttons/ButtonRow';
import { FormField } from '@/ui/inputs/FormField';
import { toast } from '@/ui/overlays/toast';
import { SheetTitle } from '@/ui/sheets/SheetTitle';
import { Text } from '@/ui/text/Text';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { checkMaxLength, DUPLICATE_TAG, parseError } from '../AddressBookUtils';
import { addressIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    body: { paddingHorizontal: 20, paddingBottom: AppConstants.bottomOffset },
    label: { backgroundColor: theme.dialog },
    address: { marginTop: 12, marginHorizontal: 15, fontSize: 13, lineHeight: 18, color: theme.accentSub },
    buttons: { marginTop: 20 },
  });

interface Props {
  address: SavedAddress;
  /**
   * Called with true once the address has its new name, and also after a lost answer: the list then shows which name it
   * has.
   */
  onClose: (isDone: boolean) => void;
}

/** Form that gives a saved address another name. */
export function RenameForm({ address: { address_id, address, tag = '' }, onClose }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // Begins with the present name, so that the user can correct it instead of typing it again.
  const [name, setName] = useState(tag);
  // True after the exchange has refused the present text as a duplicate. It blocks saving until
  // the text changes.
  const [isTaken, setTaken] = useState(false);
  const [isBusy, run] = useOneAttempt();
  const isFit = checkMaxLength(name);
  const save = async () => {
    try {
      // Spaces around the name are cut off here, not while typing: " Ann " is sent as "Ann".
      await firstValueFrom(changingAddresses(AssetAPILib.modifyAddressBookItemTag(address_id, name.trim())));
      toast($st('address_renamed'));
      onClose(true);
    } catch (error) {
      const failure = ErrorGenerate.formatterError(error);
      // The code is turned into a number before the strict comparison, so "5" and 5 would count as
      // equal. A failure with another code clears the mark.
      setTaken(Number(failure.code) === DUPLICATE_TAG);
      if (isOutcomeUnknown(failure)) onClose(true);
      parseError(failure);
    }
  };
  // The refusal applied to the earlier text. Without the reset, the save button would stay
  // disabled whatever the user typed next.
  const change = (typed: string) => {
    setName(typed);
    setTaken(false);
  };
  // The length error takes precedence over the duplicate error, and either one disables saving.
  // Cancel is disabled while a request is under way, so it can't report false for a change that
  // may still succeed.
  return (
    <View style={styles.body}>
      <SheetTitle title={$st('rename')} />
      <FormField
        label={$st('new_address_tag_name')}
        value={name}
        error={isFit ? (isTaken ? $st('duplicate_tag') : undefined) : $st('address_tag_too_long')}
        labelStyle={styles.label}
        onTextChanged={change}
        inputProps={{ testID: addressIds.name }}
      />
      <Text style={styles.address}>{address}</Text>
      <ButtonRow
        style={styles.buttons}
        buttons={[
          { text: $st('button_cancel'), disabled: isBusy, onPress: () => onClose(false) },
          { text: $st('rename_save'), loading: isBusy, disabled: !isFit || isTaken, onPress: () => run(save) },
        ]}
      />
    </View>
  );
}
