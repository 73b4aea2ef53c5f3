/*
 * Offers a menu from which the user saves the current ladder under a name or picks a saved one to
 * apply. Saving puts a second sheet on top of the menu, checks the name and sends it with the rows
 * to the trade API. Reading closes the sheets and opens two pages, the list and then the detail,
 * linked by callbacks in their route parameters. The same Books object is handed through all
 * steps, so the rows to save and the callback that receives rows stay those of the form that
 * opened the menu.
 */
import { StackActions } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { AppConstants } from '@/core/constants/AppConstants';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate, navigationRef } from '@/core/navigation/navigate';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import type { MartingaleDIYRow } from '@/lib/bot-trading/martingale/customScale';
import type { TradeAPI } from '@/lib/trade/api/TradeAPI';
import { readServiceError, toJson } from '@/lib/trade/serverErrors/serviceError';
import type { OrderParamsFavType } from '@/lib/trade/wireBotSettings';
import { CancelEnterCell } from '@/ui/buttons/CancelEnterCell';
import { PButton } from '@/ui/buttons/PButton';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon, type IconName } from '@/ui/icons/Icon';
import { TextInput } from '@/ui/inputs/TextInput';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';
import { SheetTitle } from '@/ui/sheets/SheetTitle';
import { type AppSheet, StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import { martingaleIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    sheet: { flexShrink: 1, paddingHorizontal: 24, paddingBottom: 28 },
    row: { minHeight: 60, flexDirection: 'row', alignItems: 'center', gap: 14 },
    rowText: { flex: 1, fontSize: 15, lineHeight: 20, color: theme.accent },
    foot: { alignItems: 'center', paddingTop: 17, paddingBottom: AppConstants.bottomOffset },
    name: {
      height: 46,
      marginBottom: 24,
      paddingHorizontal: 14,
      fontSize: 14,
      borderWidth: 1,
      borderRadius: 8,
      borderColor: theme.secondarySub,
      color: theme.accent,
    },
  });

/**
 * Limits the text field, fills in the hint and is checked again on saving.
 */
const LONGEST_NAME = 20;
/**
 * Code by which the service's answer is recognised as a name already in use.
 */
const NAME_TAKEN = -60003;

interface Books {
  tradeAPI: TradeAPI;
  /**
   * Used both to save and to list, so the menu offers only ladders kept under the same type.
   */
  type: OrderParamsFavType;
  /** Ladder to save. */
  rows: readonly MartingaleDIYRow[];
  /** Takes the rows of a saved ladder. */
  onApply: (rows: readonly MartingaleDIYRow[]) => void;
}

/**
 * Holds just the typed name; the rows are those that were passed in when the menu opened. The
 * keyboard's submit key and the save button run the same function.
 */
function SaveSheet({ tradeAPI, type, rows }: Books) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const sheet = useAppSheet();
  const [name, setName] = useState('');
  const hint = $st('martingale_DIY_book_name_placeholder', { max: LONGEST_NAME });
  const save = () => {
    // Spaces at the ends don't count: a name of blanks alone becomes empty and is refused, and the
    // trimmed name is what gets stored.
    const title = name.trim();
    if (!title || title.length > LONGEST_NAME) {
      // An empty name gets the message that it is missing, one that is too long gets the hint with
      // the limit of 20.
      toast(title ? hint : $st('martingale_DIY_book_name_missing'));
      return;
    }
    ProgressHud.during(tradeAPI.saveOrderFavParams(type, title, { price_scale_param: rows })).subscribe({
      next: () => {
        toast($st('order_fav_params_save_success'));
        // Closes the menu below as well, so the user is back at the form.
        sheet.dismissAll();
      },
      // The sheet stays open after a failure and keeps the typed name, so the user can change it
      // and save again.
      error: (failure) => {
        const { code, message } = readServiceError(failure);
        // Number accepts the code as a number or as text, so "-60003" matches too. A missing code
        // becomes NaN, which equals nothing.
        const isTaken = Number(code) === NAME_TAKEN;
        toast(
          isTaken
            ? $st('martingale_DIY_book_menu_save_error_same')
            : $st('order_fav_params_save_error', { error: message || toJson(failure) }),
        );
      },
    });
  };
  return (
    <View style={styles.sheet}>
      <SheetTitle title={$st('martingale_DIY_book_menu_save')} />
      <TextInput
        autoFocus
        testID={martingaleIds.bookName}
        placeholder={hint}
        placeholderTextColor={theme.secondary}
        accessibilityLabel={hint}
        maxLength={LONGEST_NAME}
        value={name}
        onChangeText={setName}
        onSubmitEditing={save}
        style={styles.name}
      />
      <CancelEnterCell enterText={$st('button_save')} onCancel={sheet.dismissAll} onOK={save} />
    </View>
  );
}

/** Asks for a name, and keeps the rows under it. */
const showMartingaleDIYBookSave = (sheet: AppSheet, books: Books): void =>
  sheet.present(StackBottomSheetType.custom, <SaveSheet {...books} />, ['80%']);

/**
 * Leads from the list to the detail page and back to the form. The chosen item is kept in the
 * closure of onSelected, so the detail page gets it for display and onApply can read its rows
 * without being given them again.
 */
function readBooks({ type, onApply }: Books): void {
  navigate('MartingaleDIYBookList', {
    type,
    onSelected: (item) =>
      navigate('MartingaleDIYBookDetail', {
        item,
        haveOperationAuth: true,
        // The form receives the rows first, then both pages leave together. The count of 2 stands
        // for the detail page and the list, and has to change if a page is put between them.
        onApply: () => {
          onApply(item.data.price_scale_param);
          // Goes back past the list, to the form.
          navigationRef.dispatch(StackActions.pop(2));
        },
      }),
  });
}

/**
 * The save entry leaves this sheet open under the next one, whereas the read entry closes it,
 * because it goes on to full pages.
 */
function MenuSheet(books: Books) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const sheet = useAppSheet();
  // A plain function that returns an element, not a component, so it must not call hooks; it uses
  // the styles and theme read above.
  const row = (testID: string, icon: IconName, text: string, onPress: () => void) => (
    <TouchableOpacity testID={testID} accessibilityRole="button" style={styles.row} onPress={onPress}>
      <Icon name={icon} size={20} />
      <Text style={styles.rowText}>{text}</Text>
      <Icon name="chevronRight" size={18} color={theme.secondary} />
    </TouchableOpacity>
  );
  return (
    <View style={styles.sheet}>
      <SheetTitle title={$st('martingale_DIY_book_menu_title')} />
      {row(martingaleIds.saveBook, 'download', $st('martingale_DIY_book_menu_save'), () =>
        showMartingaleDIYBookSave(sheet, books),
      )}
      {row(martingaleIds.readBook, 'book', $st('martingale_DIY_book_menu_read'), () => {
        // Sheets are dismissed before navigating, so the menu isn't left open when the user
        // returns to the form.
        sheet.dismissAll();
        readBooks(books);
      })}
      <View style={styles.foot}>
        <PButton type="close" onPress={sheet.dismissAll} />
      </View>
    </View>
  );
}

/** Lets the user save a ladder under a name, or apply a saved one. */
export const showMartingaleDIYBookMenu = (sheet: AppSheet, books: Books): void =>
  sheet.present(StackBottomSheetType.custom, <MenuSheet {...books} />, ['60%']);
