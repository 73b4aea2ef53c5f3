import type { InternalAxiosRequestConfig } from 'axios';
import { isHttpError } from '@/lib/common/failure';
import { loadHttpClient } from '@/lib/common/loadHttpClient';
import { type EndMeasurement, startRequestTimes } from '@/platform/requestTimes';
import { AppConstants } from '../constants/AppConstants';
import { FIREBASE_IS_SET_UP } from '../settings';

/**
 * Measures how long each request takes. Only host and path of its address are reported: the rest can hold data about
 * the user.
 */
export async function measureRequests(): Promise<void> {
  const measure = await startRequestTimes(FIREBASE_IS_SET_UP);
  if (!measure) return;
  const running = new WeakMap<object, EndMeasurement>();
  const { interceptors } = await loadHttpClient();
  /** Runs a part of the measuring. If it fails, the request goes on all the same. */
  const attempt = (work: () => void): void => {
    try {
      work();
    } catch {}
  };
  interceptors.request.use((config) => {
    const [address = ''] = (config.url ?? '').split(/[?#]/);
    attempt(() => running.set(config, measure(address, config.method ?? 'GET', AppConstants.deviceId)));
    return config;
  });
  const end = (config: InternalAxiosRequestConfig | undefined, answer?: { status: number; headers: object }) => {
    const contentType = answer && Reflect.get(answer.headers, 'content-type');
    attempt(() => config && running.get(config)?.(answer && { status: answer.status, contentType }));
  };
  interceptors.response.use(
    (answer) => {
      end(answer.config, answer);
      return answer;
    },
    (error) => {
      if (isHttpError(error)) end(error.config, error.response);
      return Promise.reject(error);
    },
  );
}
