/*
 * Lists the contacts of an expert and opens the one that is pressed. The list comes from
 * contactsOf, which has already dropped entries without a code. On a press, contactLink decides
 * the way: a contact with a link is opened outside the app, and the others appear in an alert with
 * the account to copy and, if there is one, a picture to scan.
 */
import { Image, ScrollView, StyleSheet, View } from 'react-native';
import type { TradePublisher } from '@/core/follow/tradeFollowSlice';
import { useStr } from '@/core/i18n/useTranslators';
import { avatarPicture } from '@/core/pictures/pictureAddress';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { copyText } from '@/platform/clipboard';
import { openURL } from '@/platform/openURL';
import { ZorvikAlert } from '@/ui/alerts/ZorvikAlert';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { TitledPage } from '@/ui/layout/TitledPage';
import { toast } from '@/ui/overlays/toast';
import { MenuRow } from '@/ui/rows/MenuRow';
import { Text } from '@/ui/text/Text';
import { expertIds } from '../testIds';
import { type Contact, contactLink, contactsOf } from './contacts';

/**
 * Side of the picture to scan. React Native doesn't size a remote image by itself, so without a
 * width and a height it wouldn't show.
 */
const PICTURE = 200;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    content: { paddingBottom: 100 },
    account: { alignItems: 'center', gap: 16 },
    code: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 8 },
    text: { flexShrink: 1, fontSize: 15, lineHeight: 21, color: theme.accent },
    picture: { width: PICTURE, height: PICTURE },
  });

/**
 * The keys are the values of contact_type, which is why the last one reads kakaotalk. A service
 * added to TradePublisherContactType needs a title here too, or the lookups by contact_type no
 * longer type-check.
 */
const TITLES = {
  wechat: 'expert_contact_wechat',
  line: 'expert_contact_line',
  telegram: 'expert_contact_telegram',
  kakaotalk: 'expert_contact_kakao',
} as const;

/** Name of an expert's account with another service, to copy or to scan. */
function Account({ contact: { contact_code: code, contact_image: image } }: { contact: Contact }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const picture = avatarPicture(image);
  const copy = async () => {
    // The toast waits for the result of the copying and is left out when that is false.
    if (await copyText(code)) toast($st('copy_Tips'));
  };
  return (
    <View style={styles.account}>
      <TouchableOpacity testID={expertIds.contactCode} style={styles.code} onPress={copy}>
        <Text style={styles.text}>{$st('expert_contact_account', { account: code })}</Text>
        <Icon name="copy" size={18} color={theme.primary} />
      </TouchableOpacity>
      {picture && <Image source={{ uri: picture }} style={styles.picture} />}
    </View>
  );
}

/** Page that tells how to reach an expert outside the app. */
export default function ExpertContactPage({ expert }: { expert: TradePublisher }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const open = (contact: Contact) => {
    // Only KakaoTalk contacts can have a link, so WeChat, LINE and Telegram end in the alert. A
    // KakaoTalk contact without a usable link doesn't get this far, since contactsOf leaves it
    // out.
    const link = contactLink(contact);
    if (link) openURL(link);
    else {
      ZorvikAlert.show({
        title: $st(TITLES[contact.contact_type]),
        contentView: <Account contact={contact} />,
        actions: [{ name: $st('button_ok'), callBack: () => {} }],
        dismissAble: true,
      });
    }
  };
  // The key of a row joins type and code, because an expert may have two accounts with the same
  // service.
  return (
    <TitledPage title={expert.display_name}>
      <ScrollView contentContainerStyle={styles.content}>
        {contactsOf(expert).map((contact) => (
          <MenuRow
            key={`${contact.contact_type} ${contact.contact_code}`}
            testID={expertIds.contact(contact.contact_type)}
            icon="chat"
            title={$st(TITLES[contact.contact_type])}
            onPress={() => open(contact)}
          />
        ))}
      </ScrollView>
    </TitledPage>
  );
}
