/*
 * Opens ExpertGameView with mocked calls and checks which dates stand under its chart. A record
 * that spans several days shows its first and last day, while one within a single day shows no
 * dates, as the chart draws nothing then.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import { of } from 'rxjs';
import { HOUR_IN_SECONDS } from '@/lib/common/durations';
import { expertCalls } from '@/lib/trade/api/expertCalls';
import type { WireExpertRecord } from '@/lib/trade/wireExperts';
import { openPage } from '@/ui/testing';
import { ExpertGameView } from './ExpertGameView';

/**
 * Noon in local time, in seconds; month 5 is June. One hour earlier is still June 15, and 48 hours
 * earlier is June 13.
 */
const NOON = new Date(2026, 5, 15, 12).getTime() / 1000;
const figures = { invest_usdt_value: 1000, current_usdt_value: 1010, total_trading_bot: 1 } as WireExpertRecord;

it.each([
  ['several days', [NOON - 48 * HOUR_IN_SECONDS, NOON], ['06/13/2026', '06/15/2026']],
  ['one day: it has no line yet', [NOON - HOUR_IN_SECONDS, NOON], []],
])('the record of %s', async (name, times, days) => {
  const balances = times.map((timestamp, index) => ({ timestamp, balance_usdt: 1, debt_usdt: 0, profit_rate: index }));
  // The case's name doubles as user id, which gives each case its own cache keys. The chart takes
  // its id from this record.
  jest.spyOn(expertCalls, 'queryExpertRecord').mockReturnValue(of({ ...figures, user_id: name }));
  jest.spyOn(expertCalls, 'queryExpertBalances').mockReturnValue(of(balances));
  openPage(() => <ExpertGameView userId={name} />);
  await screen.findByText(/one bot|expert_record_note/);
  // The days of the chart are drawn after the figures.
  await act(() => new Promise((resolve) => setTimeout(resolve, 100)));
  const shown = () => screen.queryAllByText(/^\d\d\/\d\d\/\d{4}$/).map(({ props }) => props.children);
  // An empty list matches at once, before any chart is drawn, so the single-day case relies on the
  // pause above to mean something.
  await waitFor(() => expect(shown()).toEqual(days));
});
