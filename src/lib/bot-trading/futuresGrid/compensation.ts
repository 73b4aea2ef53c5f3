import { useMemo } from 'react';
import { type Observable, of } from 'rxjs';
import { hosts } from '../../common/dependency';
import { ObservableUtils } from '../../common/ObservableUtils';
import { now } from '../../common/serverTime';
import { useAnswer } from '../../common/streamHooks';
import { GridStopType } from '../../trade/wireBotSettings';

/** A campaign that pays for the losses of its futures grids, with the settings of these grids. */
export interface ActivityConfig {
  /** Name of the campaign in each language. */
  activity_tag?: { lang: string; content: string }[] | null;
  /** Pair of the grids, as "BASE/QUOTE". */
  symbols: string;
  [setting: string]: unknown;
}

/** Settings that the form of a futures grid begins with. */
export interface ActivityPreset extends Record<string, unknown> {
  base: string;
  quote: string;
  lang: Readonly<Record<string, string>>;
  loss_stop_type: GridStopType;
  copy_from?: string;
}

/**
 * Reads the settings of a campaign. Its type can come from a link: whatever the text holds, it stays one piece of the
 * path.
 */
const getActivityConfigByCopyType = (copyType: string): Observable<ActivityConfig> =>
  ObservableUtils.getV2<ActivityConfig>(
    `${hosts().tradingBotApiHost}/compensation_activity/${encodeURIComponent(copyType)}/`,
  );

function presetOf({ activity_tag, symbols, ...settings }: ActivityConfig, channel: string | undefined): ActivityPreset {
  const [base = '', quote = ''] = symbols.split('/');
  return {
    ...settings,
    base,
    quote,
    lang: Object.fromEntries((activity_tag ?? []).map(({ lang, content }) => [lang, content])),
    loss_stop_type: GridStopType.profit_ratio,
    copy_from: channel,
  };
}

interface ActivityName {
  copy_type?: string;
  /** Place from which the user has come to the campaign. */
  channel?: string;
}

/** Reads the preset of a campaign. `config` is undefined without a campaign, and until the preset is known. */
function useConfig({ copy_type, channel }: ActivityName) {
  const { data, failure, isLoading, reload } = useAnswer(copy_type ?? '', () =>
    copy_type ? getActivityConfigByCopyType(copy_type) : of(undefined),
  );
  const config = useMemo(() => data && presetOf(data, channel), [data, channel]);
  return { config, loading: isLoading, errorMsg: failure, reload };
}

interface Period {
  /** Start of the campaign, in milliseconds. */
  start?: number;
  end?: number;
}

export const GridV4FuturesRiskLess = {
  getActivityConfigByCopyType,
  useConfig,
  isRiskLessOrderCheck: (copyType: string | null | undefined): boolean =>
    copyType?.startsWith('activity_compensation_') ?? false,
  /** Whether a campaign hasn't begun yet or is over, by the exchange's clock. */
  checkOrderInactive: ({ start, end }: Period) => ({
    startInactive: start !== undefined && now() < start,
    endInactive: end !== undefined && now() > end,
  }),
};
