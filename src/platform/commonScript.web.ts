type LoadScript = (path: string) => Promise<void>;

const runtime = globalThis as { __loadBundleAsync?: LoadScript };
let loading: Promise<void> | undefined;

function load(url: string): Promise<void> {
  return new Promise((resolve, reject) => {
    const script = document.createElement('script');
    script.src = url;
    script.onload = () => resolve();
    script.onerror = () => {
      script.remove();
      loading = undefined;
      reject(new Error('A part of the app could not be loaded'));
    };
    document.head.append(script);
  });
}

/**
 * What lazily loaded modules share is a script of its own in an exported page, named in its head. It must be there
 * before any of them, so every `import()` waits for it; the start of the app doesn't.
 */
export function installCommonScript(): void {
  const url = document.querySelector<HTMLMetaElement>('meta[name="common-script"]')?.content;
  const loadScript = runtime.__loadBundleAsync;
  if (!url || !loadScript) return;
  runtime.__loadBundleAsync = async (path) => {
    loading ??= load(url);
    await loading;
    return loadScript(path);
  };
}
