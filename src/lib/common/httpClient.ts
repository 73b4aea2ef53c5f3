import axios, { type AxiosError, type AxiosResponse } from 'axios';
import { getTradeDependencyInstance } from './dependency';
import { isRecord } from './isRecord';
import { isRepeatable } from './loadHttpClient';

/**
 * The HTTP client for all calls to services. Other code gets it from `loadHttpClient`. Phones would otherwise keep the
 * cookie of a web session unencrypted, and send it with the next user's requests.
 */
export const httpClient = axios.create({ timeout: 10_000, withCredentials: false });

/**
 * Repeats a request once after a server broke (status 500), but only one that is safe to repeat: the server may have
 * carried out an order or a withdrawal before it broke.
 */
function resendAfterServerError(error: AxiosError): Promise<AxiosResponse> {
  const { config, response } = error;
  if (response?.status !== 500 || !config || config.wasResent || !isRepeatable(config)) return Promise.reject(error);
  return httpClient.request({ ...config, wasResent: true });
}

httpClient.interceptors.response.use(undefined, resendAfterServerError);

/**
 * Takes out the fields that are null: services write null for what there isn't, or leave the field out. Readers then
 * meet one form only.
 */
function withoutNulls(answer: unknown): unknown {
  if (Array.isArray(answer)) {
    for (const entry of answer) withoutNulls(entry);
  } else if (isRecord(answer)) {
    for (const [name, field] of Object.entries(answer)) {
      if (field === null) delete answer[name];
      else withoutNulls(field);
    }
  }
  return answer;
}

/**
 * Words that tell more than the code of a message. Callers choose a text by them, so such messages stay untranslated.
 */
const TELLING_WORDS = /type=(otp|sms|email|voice)|TAPI_WALLET_/;

/**
 * Translates the message of a refusal into the user's language by its code, and keeps the service's own words beside
 * it.
 */
function translateRefusal(body: unknown): unknown {
  if (!isRecord(body)) return body;
  const { code, message = '', data } = body;
  if (typeof code !== 'number' || code === 0) return body;
  const serverMessage = String(message);
  return {
    ...body,
    message: TELLING_WORDS.test(serverMessage)
      ? serverMessage
      : getTradeDependencyInstance().translateServerError(code, serverMessage, data),
    serverMessage,
  };
}

httpClient.defaults.transformResponse = [
  httpClient.defaults.transformResponse ?? [],
  withoutNulls,
  translateRefusal,
].flat();
