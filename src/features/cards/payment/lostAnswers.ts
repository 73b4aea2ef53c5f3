/**
 * What a service has made of a request whose answer never came. It belongs to the request that left nearest to it: two can
 * be alike. `gap` is the time between both in milliseconds, and nothing where they have nothing to do with each other.
 */
export function madeOf<Sent, Made>(
  request: Sent,
  requests: readonly Sent[],
  made: readonly Made[],
  gap: (request: Sent, made: Made) => number | undefined,
): Made | undefined {
  const far = (sent: Sent, each: Made) => Math.abs(gap(sent, each) ?? Number.POSITIVE_INFINITY);
  const own = made.filter((each) => {
    const distance = far(request, each);
    return Number.isFinite(distance) && requests.every((other) => far(other, each) >= distance);
  });
  return own.sort((one, other) => far(request, one) - far(request, other))[0];
}
