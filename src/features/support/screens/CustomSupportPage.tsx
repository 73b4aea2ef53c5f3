/*
 * Builds the menu of ways to get help and hands it to a common page of entries. What appears
 * depends on the app's settings, on the communities and on whether the user is signed in. The
 * frequent questions and online support have no condition, so the menu is never empty.
 */
import { useAccountInfo } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { communityLinks, SUPPORT_EMAIL } from '@/core/settings';
import { openURL } from '@/platform/openURL';
import { useCommunities } from '../contact/communities';
import { EntriesPage } from '../contact/EntriesPage';
import { writeToSupport } from '../contact/writeToSupport';

/** Page with all ways to get help. */
export default function CustomSupportPage() {
  const $st = useStr();
  const { userId, apiKey, migrateTime } = useAccountInfo();
  const communities = useCommunities();
  const { feedback } = communityLinks();
  // A user whose account has moved here has records in both editions, and chooses one first.
  const records = migrateTime ? MainRouterName.TransactionExportSelectPage : MainRouterName.TransactionExportPage;
  // Both the user and a key are needed. If either is missing, the entries for records and the tax
  // report are left out.
  const isSignedIn = userId !== undefined && apiKey !== undefined;
  // An entry whose condition fails becomes `false` here and is filtered out below, which keeps the
  // others in this order.
  const entries = [
    SUPPORT_EMAIL !== '' && {
      name: 'email',
      icon: 'mail' as const,
      title: $st('account_email_us'),
      // The translator is passed on, since this function isn't a component and can't call hooks.
      open: () => writeToSupport($st),
    },
    isSignedIn && {
      name: 'records',
      icon: 'receipt' as const,
      title: $st('setting_taxes_title'),
      open: () => navigate(records),
    },
    isSignedIn && {
      name: 'taxReport',
      icon: 'percent' as const,
      title: $st('support_tax_report'),
      open: () => navigate(MainRouterName.TaxesPage),
    },
    communities.length > 0 && {
      name: 'contact',
      icon: 'users' as const,
      title: $st('account_contact_us'),
      open: () => navigate(MainRouterName.Contact),
    },
    feedback !== '' && {
      name: 'feedback',
      icon: 'bulb' as const,
      title: $st('account_feedback'),
      open: () => openURL(feedback),
    },
    {
      name: 'questions',
      icon: 'question' as const,
      title: $st('account_FAQ'),
      open: () => navigate(MainRouterName.FAQPage),
    },
    {
      name: 'online',
      icon: 'headset' as const,
      title: $st('account_online_support'),
      open: () => navigate(MainRouterName.SupportPage),
    },
  ];
  return <EntriesPage title={$st('account_custom_support')} entries={entries.filter((entry) => entry !== false)} />;
}
