import { firstFrame } from './firstFrame';

const METHODS = ['GET', 'POST', 'PUT', 'PATCH', 'DELETE'] as const;

/** Ends the measurement with what was answered, if anything was. */
export type EndMeasurement = (answer?: { status: number; contentType: string | undefined }) => void;

/** Begins to measure one request. `address`: without what the request asks for. */
export type MeasureRequest = (address: string, method: string, deviceId: string) => EndMeasurement;

/** How long requests take, for Firebase. Nothing without the app's project there. */
export async function startRequestTimes(isSetUp: boolean): Promise<MeasureRequest | undefined> {
  if (!isSetUp) return undefined;
  await firstFrame;
  const [{ getApp }, kit] = await Promise.all([
    import('@react-native-firebase/app'),
    import('@react-native-firebase/perf'),
  ]);
  // What the kit would measure by itself it would measure twice, and with whole addresses.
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
