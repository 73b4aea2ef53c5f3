/**
 * Finds what a service has made of a request whose answer never came. Two requests can be alike, so each result belongs
 * to the request that was sent nearest to it. `gap` is the time between the two in milliseconds, or undefined if they
 * have nothing to do with each other.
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
