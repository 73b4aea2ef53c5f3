/*
 * Asks for the user's agreement in a bottom sheet before the form for a new card opens. The hook
 * returns a callback that presents the sheet with two handlers: cancelling dismisses the sheets,
 * while confirming reports, dismisses them and navigates. The tick that enables the confirm button
 * is kept within the sheet, so callers learn nothing of it.
 */
import { useCallback, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { AppConstants } from '@/core/constants/AppConstants';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { AppReportEventName } from '@/core/reports/eventNames';
import { DATA_REPORT_CHANNEL, ReportManager } from '@/core/reports/ReportManager';
import { ButtonRow } from '@/ui/buttons/ButtonRow';
import { Checkbox } from '@/ui/sheets/Checkbox';
import { SheetScrollView } from '@/ui/sheets/DragArea';
import { SheetTitle } from '@/ui/sheets/SheetTitle';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { Notes } from '@/ui/text/Notes';
import { cardIds } from './testIds';

const styles = StyleSheet.create({
  body: { flexGrow: 1, flexShrink: 1, paddingHorizontal: 24, paddingBottom: AppConstants.bottomOffset },
  notes: { gap: 10 },
  tick: { marginVertical: 20 },
});

/**
 * The tick starts out unset when the content is mounted, so an earlier agreement doesn't carry
 * over to a new mount. The action stays disabled until it is set, which is what keeps onConfirm
 * behind the agreement.
 */
function DebitCardAuthorizationSheet({ onClose, onConfirm }: { onClose: () => void; onConfirm: () => void }) {
  const $st = useStr();
  const [isAgreed, setAgreed] = useState(false);
  return (
    <View style={styles.body}>
      <SheetTitle title={$st('card_authorization_title')} />
      <SheetScrollView fits contentContainerStyle={styles.notes}>
        <Notes lines={[$st('card_authorization_own'), $st('card_authorization_alone')]} />
        <Notes isWarning lines={[$st('card_authorization_fraud')]} />
      </SheetScrollView>
      <Checkbox
        checked={isAgreed}
        text={$st('card_authorization_agree')}
        testID={cardIds.agree}
        style={styles.tick}
        onChange={setAgreed}
      />
      <ButtonRow
        buttons={[
          { text: $st('button_cancel'), onPress: onClose },
          {
            text: $st('card_authorization_action'),
            disabled: !isAgreed,
            testID: cardIds.authorize,
            onPress: onConfirm,
          },
        ]}
      />
    </View>
  );
}

/** Opens the form for a new card, once the user has confirmed that the card is theirs. */
export function useAddCard(): () => void {
  const sheet = useAppSheet();
  // The callback keeps its identity as long as the sheet object does, so callers can list it as a
  // dependency.
  return useCallback(() => {
    const confirm = () => {
      void ReportManager.report(AppReportEventName.click_uscard_addcard, {}, [DATA_REPORT_CHANNEL.enumMixpanel]);
      void ReportManager.report(AppReportEventName.deposit_fiat_bind_card_click, { channel: 'debit' });
      // The sheets are dismissed before the navigation, so that none is left open over the form.
      sheet.dismissAll();
      navigate(MainRouterName.CreateDebitAccountForm);
    };
    const body = <DebitCardAuthorizationSheet onClose={sheet.dismissAll} onConfirm={confirm} />;
    sheet.present(StackBottomSheetType.custom, body, ['80%']);
  }, [sheet]);
}
