import { firstFrame } from './firstFrame';

const METHODS = ['GET', 'POST', 'PUT', 'PATCH', 'DELETE'] as const;

/** Ends the measurement of a request. Takes the answer, if one came. */
export type EndMeasurement = (answer?: { status: number; contentType: string | undefined }) => void;

/** Begins to measure one request. `address` has no query. */
export type MeasureRequest = (address: string, method: string, deviceId: string) => EndMeasurement;

/** Starts measuring requests for Firebase. Answers nothing without the app's Firebase project. */
export async function startRequestTimes(isSetUp: boolean): Promise<MeasureRequest | undefined> {
  if (!isSetUp) return undefined;
  await firstFrame;
  const [{ getApp }, kit] = await Promise.all([
    import('@react-native-firebase/app'),
    import('@react-native-firebase/perf'),
  ]);
  // The kit's own measurements are off: they would count each request twice, and with its whole address.
  const performance = kit.initializePerformance(getApp(), {
    dataCollectionEnabled: true,
    instrumentationEnabled: false,
  });
  return (address, name, deviceId) => {
    const method = METHODS.find((each) => each === name.toUpperCase()) ?? 'GET';
    const metric = kit.httpMetric(performance, address, method);
    metric.putAttribute('device_id', deviceId);
    metric.start();
    return (answer) => {
      if (answer) {
        metric.setHttpResponseCode(answer.status);
        metric.setResponseContentType(answer.contentType ?? null);
      }
      metric.stop();
    };
  };
}
