import type { AxiosInstance, AxiosRequestConfig } from 'axios';
import { defer, of } from 'rxjs';
import { loadOnce } from './loadOnce';

declare module 'axios' {
  interface AxiosRequestConfig {
    /** A POST that changes nothing, or does the same when it is sent twice. */
    repeatable?: boolean;
    wasResent?: boolean;
    /** The number of the sign-in for which a request was made. */
    signIn?: number;
  }
}

let loaded: AxiosInstance | undefined;

/** The app's one HTTP client. It comes with the first request: the first frame does without it. */
export const loadHttpClient = loadOnce(async () => {
  loaded = (await import('./httpClient')).httpClient;
  return loaded;
});

/** The same for streams; once it is there, requests leave without a pause. */
export const httpClientStream = defer(() => (loaded ? of(loaded) : loadHttpClient()));

export const isRepeatable = (config: AxiosRequestConfig): boolean =>
  config.repeatable === true || (config.method ?? 'get').toLowerCase() === 'get';
