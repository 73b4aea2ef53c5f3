/**
 * The next time at which clocks here show this hour and minute. The hour that runs means tomorrow. Ask again right before
 * the start is confirmed or sent: a form can be open for an hour, and no buy starts in the past.
 */
export function startTimeAt(hour: number, minute: number, now: number): number {
  const today = new Date(now);
  const day = today.getDate() + (hour <= today.getHours() ? 1 : 0);
  return new Date(today.getFullYear(), today.getMonth(), day, hour, minute).getTime();
}
