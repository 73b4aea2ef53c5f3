/**
 * Next time at which the phone's clock shows this hour and minute. The hour that is running now means tomorrow. To be
 * asked again right before the start is confirmed or sent: a form can be open for an hour, and no buy starts in the
 * past.
 */
export function startTimeAt(hour: number, minute: number, now: number): number {
  const today = new Date(now);
  const day = today.getDate() + (hour <= today.getHours() ? 1 : 0);
  return new Date(today.getFullYear(), today.getMonth(), day, hour, minute).getTime();
}
