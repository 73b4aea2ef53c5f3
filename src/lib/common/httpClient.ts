import axios, { type AxiosError, type AxiosResponse } from 'axios';
import { getTradeDependencyInstance } from './dependency';
import { isRepeatable } from './loadHttpClient';

/** The app's one HTTP client: `loadHttpClient` answers it. */
export const httpClient = axios.create({ timeout: 10_000 });

/**
 * A server that broke (status 500) is asked once more, but only for what is safe to ask twice: it may have carried
 * out an order or a withdrawal before it broke.
 */
function resendAfterServerError(error: AxiosError): Promise<AxiosResponse> {
  const { config, response } = error;
  if (response?.status !== 500 || !config || config.wasResent || !isRepeatable(config)) return Promise.reject(error);
  return httpClient.request({ ...config, wasResent: true });
}

httpClient.interceptors.response.use(undefined, resendAfterServerError);

/** Words that tell more than the code of their message: callers choose a text by them, so they stay in it. */
const TELLING_WORDS = /type=(otp|sms|email|voice)|TAPI_WALLET_/;

/** Gives refused answers the text of their code in the user's language, and keeps the service's own words beside it. */
function translateRefusal(body: unknown): unknown {
  if (typeof body !== 'object' || body === null || !('code' in body) || !('message' in body)) return body;
  const { code, message } = body;
  if (typeof code !== 'number' || code === 0) return body;
  const data = 'data' in body ? body.data : undefined;
  const serverMessage = String(message);
  return {
    ...body,
    message: TELLING_WORDS.test(serverMessage)
      ? serverMessage
      : getTradeDependencyInstance().translateServerError(code, serverMessage, data),
    serverMessage,
  };
}

httpClient.defaults.transformResponse = [httpClient.defaults.transformResponse ?? [], translateRefusal].flat();
