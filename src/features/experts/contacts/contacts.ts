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
      /** An account's name; for KakaoTalk a link. */
      contact_code: text,
      /** A file of the avatar host: a code to scan. */
      contact_image: text,
    },
    'contact_type',
    'contact_code',
  ),
);
export type Contact = ReadBy<typeof readContacts>[number];

/** The link of a contact that is one. */
export const contactLink = ({ contact_type: type, contact_code: code }: Contact): string | undefined =>
  type === TradePublisherContactType.kakao ? secureAddress(code) : undefined;

/** Where an expert can be reached. Links that may not be opened are left out. */
export const contactsOf = ({ contacts }: Pick<TradePublisher, 'contacts'>): Contact[] =>
  (readContacts(contacts) ?? []).filter(
    (contact) =>
      contact.contact_code !== '' &&
      (contact.contact_type !== TradePublisherContactType.kakao || contactLink(contact) !== undefined),
  );
