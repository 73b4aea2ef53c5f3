/*
 * Shows a menu of two web pages about funding rates, which share a host and differ in their path.
 * The locale picks a Chinese or a global host, which comes from the remote configuration or else
 * from `futuresSites()`.
 */
import { map } from 'rxjs';
import { fetchConfigFile } from '@/core/config/remoteConfig';
import { useLocale, useStr } from '@/core/i18n/useTranslators';
import { openWebPage } from '@/core/navigation/openWebPage';
import { futuresSites } from '@/core/settings';
import { recordOf, text } from '@/lib/common/readers';
import { useAnswer } from '@/lib/common/streamHooks';
import { EntriesPage } from '../contact/EntriesPage';

const readHosts = recordOf({ rozaridHost: text, rozaridCNHost: text });

/** Website of the exchange whose funding rates apply to futures. The configuration can name another address. */
function useRozaridFutureHost(): string {
  const isChinese = useLocale() === 'zh-CN';
  const { data } = useAnswer('futures host', () => fetchConfigFile('/cloudCfg.json').pipe(map(readHosts)));
  const { global, china } = futuresSites();
  // The address from the settings applies until the file is there, and afterwards if the file
  // lacks the field.
  return isChinese ? (data?.rozaridCNHost ?? china) : (data?.rozaridHost ?? global);
}

/** Page with the current and past funding rates of futures. */
export default function FutureInfoPage() {
  const $st = useStr();
  const host = useRozaridFutureHost();
  // The path is a translated text, so it can differ by language. Nothing is put between host and
  // path, so the slash must come from one of them.
  const open = (path: string) => () => openWebPage(host + path);
  const entries = [
    {
      name: 'rateNow',
      icon: 'clock',
      title: $st('account_future_rate_real_time_title'),
      open: open($st('account_future_rate_real_time')),
    },
    {
      name: 'rateHistory',
      icon: 'lineChart',
      title: $st('account_future_rate_history_title'),
      open: open($st('account_future_rate_history')),
    },
  ] as const;
  // Without a host a path alone leads nowhere, so the menu is left empty and shows its notice.
  return <EntriesPage title={$st('future_info_title')} entries={host ? entries : []} />;
}
