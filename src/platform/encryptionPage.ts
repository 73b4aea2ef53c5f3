/** Keeps the page from loading or sending anything: card data goes back to the app alone, encrypted. */
const POLICY = "default-src 'none'; script-src 'unsafe-inline'";

/** A value as it can stand in a script: nothing in it may end the script. */
const literal = (value: string): string => JSON.stringify(value).replaceAll('<', '\\u003c');

/**
 * The hidden page that encrypts with the OpenPGP library, given as a script. `target` is where the app's messages
 * arrive. Every message of the page carries `key`: the app takes no other.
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
