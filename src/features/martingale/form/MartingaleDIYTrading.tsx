/*
 * Runs the form where the user lays out the orders of a martingale row by row. The rows are part
 * of the form's fields, and both the ladder editor and the menu of saved books replace them as a
 * whole. The params worked out from the fields supply the errors, the plan and the request, and
 * also tell whether the bot tracks prices. That mode selects the kind of book and the stored flag
 * that decides whether the tutorial is shown.
 */
import { useCallback } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { storedChoice } from '@/core/storage/storedChoice';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import type { BotCreateFormProps } from '@/features/bots';
import type { MartingaleDIYRow } from '@/lib/bot-trading/martingale/customScale';
import { isTracking } from '@/lib/bot-trading/martingale/MartingaleAppProcessor';
import { OrderParamsFavType } from '@/lib/trade/wireBotSettings';
import { Icon } from '@/ui/icons/Icon';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import { showMartingaleDIYBookMenu } from '../books/bookSheets';
import { MartingaleDIYSetting } from '../ladder/MartingaleDIYSetting';
import { Advanced, CreateFoot, Investment } from './FormFoot';
import { fieldErrors } from './fieldErrors';
import type { LadderFields } from './fields';
import { ProfitFields } from './ProfitFields';
import { useCreateMartingale } from './useCreateMartingale';
import { useMartingaleParams } from './useMartingaleParams';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    form: { gap: 18 },
    tutorial: { flexDirection: 'row', gap: 10, padding: 14, borderRadius: 12, backgroundColor: theme.c_FFF4DF_26282C },
    texts: { flex: 1, gap: 2 },
    title: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: theme.accent },
    text: { fontSize: 13, lineHeight: 18, color: theme.accent },
  });

/**
 * The flag is stored as text. Only "true" reads as true; any other stored text reads as false.
 */
const knownFrom = (key: LocalStorageKey) =>
  storedChoice({ key, read: (stored) => stored === 'true', write: (isKnown) => String(isKnown) });

/** Whether the user has started a bot with an own ladder before, in each mode. */
const known = {
  standard: knownFrom(LocalStorageKey.MARTINGALE_HAD_CREATE_DIY),
  tracking: knownFrom(LocalStorageKey.MARTINGALE_TRACKING_HAD_CREATE_DIY),
};

/**
 * A fixed hint without a button: it goes away once the flag of the current mode is set.
 */
function Tutorial() {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  return (
    <View style={styles.tutorial}>
      <Icon name="bulb" size={20} color={theme.primary} />
      <View style={styles.texts}>
        <Text style={styles.title}>{$st('martingale_DIY_tutorial')}</Text>
        <Text style={styles.text}>{$st('martingale_DIY_tutorial_desc')}</Text>
      </View>
    </View>
  );
}

interface Props extends BotCreateFormProps {
  /**
   * Here priceScaleParams holds the rows of the ladder, whereas the form with suggested settings
   * has a single step in that place.
   */
  fields: LadderFields;
  onChange: (change: Partial<LadderFields>) => void;
}

/** Form for a martingale whose orders the user lays out one by one. */
export function MartingaleDIYTrading({ fields, onChange, ...host }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const sheet = useAppSheet();
  // Everything below works from these params, so the errors, the mode and the creation agree on
  // the same input.
  const params = useMartingaleParams(fields, host.symbol);
  const errors = fieldErrors(params, $st);
  const tracks = isTracking(params);
  // Each mode has its own flag: someone who has started a standard ladder still gets the tutorial
  // on first using the tracking one.
  const { useChoice, choose } = tracks ? known.tracking : known.standard;
  // The tutorial is drawn for exactly false, so an undefined answer doesn't make it appear.
  const isKnown = useChoice();
  // The flag is set from onCreated rather than on the press, so a press alone doesn't hide the
  // tutorial.
  const { create, isBusy } = useCreateMartingale(host, params, { onCreated: () => choose(true) });
  const rows = fields.priceScaleParams;
  const { tradeAPI } = host;
  // Replaces the whole list of rows. It stays the same function as long as onChange does, which
  // also keeps openBooks from being rebuilt.
  const changeRows = useCallback(
    (priceScaleParams: readonly MartingaleDIYRow[]) => onChange({ priceScaleParams }),
    [onChange],
  );
  // The menu gets the rows as they are at the moment, so they belong to the dependencies: without
  // them it would be handed an outdated ladder. Applying a book goes through changeRows, just as
  // an edit by hand does.
  const openBooks = useCallback(() => {
    const type = tracks ? OrderParamsFavType.smart_martingale : OrderParamsFavType.martingale;
    showMartingaleDIYBookMenu(sheet, { tradeAPI, type, rows, onApply: changeRows });
  }, [sheet, tradeAPI, tracks, rows, changeRows]);
  // All sections edit the same fields by partial changes, so an edit in one can alter the errors
  // and the plan shown by the others.
  return (
    <View style={styles.form}>
      {isKnown === false && <Tutorial />}
      <MartingaleDIYSetting
        data={rows}
        supportTracking={tracks}
        onDataChanged={changeRows}
        onFavBookPress={openBooks}
      />
      <ProfitFields params={params} errors={errors} onChange={onChange} />
      <Investment params={params} amount={fields.amount} error={errors.invest} onChange={onChange} />
      <Advanced params={params} onChange={onChange} />
      <CreateFoot params={params} isBusy={isBusy} onCreate={create} />
    </View>
  );
}
