/*
 * Lets the user edit a bot's note and sends it to the server. The text starts as the note from the
 * route's parameters and lives in local state until it is published. A success signals the change
 * and leaves the page; a failure keeps the page open with the text still in the field. The line
 * under the field tells who can see the note, and how much of the allowed length is used.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useIsOwnBotShown } from '@/core/follow/shownBots';
import { useStr } from '@/core/i18n/useTranslators';
import { useTradeAPI } from '@/core/market/providerHooks';
import { useRouteParams } from '@/core/navigation/hooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { changeMade } from '@/lib/common/lostOutcome';
import { parseTradeError } from '@/lib/trade/serverErrors/tradeErrors';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { useGoBack } from '@/ui/headers/NavigationHeader';
import { TextInput } from '@/ui/inputs/TextInput';
import { FormPage } from '@/ui/layout/FormPage';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';
import { Text } from '@/ui/text/Text';
import { botIds } from '../testIds';

/**
 * Limits the field and is the second number of the counter, so both change together.
 */
const MOST = 100;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    header: { height: 55, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
    button: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 24 },
    text: { fontSize: 15, color: theme.accentSub },
    publish: { fontWeight: '700', color: theme.primary },
    field: {
      minHeight: 140,
      padding: 16,
      borderRadius: 12,
      fontSize: 15,
      lineHeight: 21,
      textAlignVertical: 'top',
      backgroundColor: theme.c_F8F9FB_26282C,
    },
    foot: { marginTop: 8, flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
    small: { flexShrink: 1, fontSize: 12, lineHeight: 17, color: theme.accentSub },
  });

/** Page on which the owner of a bot writes a note about it. */
export default function BotOrderNotePage() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const api = useTradeAPI();
  const goBack = useGoBack();
  const { orderId, orderType, note = '' } = useRouteParams<'BotOrderNote'>();
  // Undefined while it isn't known whether the bot is shown to others; the foot then states
  // neither public nor private.
  const isShown = useIsOwnBotShown(orderType);
  // The parameter only sets the first value. Later renders don't overwrite what the user has
  // typed.
  const [text, setText] = useState(note);
  const publish = () => {
    // The id can be absent from the parameters, and without it there is no bot to change, so
    // nothing is sent.
    if (!orderId) return;
    // The request goes out on subscribing. An emptied field is sent too, as an empty string.
    ProgressHud.during(api.modifyBotOrderNote(orderId, text, orderType)).subscribe({
      next: () => {
        // Signalled before the page is left, as `makeChange` does after its own successes.
        changeMade.next();
        toast($st('order_note_publish_success'));
        goBack();
      },
      // `||` rather than `??`, so that an empty parsed text also gives way to the general message.
      error: (failure) => toast(parseTradeError(failure, $st) || $st('grid_err_error_manual')),
    });
  };
  const button = (testID: string | undefined, title: string, onPress: () => void, isPublish = false) => (
    <TouchableOpacity testID={testID} accessibilityRole="button" style={styles.button} onPress={onPress}>
      <Text style={[styles.text, isPublish && styles.publish]}>{title}</Text>
    </TouchableOpacity>
  );
  return (
    <FormPage
      header={
        <View style={styles.header}>
          {button(undefined, $st('button_cancel'), goBack)}
          {button(botIds.notePublish, $st('content_publish'), publish, true)}
        </View>
      }
    >
      <TextInput
        testID={botIds.noteField}
        accessibilityLabel={$st('grid_pro_modify_bot_note')}
        autoFocus
        multiline
        maxLength={MOST}
        placeholder={$st('content_input_placeholder')}
        style={styles.field}
        value={text}
        onChangeText={setText}
      />
      <View style={styles.foot}>
        <Text style={styles.small}>
          {isShown !== undefined && $st(isShown ? 'bot_note_public' : 'bot_note_private')}
        </Text>
        <Text style={styles.small}>{`${text.length}/${MOST}`}</Text>
      </View>
    </FormPage>
  );
}
