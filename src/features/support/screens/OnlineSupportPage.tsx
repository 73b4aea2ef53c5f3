/*
 * Combines a list of frequent questions with a fixed bar that opens the chat. The header, with
 * links to communities and taxes, is handed to the list, while the bar stands below the list and
 * stays in reach. Settings decide whether there is a bar, and the route's parameters go to the
 * chat.
 */
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { SUPPORT_EMAIL, supportChatUrl } from '@/core/settings';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { PButton } from '@/ui/buttons/PButton';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon, type IconName } from '@/ui/icons/Icon';
import { TitledPage } from '@/ui/layout/TitledPage';
import { Text } from '@/ui/text/Text';
import { useSupportChat } from '../chat/useSupportChat';
import { useCommunities } from '../contact/communities';
import { FAQList } from '../faq/FAQList';
import { FAQConfigName } from '../faq/useFAQData';
import { supportIds } from '../testIds';

/**
 * `entry` has `flex: 1`, so two buttons share the row equally and a single one fills it.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    desc: { marginTop: 8, fontSize: 15, lineHeight: 22, color: theme.accentSub },
    entries: { marginTop: 16, flexDirection: 'row', gap: 12 },
    entry: {
      flex: 1,
      height: 48,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      gap: 8,
      borderRadius: 8,
      borderWidth: 1,
      borderColor: theme.secondarySub,
      backgroundColor: theme.card,
    },
    label: { fontSize: 15, fontWeight: '700', color: theme.accent },
    bar: { paddingHorizontal: 16, paddingTop: 12, backgroundColor: theme.bg },
  });

/**
 * `testID` and `onPress` are spread onto the touchable as they are, so they must keep the names
 * that it knows.
 */
interface EntryProps {
  icon: IconName;
  label: string;
  testID: string;
  onPress: () => void;
}

/**
 * Takes out what it draws itself and passes on the rest. A property added to `EntryProps`
 * therefore reaches the touchable too, unless it is taken out here.
 */
function SupportEntryButton({ icon, label, ...props }: EntryProps) {
  const styles = useStyle(createStyles);
  return (
    <TouchableOpacity {...props} style={styles.entry}>
      <Icon name={icon} size={20} />
      <Text style={styles.label}>{label}</Text>
    </TouchableOpacity>
  );
}

function Header() {
  const $st = useStr();
  const styles = useStyle(createStyles);
  // With no communities, their button is left out, as it would lead to an empty page. The button
  // for taxes then has the row to itself.
  const communities = useCommunities();
  return (
    <View>
      <Text style={styles.desc}>{$st('support_page_desc')}</Text>
      <View style={styles.entries}>
        {communities.length > 0 && (
          <SupportEntryButton
            icon="users"
            label={$st('support_page_community')}
            testID={supportIds.entry('community')}
            onPress={() => navigate(MainRouterName.Contact)}
          />
        )}
        <SupportEntryButton
          icon="receipt"
          label={$st('support_page_taxes')}
          testID={supportIds.entry('taxes')}
          onPress={() => navigate(MainRouterName.TaxesPage)}
        />
      </View>
    </View>
  );
}

/** Page with answers to frequent questions, and a chat with support for users who don't find theirs. */
export default function OnlineSupportPage() {
  const $st = useStr();
  const styles = useStyle(createStyles);
  // Height at the bottom that the system covers, such as the home indicator. It is added to the
  // bar's own padding: an inset of 34 gives 46, and none gives 12.
  const { bottom } = useSafeAreaInsets();
  // The route may have no parameters at all, so the hook has to accept undefined. They can tell
  // that the user no longer gets emails at the account's address.
  const openChat = useSupportChat(useRouteParams<'SupportPage'>());
  // An empty chat address falls back to the support email, so the bar is missing only if neither
  // is set. For example, '' with an email still shows the button, as the chat hook is the one
  // entry to both.
  return (
    <TitledPage title={$st('account_online_support')}>
      <FAQList configName={FAQConfigName.support_faq} headerComponent={<Header />} />
      {(supportChatUrl() || SUPPORT_EMAIL) !== '' && (
        <View style={[styles.bar, { paddingBottom: bottom + 12 }]}>
          <PButton block type="primary" text={$st('manual_service')} testID={supportIds.chat} onPress={openChat} />
        </View>
      )}
    </TitledPage>
  );
}
