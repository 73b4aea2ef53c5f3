/*
 * A press asks for the bot's latest overview, builds the content of a picture from it and opens
 * the Share page with that content. The content combines the bot's name and coins, its returns
 * over several periods, its maker and a link to the bot on the website. Nothing is prepared before
 * the press, so the figures are those of that moment.
 */
import { StyleSheet } from 'react-native';
import { signedInUserId } from '@/core/account/signedInUser';
import { webPage } from '@/core/host/HostConfig';
import type { Translate } from '@/core/i18n/translate';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { useTheme } from '@/core/theme/useTheme';
import { existingBotsOf } from '@/features/bots';
import { getShareBackgroundType, type ShareData } from '@/features/sharing';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { now } from '@/lib/common/serverTime';
import { copyTradeReads } from '@/lib/trade/api/copyTradeReads';
import type { WireBotOverview, WireCopyBot } from '@/lib/trade/wireCopyTrade';
import { originOf } from '@/platform/webAddress';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toastError } from '@/ui/overlays/toast';
import { copyReports } from '../copyReports';
import { daysOf, nameOf, returnsByPeriod, returnText } from '../headline';
import { copyIds } from '../testIds';

const styles = StyleSheet.create({
  button: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});

/** Content of a picture that shares a bot. Each return is named with the time in which it was earned. */
function sharedBot(bot: WireCopyBot, overview: WireBotOverview, $st: Translate): ShareData {
  const { qv_order_type: type, qv_order_id: id, params, invest_num, investment_token: coin } = bot;
  // Kinds that the app can't make have no entry here, and the picture then goes without a name for
  // the kind.
  const name = existingBotsOf(type)?.name;
  // The link takes just the origin of the web page's address, because that address may already
  // hold a language, and then adds a fixed /en-US. The id is encoded so that special characters in
  // it can't change the path.
  return {
    botName: bot.bot_name,
    kind: name && $st(name),
    slogan: $st('copy_share_slogan'),
    coins: params && [params.base, params.quote],
    newProfitItems: returnsByPeriod(bot, overview, now()).flatMap(({ days, rate }) => {
      // A period of 0 days means the whole life of the bot. Its title gives the coin and the bot's
      // actual age instead of a period.
      const title = days
        ? $st('copy_return_in', { days })
        : $st('copy_return_total', { coin, days: daysOf(bot, now()) });
      // A return that isn't known is dropped from the picture by the empty list below, rather than
      // shown as a zero.
      const known = SafeDecimal.known(rate);
      // The background is chosen by the percent, not the fraction: a rate of '0.05' is passed on
      // as 5.
      const backgroundType = getShareBackgroundType(known?.mul(100).toNumber());
      return known ? [{ title, value: returnText(known.toString()), backgroundType }] : [];
    }),
    infoItems: [
      { title: $st('copy_maker'), value: nameOf(bot, $st), isOwner: bot.user_id === signedInUserId() },
      { title: $st('copy_share_copies'), value: String(invest_num) },
    ],
    link: { data: `${originOf(webPage(''))}/en-US/copy-bot/${type}/${encodeURIComponent(id)}`, reload: () => {} },
  };
}

/** Button that shares a bot which can be copied. */
export function ShareBotButton({ bot }: { bot: WireCopyBot }) {
  const $st = useStr();
  const theme = useTheme();
  const share = () => {
    // The report and the navigation both wait for the overview. If the request fails, the user
    // sees the error and stays on the page, and no share is reported.
    ProgressHud.during(copyTradeReads.queryBotStatisticOverview(bot)).subscribe({
      next: (overview) => {
        copyReports.share('share', bot);
        navigate('Share', { data: sharedBot(bot, overview, $st) });
      },
      error: toastError,
    });
  };
  return (
    <TouchableOpacity
      testID={copyIds.share}
      accessibilityLabel={$st('copy_share_bot')}
      style={styles.button}
      onPress={share}
    >
      <Icon name="share" size={20} color={theme.accent} />
    </TouchableOpacity>
  );
}
