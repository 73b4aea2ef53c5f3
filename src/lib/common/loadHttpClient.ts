import type { AxiosInstance, AxiosRequestConfig } from 'axios';
import { firstValueFrom } from 'rxjs';
import { loadedStream } from './loadOnce';

declare module 'axios' {
  interface AxiosRequestConfig {
    /** Whether the request is safe to send twice. By default only a GET is. */
    repeatable?: boolean;
    wasResent?: boolean;
    /** Number of the sign-in for which the request was made. */
    signIn?: number;
  }
}

/**
 * The HTTP client for all calls to services. It loads with the first request, so that the first screen shows sooner.
 */
export const httpClientStream = loadedStream(async () => (await import('./httpClient')).httpClient);

export const loadHttpClient = (): Promise<AxiosInstance> => firstValueFrom(httpClientStream);

export const isRepeatable = (config: AxiosRequestConfig): boolean =>
  config.repeatable ?? (config.method ?? 'get').toLowerCase() === 'get';
