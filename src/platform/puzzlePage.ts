import { literal } from './identityPage';

/** The puzzle that a verification step asks for. */
export interface CaptchaRequest {
  lang: string;
  theme: string;
  [field: string]: unknown;
}

export interface PuzzleProps {
  /** Address of the vendor's web script, of its third or fourth generation. */
  scriptUrl: string;
  request: CaptchaRequest;
  onSolved: (answer: unknown) => void;
  /** Called when the puzzle couldn't be shown, or the vendor's service has failed. */
  onFailed: (message: string) => void;
  onClosed: () => void;
}

/** Passes a message of the puzzle's page on to the right callback. Ignores messages from anywhere else. */
export function hearPuzzle(text: unknown, key: string, { onSolved, onFailed, onClosed }: PuzzleProps): void {
  let message: { key?: string; solved?: unknown; failed?: unknown; closed?: boolean } | null;
  try {
    message = JSON.parse(String(text));
  } catch {
    return;
  }
  if (message?.key !== key) return;
  if (message.solved) onSolved(message.solved);
  else if (message.closed) onClosed();
  else onFailed(String(message.failed));
}

/** The page that runs the captcha vendor's script. `post` is the function that sends a text to the app. */
export const puzzlePage = ({ scriptUrl, request }: PuzzleProps, key: string, post: string): string => `
<!doctype html>
<html lang="en">
<head><meta name="viewport" content="width=device-width, initial-scale=1"></head>
<body style="margin: 0; background: transparent">
<script>
  const request = ${literal(JSON.stringify(request))};
  const { gt, challenge, new_captcha, success, risk_type, lang } = JSON.parse(request);
  const tell = (message) => ${post}(JSON.stringify({ key: ${literal(key)}, ...message }));
  const fail = (error) => tell({ failed: error?.msg ?? error?.error_code ?? 'The captcha has failed' });
  const run = (captcha) => captcha
    .onReady(() => captcha.verify ? captcha.verify() : captcha.showCaptcha())
    .onSuccess(() => tell({ solved: captcha.getValidate() }))
    .onError(fail)
    .onClose(() => tell({ closed: true }));
  const script = document.createElement('script');
  script.src = ${literal(scriptUrl)};
  script.onerror = () => fail();
  script.onload = () => {
    if (window.initGeetest4) initGeetest4({ captchaId: gt, riskType: risk_type, product: 'bind', language: lang }, run);
    else initGeetest({ gt, challenge, new_captcha, offline: success === 0, product: 'bind', lang }, run);
  };
  document.head.append(script);
</script>
</body>
</html>`;
