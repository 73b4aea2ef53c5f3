/*
 * Runs the script of the puzzle's page without a browser, against a fake document and a fake
 * vendor, and checks which callbacks its messages reach. `open` cuts the script out of the HTML
 * and hands each message it sends straight to `hearPuzzle`. The tests then fire the script
 * element's load or error, and the vendor's events, by hand. The mocks in `props` are shared, so
 * their calls are cleared before each test.
 */
import { hearPuzzle, type PuzzleProps, puzzlePage } from './puzzlePage';

const props = {
  scriptUrl: 'https://puzzles.test/gt.js',
  request: { gt: 'id', challenge: '</script>', risk_type: 'slide', success: 1, lang: 'en', theme: 'light' },
  onSolved: jest.fn(),
  onFailed: jest.fn(),
  onClosed: jest.fn(),
} satisfies PuzzleProps;

type Listener = (value?: unknown) => void;

/**
 * Runs the page's script with a vendor's script of the given name. Answers the listeners and the request that the
 * vendor's script gets.
 */
function open(name: 'initGeetest' | 'initGeetest4') {
  const listeners: Record<string, Listener> = {};
  const listen =
    (event: string) =>
    (listener: Listener): object => {
      listeners[event] = listener;
      // The page chains its four `on…` calls, so each must return the captcha.
      return captcha;
    };
  const shown = jest.fn();
  const captcha: object = {
    onReady: listen('ready'),
    onSuccess: listen('success'),
    onError: listen('error'),
    onClose: listen('close'),
    getValidate: () => ({ pass: 'yes' }),
    [name === 'initGeetest' ? 'verify' : 'showCaptcha']: shown,
  };
  // Calls `run` at once, so the listeners are set when `onload` returns.
  const asked = jest.fn((_: object, run: (captcha: object) => void) => run(captcha));
  const page = puzzlePage(props, 'key', '(text => told(text))');
  // Words that the vendor sends can't end the page's own script.
  const [script = '', rest = ''] = page.split('<script>')[1]?.split('</script>') ?? [];
  expect(rest.trim()).toBe('</body>\n</html>');
  const element: { onload?: () => void; onerror?: () => void } = {};
  const document = { createElement: () => element, head: { append: () => {} } };
  const told = (text: string) => hearPuzzle(text, 'key', props);
  // The page chooses the generation by `window.initGeetest4` but calls the function by its bare
  // name, so `name` is also a parameter of the function below.
  const window = name === 'initGeetest4' ? { initGeetest4: asked } : {};
  new Function('window', 'document', 'told', name, script)(window, document, told, asked);
  return { element, asked, listeners, shown };
}

beforeEach(() => jest.clearAllMocks());

it.each([
  ['initGeetest', { gt: 'id', challenge: '</script>', offline: false, product: 'bind', lang: 'en' }],
  ['initGeetest4', { captchaId: 'id', riskType: 'slide', product: 'bind', language: 'en' }],
] as const)('%s is shown at once and answers the app', (name, wish) => {
  const { element, asked, listeners, shown } = open(name);
  element.onload?.();
  expect(asked).toHaveBeenCalledWith(expect.objectContaining(wish), expect.any(Function));
  listeners.ready?.();
  expect(shown).toHaveBeenCalledTimes(1);
  listeners.success?.();
  expect(props.onSolved).toHaveBeenCalledWith({ pass: 'yes' });
  listeners.close?.();
  expect(props.onClosed).toHaveBeenCalledTimes(1);
  listeners.error?.({ msg: 'no' });
  expect(props.onFailed).toHaveBeenCalledWith('no');
});

it('says that the script does not load, and hears nobody else', () => {
  open('initGeetest').element.onerror?.();
  expect(props.onFailed).toHaveBeenCalledTimes(1);
  // One text is no JSON, one parses to null, and one has another key.
  for (const text of ['nothing', 'null', '{"key":"other","solved":1}']) hearPuzzle(text, 'key', props);
  expect(props.onSolved).not.toHaveBeenCalled();
});
