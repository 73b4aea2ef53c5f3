/*
 * Shows whom to contact about ending a plan and gives the texts for it, ready to copy. The hook at
 * the end takes the title of the plan and presents the sheet. The contact follows from the
 * accounts of the user in the store, and whether it is a phone number or a mail address decides
 * the wording and the number of boxes. No request leaves from here: the user sends the message.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useAppSelector } from '@/core/store/AppState';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { copyText } from '@/platform/clipboard';
import { LabelButton } from '@/ui/buttons/LabelButton';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { toast } from '@/ui/overlays/toast';
import { SheetScrollView } from '@/ui/sheets/DragArea';
import { SheetTitle } from '@/ui/sheets/SheetTitle';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import { dualPlanIds } from '../testIds';
import { supportOf } from './support';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    sheet: { paddingHorizontal: 24, paddingBottom: 24, gap: 14 },
    text: { fontSize: 14, lineHeight: 21, color: theme.accentSub },
    box: {
      padding: 14,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 12,
      borderRadius: 12,
      backgroundColor: theme.c_F8F9FB_1B1C1F,
    },
    texts: { flex: 1, gap: 2 },
    name: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    value: { fontSize: 14, lineHeight: 20, color: theme.accent },
    contact: { fontSize: 17, lineHeight: 23, fontWeight: '700' },
  });

/**
 * A box that copies its value on a tap as well as on a long press, the usual gesture for copying
 * text. The contact is set larger and carries the test id, so only one box on the sheet may be
 * marked as such.
 */
function Copied({ name, value, isContact }: { name: string; value: string; isContact?: boolean }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const copy = async () => {
    // The toast waits for the result, so the user isn't told that something was copied when it
    // wasn't.
    if (await copyText(value)) toast($st('copy_Tips'));
  };
  return (
    <TouchableOpacity style={styles.box} onPress={copy} onLongPress={copy}>
      <View style={styles.texts}>
        <Text style={styles.name}>{name}</Text>
        <Text testID={isContact ? dualPlanIds.contact : undefined} style={[styles.value, isContact && styles.contact]}>
          {value}
        </Text>
      </View>
      <Icon name="copy" size={18} />
    </TouchableOpacity>
  );
}

/** Tells whom to ask to end a plan, with a message that is ready to send: nobody can end a plan in the app. */
function DualRedeemSheet({ productTitle }: { productTitle: string }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const sheet = useAppSheet();
  // Both values come from one call and belong together: isPhone describes this very contact, and
  // all the texts below are chosen by it.
  const { contact, isPhone } = supportOf(useAppSelector(({ accountInfo }) => accountInfo.accounts));
  // The message names the plan, as the person who reads it can't see which page the user came
  // from.
  const words = $st('dual_reserve_redeem_content', { product: productTitle });
  // By phone there are two boxes, the number and what to say. By mail there are three: address,
  // subject and text.
  return (
    <SheetScrollView fits contentContainerStyle={styles.sheet}>
      <SheetTitle title={$st('dual_redeem_trade_Title')} />
      <Text style={styles.text}>
        {$st(isPhone ? 'dual_reserve_redeem_phone_desc' : 'dual_reserve_redeem_email_desc')}
      </Text>
      <Copied isContact name={$st(isPhone ? 'dual_support_phone' : 'dual_support_email')} value={contact} />
      {!isPhone && <Copied name={$st('dual_mail_subject')} value={$st('dual_reserve_redeem_email_title')} />}
      <Copied name={$st(isPhone ? 'dual_say' : 'dual_mail_text')} value={words} />
      <Text style={styles.text}>{$st('dual_reserve_redeem_trade_tip')}</Text>
      <LabelButton block text={$st('trade_got_it')} onPress={sheet.dismissAll} />
    </SheetScrollView>
  );
}

export function useRedeemSheet(): (productTitle: string) => void {
  const sheet = useAppSheet();
  // The title is fixed when the sheet opens; the contact is read inside the sheet, from the store.
  return (productTitle) =>
    sheet.present(StackBottomSheetType.custom, <DualRedeemSheet productTitle={productTitle} />, ['85%']);
}
