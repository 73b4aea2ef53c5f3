/*
 * Offers four actions for one saved address: withdraw, rename, join or leave the whitelist, and
 * delete. Leaving the whitelist and deleting share one path: a question, then a request, then the
 * sheets close and a toast reports success. Joining asks first as well, but then passes the
 * authenticator gate and hands over to moveToWhitelist, so no request is sent from here. Renaming
 * opens a form above the sheet, which stays open unless the form reports that it is done.
 */
import { StyleSheet, View } from 'react-native';
import { firstValueFrom, type Observable } from 'rxjs';
import { AppConstants } from '@/core/constants/AppConstants';
import { useStr } from '@/core/i18n/useTranslators';
import { changingAddresses } from '@/core/wallet/savedAddresses';
import { AssetAPILib, type SavedAddress } from '@/lib/balances/AssetAPILib';
import { isOutcomeUnknown } from '@/lib/common/failure';
import type { MessageKey } from '@/locales/en';
import { NormalAlert } from '@/ui/alerts/NormalAlert';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';
import { SettingItemRow } from '@/ui/rows/SettingItemRow';
import { commonAlertShow, destroy } from '@/ui/sheets/commonAlertShow';
import { SheetTitle } from '@/ui/sheets/SheetTitle';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { handleMaxAddressLengthDisplay, moveToWhitelist, parseError } from '../AddressBookUtils';
import { addressIds } from '../testIds';
import { useAuthenticatorGate } from '../useAuthenticatorGate';
import { useWithdrawTo } from '../useWithdrawTo';
import { RenameForm } from './RenameForm';

const styles = StyleSheet.create({ body: { paddingBottom: AppConstants.bottomOffset } });

/**
 * Holds message keys, not translated texts, so the questions can be constants outside the
 * component. The ask function translates them, because $st comes from a hook.
 */
interface Question {
  title: MessageKey;
  text: MessageKey;
  keep: MessageKey;
  confirm: MessageKey;
}

const JOIN: Question = {
  title: 'confirm_add_whitelist_title',
  text: 'confirm_add_whitelist',
  keep: 'button_cancel',
  confirm: 'whitelist_add_button',
};
const LEAVE: Question = {
  title: 'confirm_remove_whitelist_title',
  text: 'confirm_remove_whitelist',
  keep: 'keep_address',
  confirm: 'whitelist_remove_button',
};
const DELETE: Question = {
  title: 'confirm_delete_title',
  text: 'confirm_delete_whitelist',
  keep: 'keep_address',
  confirm: 'delete_address',
};

/** Sheet with what the user can do with a saved address. Questions open above it, so that the user comes back to it. */
export function AddressSettingsSheet({ address: saved }: { address: SavedAddress }) {
  // An address without a whitelist field counts as not whitelisted, so its row offers to join.
  const { address_id, tag = '', address, whitelist = false } = saved;
  const $st = useStr();
  const sheet = useAppSheet();
  const withdrawTo = useWithdrawTo();
  const whenProtected = useAuthenticatorGate();

  // Resolves to true only for the right button, which carries the confirm text. Any other answer
  // keeps things as they are.
  const ask = async ({ title, text, keep, confirm }: Question): Promise<boolean> => {
    const answer = await firstValueFrom(
      NormalAlert({
        title: $st(title),
        content: $st(text, { tag, address: handleMaxAddressLengthDisplay(address) }),
        leftText: $st(keep),
        rightText: $st(confirm),
      }),
    );
    return answer === 'right';
  };
  // Sends a request that the user has already confirmed. The sheets close only after the answer
  // has come, so after a plain failure the actions are still there for another try. The error is
  // reported in both kinds of failure.
  const change = async (request: Observable<unknown>, done: MessageKey) => {
    try {
      await firstValueFrom(ProgressHud.during(changingAddresses(request)));
      sheet.dismissAll();
      toast($st(done));
    } catch (error) {
      // After a lost answer, the list under the sheet shows whether the address has changed.
      if (isOutcomeUnknown(error)) sheet.dismissAll();
      parseError(error);
    }
  };

  const join = async () => {
    if (!(await ask(JOIN))) return;
    // Closing the sheet belongs in the callback: if the gate doesn't run it, the user still has
    // the sheet with the address.
    whenProtected('open_whitelist_address_factor_desc', () => {
      sheet.dismissAll();
      moveToWhitelist(address_id);
    });
  };
  const leave = async () => {
    if (!(await ask(LEAVE))) return;
    const request = AssetAPILib.modifyAddressBookItemWhiteListStatus({ address_id, action: 'remove' });
    await change(request, 'remove_whitelist_success');
  };
  const remove = async () => {
    if (!(await ask(DELETE))) return;
    await change(AssetAPILib.deleteAddressBookItem({ address_id, action: 'delete' }), 'delete_address_success');
  };
  const rename = () => {
    // The form's alert goes away in either case. With false, after Cancel, the user is back on
    // this sheet; with true it closes too, since it was opened with the old name.
    const close = (isDone: boolean) => {
      destroy();
      if (isDone) sheet.dismissAll();
    };
    commonAlertShow({ contentView: <RenameForm address={saved} onClose={close} /> });
  };

  return (
    <View style={styles.body}>
      <SheetTitle title={tag} />
      <SettingItemRow
        icon="upload"
        text={$st('withdraw_with_address')}
        testID={addressIds.action('withdraw')}
        onPress={() => withdrawTo(saved, whitelist)}
      />
      <SettingItemRow icon="edit" text={$st('rename')} testID={addressIds.action('rename')} onPress={rename} />
      <SettingItemRow
        icon="shieldCheck"
        text={$st(whitelist ? 'remove_from_whitelist' : 'join_to_whitelist')}
        testID={addressIds.action('whitelist')}
        onPress={whitelist ? leave : join}
      />
      <SettingItemRow icon="trash" text={$st('delete_address')} testID={addressIds.action('delete')} onPress={remove} />
    </View>
  );
}
