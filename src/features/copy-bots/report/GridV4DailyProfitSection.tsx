/*
 * Shows the latest days of a grid's report in a section, with a way to each day's page and to the
 * full list. The two exported sections share the reader and the view `Days`, and differ in how
 * they get their answer: `useAnswer` for a bot that can be copied, `useOfBot` for a copy that
 * changes while it is shown.
 */
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { useOfBot } from '@/core/orders/liveOrderHooks';
import { useAnswer } from '@/lib/common/streamHooks';
import type { WireGridProfit } from '@/lib/trade/wireCopyTrade';
import { PButton } from '@/ui/buttons/PButton';
import { Loaded, type Loads } from '@/ui/loading/Loaded';
import { Section } from '../page/Section';
import { copyIds } from '../testIds';
import { DayRow } from './DayRow';
import { type GridReport, useReadGridDays } from './useGridDays';

/**
 * Most rows shown here. With 5 days there is no button; with 6 there are five rows and the button
 * to the full list.
 */
const SHOWN = 5;
const HEIGHT = 120;

/** Profit on each of the last days, of a grid that can be copied. */
export function GridV4DailyProfitSection(report: GridReport) {
  const read = useReadGridDays(report);
  // `read` is called without a token, which asks for the first page. Handing over `read` itself
  // could let an argument of the hook pass as a token.
  const days = useAnswer(report.qv_order_id, () => read());
  return <Days {...{ report, days }} />;
}

/**
 * Profit on each of the last days, of the user's own copy. It is read again whenever the copy changes, so that it fits
 * the copy's card above.
 */
export function OwnDailyProfitSection(report: GridReport) {
  const read = useReadGridDays(report);
  const days = useOfBot(report.qv_order_id, 'days', () => read());
  return <Days {...{ report, days }} />;
}

/**
 * Accepts the answer of either hook. The report goes along to the day's page, which needs the grid
 * and its source besides the timestamp to ask for the same day.
 */
function Days({ report, days }: { report: GridReport; days: Loads<{ items: readonly WireGridProfit[] }> }) {
  const $st = useStr();
  return (
    <Section title={$st('copy_bot_mine_bot_profit_daily')} testID={copyIds.days}>
      <Loaded of={{ ...days, data: days.data?.items }} height={HEIGHT} empty={$st('copy_bot_report_empty')}>
        {(items) => (
          <>
            {items.slice(0, SHOWN).map((day) => (
              <DayRow
                key={day.timestamp}
                day={day}
                onPress={() =>
                  navigate(MainRouterName.GridV4BotReportDayDetailPage, { ...report, timestamp: Number(day.timestamp) })
                }
              />
            ))}
            {items.length > SHOWN && (
              <PButton
                small
                block
                type="cancelV2"
                testID={copyIds.allDays}
                text={$st('copy_bot_mine_view_all')}
                onPress={() => navigate(MainRouterName.GridV4BotReportDayListPage, report)}
              />
            )}
          </>
        )}
      </Loaded>
    </Section>
  );
}
