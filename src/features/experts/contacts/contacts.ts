import type { TradePublisher } from '@/core/follow/tradeFollowSlice';
import { listOf, oneOf, type ReadBy, recordOf, text } from '@/lib/common/readers';
import { secureAddress } from '../posts/links';

/** Services through which experts can be reached, as the exchange names them. */
export const TradePublisherContactType = {
  wechat: 'wechat',
  line: 'line',
  telegram: 'telegram',
  kakao: 'kakaotalk',
} as const;

const readContacts = listOf(
  recordOf(
    {
      contact_type: oneOf(Object.values(TradePublisherContactType)),
      /** Name of the expert's account; for KakaoTalk a link. */
      contact_code: text,
      /** A code to scan: the name of a file on the avatar host. */
      contact_image: text,
    },
    'contact_type',
    'contact_code',
  ),
);
export type Contact = ReadBy<typeof readContacts>[number];

/** Link that opens a contact, for the service whose contacts are links. */
export const contactLink = ({ contact_type: type, contact_code: code }: Contact): string | undefined =>
  type === TradePublisherContactType.kakao ? secureAddress(code) : undefined;

/** Contacts of an expert. Those whose link may not be opened are left out. */
export const contactsOf = ({ contacts }: Pick<TradePublisher, 'contacts'>): Contact[] =>
  (readContacts(contacts) ?? []).filter(
    (contact) =>
      contact.contact_code !== '' &&
      (contact.contact_type !== TradePublisherContactType.kakao || contactLink(contact) !== undefined),
  );
