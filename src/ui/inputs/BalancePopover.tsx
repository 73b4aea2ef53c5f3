/*
 * Shows a bubble above a field when the caller asks for it, and lets the user dismiss it for good.
 * The caller's flag opens the bubble, but the open state lives here, so the bubble outlasts the
 * moment that asked for it. The button and the popover's own closing end in the same step; the
 * choice not to see the hint again is stored on the way through the button alone.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View, type ViewInstance } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { CheckBoxItem } from '../choices/CheckBoxItem';
import { Popover } from '../popovers/Popover';
import { Text } from '../text/Text';
import { inputIds } from './testIds';

/**
 * Shared by the bubble and its pointer, which need the same colour to look like one shape.
 */
const groundOf = (theme: Theme): string => (theme.isLight ? '#FFFFFF' : '#5C6068');

/**
 * The anchor is a strip 1 high that begins 8 above the field and 10 from its left, where a raised
 * label lies. No view wears `ground`: it only carries the colour to `pointerColor`.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    anchor: { position: 'absolute', top: -8, left: 10, width: 40, height: 1 },
    bubble: {
      width: 256,
      padding: 12,
      borderRadius: 6,
      backgroundColor: groundOf(theme),
      boxShadow: '0 4px 16px #00000033',
    },
    title: { fontSize: 12, lineHeight: 17, fontWeight: '500', color: theme.zorvik },
    text: { marginTop: 4, marginBottom: 8, fontSize: 12, lineHeight: 17, fontWeight: '500', color: theme.accent },
    button: {
      alignSelf: 'flex-end',
      marginTop: 8,
      paddingHorizontal: 12,
      paddingVertical: 5,
      borderRadius: 4,
      backgroundColor: theme.zorvik,
    },
    buttonText: { fontSize: 12, lineHeight: 17, fontWeight: '500', color: theme.isLight ? '#FFFFFF' : '#292C33' },
    tick: { fontSize: 12 },
    ground: { backgroundColor: groundOf(theme) },
  });

/** Content of the hint that the balance is too low for the amount. */
export function InvestInputPopover({ callBack }: { callBack: () => void }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const [hidesForGood, setHidesForGood] = useState(false);
  const onDone = () => {
    // Written only when ticked, so closing without the tick leaves an earlier choice as it was.
    if (hidesForGood) LocalStorageManager.setObject(LocalStorageKey.KEY_DONT_SHOW_BALANCE_ENOUGH_TIPS, true);
    callBack();
  };
  return (
    <View>
      <Text style={styles.title}>{$st('withdraw_forbidden_title')}</Text>
      <Text style={styles.text}>{$st('not_enough_balance_popover_content')}</Text>
      <CheckBoxItem
        title={$st('do_not_show_again')}
        textStyle={styles.tick}
        imageStyle={!hidesForGood && { tintColor: theme.accent }}
        checkState={hidesForGood}
        onCheck={setHidesForGood}
      />
      <TouchableOpacity testID={inputIds.gotIt} hitSlop={10} style={styles.button} onPress={onDone}>
        <Text style={styles.buttonText}>{$st('trade_got_it')}</Text>
      </TouchableOpacity>
    </View>
  );
}

/** Hint that points at the label of the field around it. Once shown, it stays until the user closes it. */
export function BalancePopover({ isAsked }: { isAsked: boolean }) {
  const styles = useStyle(createStyles);
  const anchor = useRef<ViewInstance>(null);
  const [wasAsked, setWasAsked] = useState(isAsked);
  const [isOpen, setOpen] = useState(isAsked);
  // This runs during rendering, and React renders again at once with the new state. `wasAsked` has
  // to follow here, or the condition would hold on every pass and loop. Going from false to true
  // opens the hint, even one that was closed before; going back to false leaves it open.
  if (isAsked !== wasAsked) {
    setWasAsked(isAsked);
    if (isAsked) setOpen(true);
  }
  const close = () => setOpen(false);
  return (
    <View ref={anchor} collapsable={false} style={styles.anchor} pointerEvents="none">
      <Popover
        isOpen={isOpen}
        anchor={anchor}
        placement="above"
        pointerColor={styles.ground.backgroundColor}
        style={styles.bubble}
        onClose={close}
      >
        <InvestInputPopover callBack={close} />
      </Popover>
    </View>
  );
}
