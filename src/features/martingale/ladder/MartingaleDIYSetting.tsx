/*
 * Draws the editor of a custom ladder: two figures worked out from the rows, a cell for each row,
 * and buttons that add a row, remove one or call the parent for the favourites. The rows belong to
 * the parent. An edit in a cell or a press on the add or remove button leads to a new array for
 * onDataChanged, and the ladder shown changes once that array comes back as data. Both figures are
 * computed from data at each drawing, so they follow the rows without any state here.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import {
  addRow,
  deleteRow,
  type MartingaleDIYRow,
  maxDrawback,
  totalShares,
} from '@/lib/bot-trading/martingale/customScale';
import { amountText } from '@/lib/common/figures';
import type { MessageKey } from '@/locales/en';
import { SingleAlert } from '@/ui/alerts/SingleAlert';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon, type IconName } from '@/ui/icons/Icon';
import { toast } from '@/ui/overlays/toast';
import { Text } from '@/ui/text/Text';
import { martingaleIds } from '../testIds';
import { columns } from './columns';
import { MartingaleDIYSettingCell } from './MartingaleDIYSettingCell';

/**
 * The facts share one line in equal halves. The buttons grow to fill their line and wrap to the
 * next one when translated texts are too long to fit side by side.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    box: { gap: 8, padding: 12, borderRadius: 14, backgroundColor: theme.c_F8F9FB_1B1C1F },
    facts: { flexDirection: 'row', gap: 12, marginBottom: 4 },
    fact: { flex: 1, minHeight: 40 },
    factTitle: { flexDirection: 'row', alignItems: 'center', gap: 4 },
    caption: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    figure: { marginTop: 2, fontSize: 16, lineHeight: 22, fontWeight: '700', color: theme.accent },
    title: { fontSize: 12, lineHeight: 16, textAlign: 'center', color: theme.accentSub },
    buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, marginTop: 4 },
    button: {
      flexGrow: 1,
      minHeight: 40,
      paddingHorizontal: 8,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      gap: 4,
      borderRadius: 8,
      backgroundColor: theme.primarySub,
    },
    buttonText: { fontSize: 13, fontWeight: '500', color: theme.primary },
  });

interface FactProps {
  /**
   * Set on the text of the figure and not on the pressable around it, so a test that looks it up
   * gets the value alone.
   */
  testID: string;
  /**
   * Title and text are message keys, which Fact translates itself; value is drawn as it comes, so
   * the caller formats it first.
   */
  title: MessageKey;
  text: MessageKey;
  value: string;
}

/** A figure; a press on it tells what it means. */
function Fact({ testID, title, text, value }: FactProps) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const explain = () =>
    SingleAlert({ title: $st(title), content: $st(text), enterText: $st('trade_got_it') }).subscribe();
  return (
    <TouchableOpacity accessibilityHint={$st('show_help')} style={styles.fact} onPress={explain}>
      <View style={styles.factTitle}>
        <Text style={styles.caption}>{$st(title)}</Text>
        <Icon name="info" size={14} color={theme.accentSub} />
      </View>
      <Text testID={testID} style={styles.figure}>
        {value}
      </Text>
    </TouchableOpacity>
  );
}

interface ButtonProps {
  testID: string;
  icon: IconName;
  /**
   * Already translated, unlike the title and text of a Fact, which are keys.
   */
  text: string;
  onPress: () => void;
}

function SmallButton({ testID, icon, text, onPress }: ButtonProps) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  return (
    <TouchableOpacity testID={testID} accessibilityRole="button" style={styles.button} onPress={onPress}>
      <Icon name={icon} size={15} color={theme.primary} />
      <Text style={styles.buttonText}>{text}</Text>
    </TouchableOpacity>
  );
}

interface Props {
  /**
   * Treated as immutable. An edit at place 1 of three rows gives a new array with a new second
   * row, while the first and third stay the same objects. The cells rely on this: a cell drops
   * what was typed in it as soon as its item is another object.
   */
  data: readonly MartingaleDIYRow[];
  onDataChanged: (rows: readonly MartingaleDIYRow[]) => void;
  /**
   * Bound to its button directly, without the wrapper for changes below, because it yields no
   * rows.
   */
  onFavBookPress: () => void;
  /** Whether each order waits until the price rises again. */
  supportTracking: boolean;
}

/** Lays out the orders of a round one by one. It isn't drawn again while only the price moves. */
export const MartingaleDIYSetting = memo(function MartingaleDIYSetting(props: Props) {
  // The memo compares props by identity. The parent has to pass the same array and the same
  // callbacks between its own drawings, or the whole ladder is drawn again each time.
  const { data, onDataChanged, onFavBookPress, supportTracking } = props;
  const styles = useStyle(createStyles);
  const $st = useStr();
  // Makes a press handler out of a function that computes the next rows. The function runs at the
  // press and not while drawing, and it runs inside the try, so that a refusal thrown by addRow or
  // deleteRow is caught here.
  const change = (next: () => readonly MartingaleDIYRow[]) => () => {
    try {
      // Reached with rows only when next has returned. When it throws, the parent isn't called and
      // the ladder stays as it was.
      onDataChanged(next());
    } catch (refusal) {
      // A thrown string is shown word for word, whereas an Error would also show its name in front
      // of the message.
      toast(String(refusal));
    }
  };
  return (
    <View style={styles.box}>
      <View style={styles.facts}>
        <Fact
          testID={martingaleIds.fall}
          title="martingale_DIY_max_drawback"
          text="martingale_DIY_max_drawback_desc"
          value={maxDrawback(data)}
        />
        <Fact
          testID={martingaleIds.shares}
          title="martingale_DIY_total_shares"
          text="martingale_DIY_total_shares_desc"
          value={amountText(totalShares(data))}
        />
      </View>
      <View style={columns.row}>
        <Text style={[styles.title, columns.number]}>{$st('number_row_title')}</Text>
        <Text style={[styles.title, columns.field]}>{$st('martingale_price_scale')}</Text>
        <Text style={[styles.title, columns.field]}>{$st('martingale_DIY_shares')}</Text>
        {supportTracking && <Text style={[styles.title, columns.field]}>{$st('martingale_DIY_trailing')}</Text>}
      </View>
      {data.map((item, index) => (
        <MartingaleDIYSettingCell
          // biome-ignore lint/suspicious/noArrayIndexKey: an order is known by its place in the round
          key={index}
          item={item}
          index={index}
          supportTracking={supportTracking}
          onItemChanged={(row, place) => onDataChanged(data.map((each, at) => (at === place ? row : each)))}
        />
      ))}
      <View style={styles.buttons}>
        <SmallButton
          testID={martingaleIds.addRow}
          icon="plus"
          text={$st('add_item_button')}
          onPress={change(() => addRow(data, supportTracking, $st))}
        />
        <SmallButton
          testID={martingaleIds.removeRow}
          icon="minus"
          text={$st('delete_last_item')}
          onPress={change(() => deleteRow(data, $st))}
        />
        <SmallButton
          testID={martingaleIds.books}
          icon="book"
          text={$st('favourite_item_button')}
          onPress={onFavBookPress}
        />
      </View>
    </View>
  );
});
