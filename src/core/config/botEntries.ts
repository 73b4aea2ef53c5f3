import { currentHostVersion } from '../host/HostConfig';
import { EConfigVersion } from '../host/hostTables';
import { readAppRoute } from '../navigation/openAppRoute';
import { AppState } from '../store/AppState';

/** Page that the remote configuration names for an entry of the bot catalogue; nothing when it names none. */
export function configuredBotEntry(name: 'bitcoin_growth_bot' | 'bitcoin_moon') {
  const isV2 = currentHostVersion() === EConfigVersion.v2;
  return readAppRoute(AppState.getState().appConfig.bot?.[isV2 ? 'entries' : 'entriesV1']?.[name]);
}
