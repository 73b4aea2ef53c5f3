/*
 * Builds the lists of community links for menus, each entry with an icon, a translated title and
 * an `open` function. Both hooks read the addresses from `communityLinks()` and drop entries whose
 * address is empty, so a caller can get a shorter list or none. Opening an entry sends a report
 * first, through `reportCommunityJoinEvent`, the `join_communities` event or, for Telegram in the
 * full list, both.
 */
import { firstValueFrom } from 'rxjs';
import { useLocale, useStr } from '@/core/i18n/useTranslators';
import { DATA_REPORT_CHANNEL } from '@/core/reports/ReportManager';
import { ReportUtils } from '@/core/reports/ReportUtils';
import { COMMUNITY_CHAT_URL, communityLinks } from '@/core/settings';
import { openURL } from '@/platform/openURL';
import { NormalAlert } from '@/ui/alerts/NormalAlert';
import type { IconName } from '@/ui/icons/Icon';

interface Community {
  name: string;
  icon: IconName;
  title: string;
  open: () => void;
}

/**
 * Without a `from_app` nothing is sent, so the links of `useCommunityConfig(undefined)` still open
 * but leave no event.
 */
const reportJoining = (from_app: string | undefined) => {
  if (from_app) ReportUtils.reportEvent('join_communities', [DATA_REPORT_CHANNEL.enumMixpanel], { from_app });
};

/** Communities of the app's users, those for which an address is set. */
export function useCommunities(): Community[] {
  const $st = useStr();
  const isKorean = useLocale() === 'ko';
  const links = communityLinks();
  const joined = (name: string, url: string) => {
    ReportUtils.reportCommunityJoinEvent(name);
    openURL(url);
  };
  const warnFirst = async () => {
    reportJoining('trade_bottom');
    const answer = await firstValueFrom(
      NormalAlert({
        title: $st('setting_mumu_waring_title'),
        content: $st('setting_mumu_waring_content'),
        leftText: $st('button_cancel'),
        rightText: $st('dw_attention_next'),
      }),
    );
    // The left button ends here, and Telegram stays closed. `join_communities` has been sent by
    // then, so it counts presses, while `joined` reports only those who went on after the warning.
    if (answer === 'right') joined('telegram', links.telegram);
  };
  const openDiscord = () => {
    reportJoining('trade_bottom');
    openURL(links.discord);
  };
  // `url` only decides whether an entry stays in the list; `open` brings its own address. For
  // Kakao the two differ: outside the `ko` locale its `url` is empty and the filter below drops
  // it, whatever COMMUNITY_CHAT_URL holds.
  const all: (Community & { url: string })[] = [
    {
      name: 'kakao',
      icon: 'comment',
      title: $st('account_kakao_group'),
      url: isKorean ? COMMUNITY_CHAT_URL : '',
      open: () => joined('kakao', COMMUNITY_CHAT_URL),
    },
    {
      name: 'telegram',
      icon: 'chat',
      title: $st('account_telegram_group'),
      url: links.telegram,
      open: () => void warnFirst(),
    },
    { name: 'discord', icon: 'users', title: $st('account_contact_discord'), url: links.discord, open: openDiscord },
    {
      name: 'twitter',
      icon: 'comment',
      title: $st('account_contact_twitter'),
      url: links.twitter,
      open: () => joined('twitter', links.twitter),
    },
    {
      name: 'facebook',
      icon: 'like',
      title: $st('account_contact_facebook'),
      url: links.facebook,
      open: () => joined('facebook', links.facebook),
    },
    {
      name: 'feedback',
      icon: 'bulb',
      title: $st('account_contact_feedback'),
      url: links.feedback,
      open: () => joined('feedback', links.feedback),
    },
  ];
  return all.filter(({ url }) => url);
}

/** The two communities to which other pages invite. */
export function useCommunityConfig(from_app: string | undefined): Community[] {
  const $st = useStr();
  const { telegram, discord } = communityLinks();
  const openReported = (url: string) => () => {
    reportJoining(from_app);
    openURL(url);
  };
  // The address serves the filter first, then moves into `open` and is left out of the result.
  return [
    { name: 'telegram', icon: 'chat' as const, title: $st('community_join_telegram'), url: telegram },
    { name: 'discord', icon: 'users' as const, title: $st('community_join_discord'), url: discord },
  ]
    .filter(({ url }) => url)
    .map(({ url, ...look }) => ({ ...look, open: openReported(url) }));
}
