import { useMemo } from 'react';
import { type Observable, of } from 'rxjs';
import { hosts } from '../../common/dependency';
import { ObservableUtils } from '../../common/ObservableUtils';
import { now } from '../../common/serverTime';
import { useAnswer } from '../../common/streamHooks';
import { GridStopType } from '../../trade/wireBotSettings';

/** A campaign that pays for the losses of its futures grids, and says what these are like. */
export interface ActivityConfig {
  /** Its name in each language. */
  activity_tag?: { lang: string; content: string }[] | null;
  /** "BASE/QUOTE" */
  symbols: string;
  [setting: string]: unknown;
}

/** What the form of a futures grid begins with. */
export interface ActivityPreset extends Record<string, unknown> {
  base: string;
  quote: string;
  lang: Readonly<Record<string, string>>;
  loss_stop_type: GridStopType;
  copy_from?: string;
}

/** The type can come from a link: whatever it holds, it stays one piece of the path. */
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
  /** Where the user comes from. */
  channel?: string;
}

/** The preset of a campaign; nothing without one. */
function useConfig({ copy_type, channel }: ActivityName) {
  const { data, failure, isLoading, reload } = useAnswer(copy_type ?? '', () =>
    copy_type ? getActivityConfigByCopyType(copy_type) : of(undefined),
  );
  const config = useMemo(() => data && presetOf(data, channel), [data, channel]);
  return { config, loading: isLoading, errorMsg: failure, reload };
}

interface Period {
  /** Milliseconds. */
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
