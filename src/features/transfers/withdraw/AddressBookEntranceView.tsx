/*
 * Draws a title row with a link that opens the address book for the coin on its present chain and,
 * until it has been closed, a hint below it. The closing goes through `storedChoice` under one key
 * that names no coin, so closing the hint for one coin closes it for all the others.
 * `WithdrawForm` places this view above its address field.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { AppReportEventName } from '@/core/reports/eventNames';
import { ReportManager } from '@/core/reports/ReportManager';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { storedChoice } from '@/core/storage/storedChoice';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { PageLink } from '@/features/verification';
import type { DWCoinInfo } from '@/lib/trade/api/walletCalls';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { transferIds } from '../testIds';

const SEEN = '1';
const hint = storedChoice<boolean>({
  key: LocalStorageKey.KEY_SEND_CRYPTO_ADDRESS_MANAGEMENT_NEW,
  // Only the exact text '1' counts as seen; any other stored text reads as false, and the hint
  // shows.
  read: (stored) => stored === SEEN,
  // The argument is ignored: even `choose(false)` would store '1', so the choice can go one way
  // only.
  write: () => SEEN,
});

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
    title: { fontSize: 15, lineHeight: 21, fontWeight: '500', color: theme.accent },
    link: { flexDirection: 'row', alignItems: 'center', gap: 2 },
    linkText: { fontSize: 13, lineHeight: 18, fontWeight: '500', color: theme.zorvik },
    hint: { marginTop: 8, gap: 8, padding: 14, borderRadius: 12, backgroundColor: theme.c_F8F9FB_1B1C1F },
    hintText: { fontSize: 13, lineHeight: 19, color: theme.accentSub },
  });

/** Link to the address book. A hint tells what saved addresses are good for, until the user has closed it once. */
export function AddressBookEntranceView({ coin }: { coin: DWCoinInfo }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // The hint is drawn for `=== false` alone, so a value such as undefined hides it just as true
  // does.
  const isSeen = hint.useChoice();
  const open = () => {
    // The report isn't awaited, so the address book opens without waiting for it.
    void ReportManager.report(AppReportEventName.address_management);
    navigate(MainRouterName.AddressBook, { coin: coin.coinName, chain: coin.protocol });
  };
  return (
    <View>
      <View style={styles.row}>
        <Text style={styles.title}>{$st('address_book_management_title')}</Text>
        <TouchableOpacity testID={transferIds.addressBook} hitSlop={12} style={styles.link} onPress={open}>
          <Text style={styles.linkText}>{$st('address_book_management')}</Text>
          <Icon name="chevronRight" size={14} />
        </TouchableOpacity>
      </View>
      {isSeen === false && (
        <View style={styles.hint}>
          <Text style={styles.hintText}>{$st('address_book_management_popover_tips')}</Text>
          <PageLink text={$st('trade_got_it')} onPress={() => hint.choose(true)} />
        </View>
      )}
    </View>
  );
}
