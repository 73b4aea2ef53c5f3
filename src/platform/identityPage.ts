/** The page's request for a new token. The app answers the same message with `data` or `error`. */
interface TokenMessage {
  eventId: string;
  eventName: string;
  /** Secret that only the app's own page knows: any other page that the frame comes to show gets no token. */
  key: string;
  data?: string;
  error?: string;
}

export interface IdentityPageProps {
  /** Address of the vendor's web kit. */
  scriptUrl: string;
  getToken: () => Promise<string>;
  /** Called when the check couldn't be opened: the page is empty, and stays so. */
  onFailed: () => void;
}

/** The app's answer to a message of the identity page; `undefined` for any other message. */
export async function answerOf(
  text: unknown,
  key: string,
  { getToken, onFailed }: Omit<IdentityPageProps, 'scriptUrl'>,
): Promise<string | undefined> {
  let message: TokenMessage;
  try {
    message = JSON.parse(String(text));
  } catch {
    return undefined;
  }
  if (message?.key !== key) return undefined;
  if (message.eventName === 'failed') onFailed();
  if (message.eventName !== 'getToken') return undefined;
  try {
    return JSON.stringify({ ...message, data: await getToken() });
  } catch (error) {
    return JSON.stringify({ ...message, error: error instanceof Error ? error.message : 'No token' });
  }
}

/** A value as it can stand in a script: nothing in it may end the script. */
export const literal = (value: string): string => JSON.stringify(value).replaceAll('<', '\\u003c');

/**
 * The page that runs the vendor's web kit. `target` is where the app's answers arrive, `post` the function that sends a
 * text to the app.
 */
export const identityPage = (scriptUrl: string, key: string, target: 'document' | 'window', post: string): string => `
<!doctype html>
<html lang="en">
<head><meta name="viewport" content="width=device-width, initial-scale=1"></head>
<body style="margin: 0">
<div id="check"></div>
<script>
  const waiting = new Map();
  ${target}.addEventListener('message', ({ data }) => {
    let answer;
    try { answer = JSON.parse(data); } catch { return; }
    const asked = waiting.get(answer.eventId);
    if (!asked) return;
    waiting.delete(answer.eventId);
    if (answer.error) asked.reject(new Error(answer.error));
    else asked.resolve(answer.data);
  });
  const send = (message) => ${post}(JSON.stringify({ ...message, key: ${literal(key)} }));
  const getToken = () => new Promise((resolve, reject) => {
    const eventId = 'getToken_' + Date.now();
    waiting.set(eventId, { resolve, reject });
    send({ eventId, eventName: 'getToken' });
  });
  const script = document.createElement('script');
  script.src = ${literal(scriptUrl)};
  const fail = () => send({ eventName: 'failed' });
  const open = (token) =>
    snsWebSdk
      .init(token, getToken)
      .withConf({ lang: 'en' })
      .withOptions({ addViewportTag: false, adaptIframeHeight: true })
      .on('idCheck.stepCompleted', (event) => console.log('idCheck.stepCompleted', event))
      .on('idCheck.onError', (error) => console.log('idCheck.onError', error))
      .build()
      .launch('#check');
  script.onload = () => getToken().then(open).catch(fail);
  script.onerror = fail;
  document.head.append(script);
</script>
</body>
</html>`;
