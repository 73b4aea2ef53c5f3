import type { AxiosInstance, AxiosRequestConfig } from 'axios';
import { firstValueFrom } from 'rxjs';
import { loadedStream } from './loadOnce';

declare module 'axios' {
  interface AxiosRequestConfig {
    /** Whether it does the same when it is sent twice. Only a GET does, unless it says otherwise. */
    repeatable?: boolean;
    wasResent?: boolean;
    /** The number of the sign-in for which a request was made. */
    signIn?: number;
  }
}

/** The app's one HTTP client. It comes with the first request: the first frame does without it. */
export const httpClientStream = loadedStream(async () => (await import('./httpClient')).httpClient);

export const loadHttpClient = (): Promise<AxiosInstance> => firstValueFrom(httpClientStream);

export const isRepeatable = (config: AxiosRequestConfig): boolean =>
  config.repeatable ?? (config.method ?? 'get').toLowerCase() === 'get';
