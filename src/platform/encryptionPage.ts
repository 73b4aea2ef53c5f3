/** Nothing on the page loads or sends anything: card data goes back to the app alone, encrypted. */
const POLICY = "default-src 'none'; script-src 'unsafe-inline'";

/** Values in a script: nothing in them may end it. */
const literal = (value: string): string => JSON.stringify(value).replaceAll('<', '\\u003c');

/**
 * Encrypts with the OpenPGP library whose script it is given. `target` is where the app's messages arrive; the app answers
 * only to the `key` that it has given.
 */
export const encryptionPage = (library: string, key: string, target: 'document' | 'window'): string => `
<!doctype html>
<html lang="en">
<head><meta http-equiv="Content-Security-Policy" content="${POLICY}"></head>
<body>
<script>${library.replaceAll('</script', '<\\/script')}</script>
<script>
  const tell = (message) => window.ReactNativeWebView.postMessage(JSON.stringify({ key: ${literal(key)}, ...message }));
  ${target}.addEventListener('message', async ({ data: text }) => {
    let request;
    try { request = JSON.parse(text); } catch { return; }
    const { id, data, base64Key, time } = request;
    if (!id) return;
    try {
      const [encryptionKeys, message] = await Promise.all([
        openpgp.readKey({ armoredKey: atob(base64Key) }),
        openpgp.createMessage({ text: JSON.stringify(data) }),
      ]);
      tell({ id, answer: btoa(await openpgp.encrypt({ message, encryptionKeys, date: new Date(time) })) });
    } catch (error) {
      tell({ id, error: String(error) });
    }
  });
  tell({});
</script>
</body>
</html>`;
